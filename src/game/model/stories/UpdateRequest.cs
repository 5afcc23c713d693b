/*
 * Posts one story's new state, with the enum as its number, for example 2 for Received.
 */
using Orvane.Nets;

namespace Orvane.Stories;

public sealed class UpdateRequest(int storyId, StoryStateType state) : Request
{
    public override string Path => "/stories/update.mpac";
    public override Method Method => Method.Post;
    public override Dictionary<string, object> CreateParameters() => new() { ["story_id"] = storyId, ["state_id"] = (int)state };
}
