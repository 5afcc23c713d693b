namespace Orvane.Battles;

/// <summary>
/// Shows a cat and the name of its skill. Game time is slowed almost to a stop, and the animation is sped up by the same factor.
/// </summary>
public sealed class CutIn : Component
{
    private const float PlayingSpeedRate = 60;

    /// <summary>Real seconds before the text is shown.</summary>
    private const float IgnoreTime = 0.3f;

    /// <summary>The text is shown while its box's scale exceeds this.</summary>
    private const float ReadableScale = 0.6f;

    private const float CatSize = 2;

    public static string PrefabAssetName => "skillCutIn.prefab";

    private readonly GameObject _flipbookRoot = null!;
    private readonly Text _name = null!;
    private readonly Text _description = null!;

    private SpritePart? _flipbookBox;
    private SpritePart? _flipbookName;
    private SpritePart? _flipbookDescription;
    private FlipbookAnimation? _animation;
    private float _originalTime;
    private double _playedTime;
    private bool _isPlaying;
    private Action? _completed;

    public bool IsPlaying => _isPlaying;

    /// <summary>Does nothing while another cut-in is playing.</summary>
    public void Play(Party party, Action? completed)
    {
        if (_isPlaying)
            return;
        var battle = Battle.Instance;
        _isPlaying = true;
        _completed = completed;
        Object.ActiveSelf = true;
        battle.BattleTime.Pause(PauseCause.CutIn);
        _originalTime = battle.TimeScaleManager.initialTime;
        battle.TimeScaleManager.initialTime = 1 / PlayingSpeedRate;
        // Apply the scale now: one frame at normal speed would skip a second of the animation.
        battle.TimeScaleManager.Reset();

        var picture = Asset.Load<Template>(PrefabAssetName)?.Instantiate(_flipbookRoot);
        var player = picture?.Get<SpritePlayer>();
        _flipbookBox = player?.Part("eff/box");
        _flipbookName = player?.Part("eff/box/skillNameText");
        _flipbookDescription = player?.Part("eff/box/skillDetailText");
        var form = party.SpecForm;
        if (player?.Part("eff/cat") is { } cat)
            Show(form, cat);
        _name.Content = form.Skill?.DisplayName ?? "";
        _description.Content = form.Skill?.Summary ?? "";
        (_name.Object.ActiveSelf, _description.Object.ActiveSelf) = (false, false);
        _playedTime = Time.Real;
        SoundFXHelper.Play("SkillCutin");

        _animation = (picture ?? _flipbookRoot).GetOrAdd<FlipbookAnimation>();
        _animation.Initialize(-1, PlayingSpeedRate);
        _animation.Play(form.elementType.ToString().ToLowerInvariant(), OnFinishedPlay);
    }

    protected override void OnLate()
    {
        if (_flipbookBox is not { } box || Time.Real - _playedTime < IgnoreTime)
            return;
        var isReadable = box.Object.LocalScale.X > ReadableScale;
        Follow(_name, _flipbookName, isReadable);
        Follow(_description, _flipbookDescription, isReadable);
    }

    /// <summary>Shows the cat's cut-in picture, or its animated model if it has none.</summary>
    private static void Show(PartySpecForm form, SpritePart place)
    {
        if (form.CutInSprite is { } sprite)
        {
            place.Sprite = sprite;
            return;
        }
        var root = new GameObject("Cat", place.Object) { LocalScale = new(CatSize) };
        if (form.FlipbookRef.Create(root) is { } cat)
            cat.Play(cat.IndexOf("special"), times: 0, rate: PlayingSpeedRate);
    }

    private static void Follow(Text text, SpritePart? part, bool isReadable)
    {
        text.Object.ActiveSelf = isReadable && part is not null;
        if (part is null)
            return;
        text.Object.LocalScale = part.Object.LocalScale;
        text.Object.Position = part.Object.Position;
    }

    private void OnFinishedPlay()
    {
        var battle = Battle.Instance;
        battle.TimeScaleManager.initialTime = _originalTime;
        _isPlaying = false;
        (_flipbookBox, _flipbookName, _flipbookDescription) = (null, null, null);
        _flipbookRoot.DestroyChildren();
        battle.ResumeClockUnlessOver(PauseCause.CutIn);
        Object.ActiveSelf = false;
        var completed = _completed;
        _completed = null;
        completed?.Invoke();
    }
}
