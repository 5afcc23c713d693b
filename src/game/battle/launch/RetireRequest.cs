using Orvane.Nets;

namespace Orvane.Battles;

/// <summary>Tells the server that the player has left a battle without winning it.</summary>
public sealed class RetireRequest(Chapter chapter, BattleMode battleMode, bool isMaster) : Request
{
    public override string Path => "/battles/retire.mpac";
    public override Method Method => Method.Post;

    public override Dictionary<string, object> CreateParameters() => new()
    {
        ["chapter"] = chapter.CreateParameter(),
        ["battle_mode"] = (int)battleMode,
        ["is_master"] = isMaster,
    };
}
