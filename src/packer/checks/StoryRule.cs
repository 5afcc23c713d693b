using Orvane.Assets;
using Orvane.Engine;
using Orvane.Stories;

namespace Orvane.Packing.Checks;

/// <summary>Follows who stands on a story's stage, and checks that each actor and prop has the motions it is told to play.</summary>
internal sealed class StoryRule : RecordRule
{
    public override void Run(RecordCheck records)
    {
        foreach (var story in records.Of<StoryForm>())
        {
            var stage = new Stage();
            foreach (var action in story.Actions)
            {
                foreach (var motion in stage.MissingMotionsOf(action))
                    records.Fault(action, $"The actor has no motion \"{motion}\".");
            }
        }
    }

    private sealed class Stage
    {
        private readonly Dictionary<int, Rig?> _actors = [];
        private readonly Dictionary<string, Rig?> _props = [];

        public List<string> MissingMotionsOf(StoryActionForm action)
        {
            object? Field(string name) => RecordReader.FieldsOf(action.GetType()).GetValueOrDefault(name)?.GetValue(action);

            var missing = new List<string>();
            void Require(Rig? rig, params string?[] motions) =>
                missing.AddRange(motions.OfType<string>()
                    .Except(["", StoryUnitController.NoAnimation])
                    .Where(name => rig?.IndexOf(name) < 0));

            var tasks = Field("_motionEventTask") is MotionEventTask only ? [only] : Field("_motionEventTasks") as MotionEventTask[] ?? [];
            foreach (var task in tasks)
            {
                // The script gives every task the actor that stands at its position.
                var rig = _actors[task.PositionId] = RigOf(task);
                Require(rig, task.Option?.AnimationName, task.Option?.NextIdle, LoopMotions.Names.GetValueOrDefault(task.EventType));
            }
            if (Field("_positionId") is int position)
            {
                var option = Field("_option") as MotionEventOption;
                Require(_actors.GetValueOrDefault(position), option?.AnimationName, option?.NextIdle, Field("_animation") as string);
            }
            else if (Field("_label") is string label)
            {
                if (Field("_storyObject") is StoryObjectContainer prop)
                    _props[label] = prop.Form?.FlipbookRef.Animation?.Rig;
                Require(_props.GetValueOrDefault(label), Field("_animation") as string, Field("_nextIdle") as string);
            }
            return missing;
        }

        private static Rig? RigOf(MotionEventTask task) =>
            (task.UnitId == StoryUnit.GuideId ? FlipbookReference.DrRezo : task.GetForm()?.FlipbookRef)?.Animation?.Rig;
    }
}
