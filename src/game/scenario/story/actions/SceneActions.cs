using System.Numerics;
using Orvane.Assets;
using Orvane.Stories;

namespace Orvane.StoryActions;

public sealed class SetBg : InstantAction
{
    private readonly SpriteContainer _bg = new();

    protected override void Execute() => StoryGeneralHelper.Instance.SetBg(_bg.Asset);
}

public sealed class PictureShow : InstantAction
{
    private readonly string _label = "";
    private readonly SpriteContainer _picture = new();
    private readonly Vector3 _position;
    private readonly bool _fade;

    protected override void Execute() => StoryGeneralHelper.Instance.ShowPicture(_label, _picture.Asset!, _position, _fade);
}

public sealed class PictureHide : InstantAction
{
    private readonly string _label = "";
    private readonly bool _fade;

    protected override void Execute() => StoryGeneralHelper.Instance.HidePicture(_label, _fade);
}

/// <summary>Fades through a colour. While the screen is covered, the background changes and the stage instructions start.</summary>
public sealed class ChangeScene : MotionManipulatableAction
{
    private readonly SpriteContainer _bg = new();
    private readonly bool _destroysAllMotions;
    private readonly Color _color = Color.Black;

    protected override void Execute() => StoryEffectHelper.Instance.Fade(seconds: 1, AddTask(), OnTurnDark, _color);

    private void OnTurnDark()
    {
        StoryGeneralHelper.Instance.SetBg(_bg.Asset);
        if (_destroysAllMotions)
        {
            StorySSHelper.Instance.DestroyAllMotions();
            StoryObjectHelper.Instance.DestroyAllObjects();
        }
        ExecuteMotionEventTasks();
    }
}

/// <summary>The actors walk on the spot while the next background slides in.</summary>
public sealed class WalkingChangeScene : WaitingForCompletionAction
{
    private readonly SpriteContainer _bg = new();

    protected override void Execute(Action completion)
    {
        var stage = StorySSHelper.Instance;
        var units = stage.FindAll();
        foreach (var unit in units)
        {
            unit.Flip(reverse: true);
            unit.Play("walk", loop: true, completion: null);
        }
        StoryGeneralHelper.Instance.ShowNextBg(_bg.Asset, () =>
        {
            foreach (var unit in units.Where(unit => unit.IsAlive()))
            {
                unit.Play("idle", loop: true, completion: null);
                stage.SetFlipped(unit);
            }
            completion();
        });
    }
}
