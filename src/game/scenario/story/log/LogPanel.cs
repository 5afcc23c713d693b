using System.Numerics;

namespace Orvane.Stories;

/// <summary>One line of the log. It is typed out, shows a tap marker until it is read, and then fades.</summary>
public sealed class LogPanel : Component
{
    /// <summary>The height of a panel with up to two lines of text.</summary>
    public const float DefaultHeight = 190;

    private const float SecondsPerCharacter = 0.03f;
    private const float AlreadyReadAlpha = 0.6f;

    private readonly Picture _bg = null!;
    private readonly Picture _namePlate = null!;
    private readonly Text _speaker = null!;
    private readonly Text _messageText = null!;
    private readonly GameObject _tap = null!;
    private readonly CaptionalLabel _captionalLabel = null!;
    private readonly HyphenationJpn _jpn = null!;
    private readonly LayoutElement _layoutElement = null!;
    private readonly float _marginOfSpeakingMessage;
    private readonly float _verticalHeightOfNewLine;

    /// <summary>The text colour for each <see cref="WindowType"/>.</summary>
    private readonly Color[] _messageColors = [];

    private Action<LogPanel>? _onPress;

    public StoryLine Line { get; private set; } = null!;
    public MessageTask? Task { get; set; }
    public bool AlreadyRead { get; private set; }
    public bool IsCaptioning => _captionalLabel.IsCaptioning;

    /// <summary>Creates a panel above the older ones.</summary>
    public static LogPanel Create(GameObject parent, StoryLine line, Action<LogPanel> onPress)
    {
        var made = RootObject.GetAssetArray<Story, Template>("LogPanel")![(int)line.LogPanelType].Instantiate(parent);
        made.Index = 0;
        var panel = made.Get<LogPanel>()!;
        panel.Set(line, onPress);
        return panel;
    }

    /// <summary>Starts typing. The voice plays with the first character.</summary>
    public void StartText() => _captionalLabel.StartText();

    public void ShowAll() => _captionalLabel.showAll();

    public void SetReadState(bool isRead)
    {
        AlreadyRead = isRead;
        _tap.ActiveSelf = !isRead;
        foreach (var graphic in (Graphic[])[_bg, _namePlate, _speaker, _messageText])
            graphic.Color = graphic.Color.WithAlpha(isRead ? AlreadyReadAlpha : 1);
    }

    public void OnPress() => _onPress?.Invoke(this);

    private void Set(StoryLine line, Action<LogPanel> onPress)
    {
        (Line, _onPress) = (line, onPress);
        _bg.Sprite = RootObject.GetAssetArray<Story, Sprite>("Windows")![(int)line.WindowType];
        _messageText.Color = _messageColors[(int)line.WindowType];
        SetReadState(false);
        SetSpeaker(line);

        var text = _jpn.GetFormatedText(_messageText, line.Message);
        var height = DefaultHeight + Math.Max(0, text.AsSpan().Count('\n') - 1) * _verticalHeightOfNewLine;
        _layoutElement.PreferredHeight = Object.Rectangle!.Height = height;
        _captionalLabel.Initialize(text, PlayVoice, update: null, completed: null, SecondsPerCharacter);
    }

    private void SetSpeaker(StoryLine line)
    {
        _namePlate.Object.ActiveSelf = line.HasSpeaker;
        _speaker.Content = line.Speaker;
        if (line.HasSpeaker)
            _messageText.Object.LocalPosition -= new Vector3(0, _marginOfSpeakingMessage, 0);
        if (line.WindowType == WindowType.Right)
            _namePlate.Object.LocalPosition *= new Vector3(-1, 1, 1);
    }

    private void PlayVoice() => SoundCVHelper.PlayClip(Line.Voice, forced: true, loop: false, delay: 0);
}
