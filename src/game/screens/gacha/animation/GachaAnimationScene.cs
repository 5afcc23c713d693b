namespace Orvane.GachaAnimations;

/// <summary>The view of the draw animation. It ends by opening the result screen.</summary>
public sealed class GachaAnimationScene : RootObject
{
    private readonly GachaAnimationPlayer _player = null!;

    private GachaResultParameter _param = new();

    public override void WillAppear(ControllerParameter? parameter, Completion completion)
    {
        _param = parameter as GachaResultParameter ?? _param;
        base.WillAppear(parameter, completion);
    }

    public override void Appear()
    {
        MusicHelper.PlayGachaBGM();
        _player.Play(_param, () => Frameworks.Controller.Create<GachaResultController>(_param));
    }
}
