using System.Globalization;
using System.Numerics;
using System.Text;

namespace Orvane.Engine;

/// <summary>
/// A single-line text input. A tap focuses it. Return or a touch elsewhere ends the edit, and Escape also restores the text from before.
/// Text that is too long for the label scrolls to keep the caret visible.
/// </summary>
[Element("TextField", typeof(Picture))]
public sealed class TextField : Component, ISelectable, IPointerClick
{
    private const char MaskCharacter = '●';
    private const double BlinkPeriod = 1;

    /// <summary>The distance between a full-width character, from ！ to ～, and its ASCII form.</summary>
    private const int FullWidthOffset = '！' - '!';

    private string _content = "";
    private string _composition = "";
    private string _contentBeforeEdit = "";
    private bool _isInteractable = true;
    private bool _isMasked;
    private int _caret;
    private int _firstVisible;
    private double _blinkStart;

    /// <summary>Raised with the new content, whether the player or code changed it. Not raised during composition.</summary>
    public Signal<string> Changed { get; } = new();

    /// <summary>Raised with the content when the field loses the focus, unless it is being hidden or destroyed.</summary>
    public Signal<string> EditEnded { get; } = new();

    /// <summary>Raised after <see cref="EditEnded"/> if the edit ended with Return.</summary>
    public Signal<string> Submitted { get; } = new();

    /// <summary>The left-aligned label that shows the content.</summary>
    public Text Label { get; set; } = null!;

    /// <summary>Shown while the field is empty.</summary>
    public Text? Placeholder { get; set; }

    /// <summary>The caret, a child of the label.</summary>
    public Graphic? Caret { get; set; }

    /// <summary>Underlines the text being composed. A child of the label, with its pivot on the left.</summary>
    public Graphic? Underline { get; set; }

    /// <summary>The maximum length in UTF-16 code units; 0 for no limit.</summary>
    public int MaxLength { get; set; }

    /// <summary>Converts full-width letters and digits, which a Japanese keyboard writes, to ASCII. Use it for codes and passwords.</summary>
    public bool IsHalfWidth { get; set; }

    /// <summary>Accepts only 0 to 9. Full-width digits are converted.</summary>
    public bool IsDigitsOnly { get; set; }

    /// <summary>Shows dots instead of the content.</summary>
    public bool IsMasked
    {
        get => _isMasked;
        set
        {
            _isMasked = value;
            Show();
        }
    }

    public bool IsInteractable
    {
        get => _isInteractable;
        set
        {
            _isInteractable = value;
            if (!value)
                Blur();
        }
    }

    /// <summary>The text, without an unfinished composition. Setting it applies the same limits as typing.</summary>
    public string Content
    {
        get => _content;
        set => Replace(0, _content.Length, value);
    }

    public bool IsFocused => Game.Events.FocusedField == this;

    /// <summary>The caret's position in screen points, for placing the input method's candidate list.</summary>
    public Vector2 CaretOnScreen => (Caret?.Object ?? Object).Rectangle!.ToScreen(Vector2.Zero);

    /// <summary>
    /// Whether a field drops the character: a control character, or a mark that turns the text around it. The joiners inside an emoji stay.
    /// </summary>
    public static bool IsInvisible(Rune rune) =>
        Rune.GetUnicodeCategory(rune) is UnicodeCategory.Control or UnicodeCategory.LineSeparator or UnicodeCategory.ParagraphSeparator
        || rune.Value is 0x061C or 0x200E or 0x200F or (>= 0x202A and <= 0x202E) or (>= 0x2066 and <= 0x2069);

    /// <summary>Starts an edit with the caret at the end.</summary>
    public void Focus()
    {
        if (!IsRunning || !_isInteractable || IsFocused)
            return;
        Game.Events.FocusedField?.Blur();
        Game.Events.FocusedField = this;
        _contentBeforeEdit = _content;
        MoveCaret(_content.Length);
    }

    /// <summary>Ends the edit. An unfinished composition is committed as it stands.</summary>
    public void Blur()
    {
        if (!IsFocused)
            return;
        Game.Events.FocusedField = null;
        EndComposition();
        EditEnded.Invoke(_content);
    }

    void IPointerClick.OnPointerClick(PointerEvent pointer)
    {
        var index = IndexAt(pointer.Position);
        Focus();
        if (IsFocused && _composition.Length == 0)
            MoveCaret(index);
    }

    internal void Insert(string text) => Replace(_caret, _caret, text);

    internal void Compose(string text)
    {
        _composition = text;
        MoveCaret(_caret);
    }

    /// <summary>Commits an unfinished composition as it stands.</summary>
    internal void EndComposition() => Insert(_composition);

    internal void PressKey(string key)
    {
        // Key events arrive before the input method's own result, so during a composition they belong to the input method.
        if (_composition.Length > 0)
            return;
        switch (key)
        {
            case "Backspace":
                Replace(Previous(_content, _caret), _caret, "");
                break;
            case "Delete":
                Replace(_caret, Next(_content, _caret), "");
                break;
            case "Left":
                MoveCaret(Previous(_content, _caret));
                break;
            case "Right":
                MoveCaret(Next(_content, _caret));
                break;
            case "Home":
                MoveCaret(0);
                break;
            case "End":
                MoveCaret(_content.Length);
                break;
            case Input.PasteKey:
                Insert(Game.Device.Clipboard.GetText() ?? "");
                break;
            case "Escape":
                Content = _contentBeforeEdit;
                Blur();
                break;
            case "Return" or "Keypad Enter":
                Blur();
                Submitted.Invoke(_content);
                break;
        }
    }

    protected override void OnCreated()
    {
        Object.Get<Picture>()?.TakesTouches = true;
        Label.IsRich = false;
        Show();
    }

    protected override void OnLate()
    {
        if (IsFocused)
            Caret?.IsEnabled = (Time.Real - _blinkStart) % BlinkPeriod < BlinkPeriod / 2;
    }

    protected override void OnDisabled()
    {
        if (!IsFocused)
            return;
        Game.Events.FocusedField = null;
        _composition = "";
        Show();
    }

    /// <summary>The end of the character that starts at the index. Surrogate pairs and combining marks count as one.</summary>
    private static int Next(string text, int index) => index + StringInfo.GetNextTextElementLength(text, index);

    private static int Previous(string text, int index) => StringInfo.ParseCombiningCharacters(text).LastOrDefault(start => start < index);

    private void Replace(int start, int end, string text)
    {
        var accepted = Filter(text, MaxLength > 0 ? MaxLength - (_content.Length - (end - start)) : int.MaxValue);
        var before = _content;
        _content = _content[..start] + accepted + _content[end..];
        _composition = "";
        MoveCaret(start + accepted.Length);
        if (_content != before)
            Changed.Invoke(_content);
    }

    private string Filter(string text, int maxLength)
    {
        var accepted = new StringBuilder();
        foreach (var typed in text.EnumerateRunes())
        {
            var rune = (IsHalfWidth || IsDigitsOnly) && typed.Value is >= '！' and <= '～' ? new Rune(typed.Value - FullWidthOffset) : typed;
            if (IsDigitsOnly ? rune.Value is < '0' or > '9' : IsInvisible(rune) || rune == Rune.ReplacementChar)
                continue;
            if (accepted.Length + rune.Utf16SequenceLength > maxLength)
                break;
            accepted.Append(rune.ToString());
        }
        return accepted.ToString();
    }

    private void MoveCaret(int index)
    {
        _caret = index;
        _blinkStart = Time.Real;
        Show();
    }

    /// <summary>The content as displayed, with the composition at the caret. Masking keeps the length, so indices stay valid.</summary>
    private string Displayed() =>
        _isMasked ? new string(MaskCharacter, _content.Length + _composition.Length) : _content.Insert(_caret, _composition);

    /// <summary>The character boundary nearest to a screen point.</summary>
    private int IndexAt(Vector2 point)
    {
        var rectangle = Label.Object.Rectangle!;
        var x = rectangle.FromScreen(point).X - rectangle.Box.Min.X;
        var text = Displayed();
        return StringInfo.ParseCombiningCharacters(_content).Append(_content.Length)
            .Where(index => index >= Math.Min(_firstVisible, _content.Length))
            .MinBy(index => Math.Abs(WidthUpTo(text, index) - x));
    }

    private float WidthUpTo(string text, int index) => Label.WidthOf(text.AsSpan(_firstVisible, Math.Max(0, index - _firstVisible)));

    private void Show()
    {
        // A template sets the values before it links the label.
        if (!Label.IsAlive())
            return;
        var text = Displayed();
        var box = Label.Object.Rectangle!.Box;
        var caret = IsFocused ? _caret + _composition.Length : 0;
        _firstVisible = Label.WidthOf(text) <= box.Size.X ? 0 : Math.Min(_firstVisible, Previous(text, caret));
        while (WidthUpTo(text, caret) > box.Size.X)
            _firstVisible = Next(text, _firstVisible);
        var end = _firstVisible;
        while (end < text.Length && WidthUpTo(text, Next(text, end)) <= box.Size.X)
            end = Next(text, end);

        Label.Content = text[_firstVisible..end];
        Placeholder?.IsEnabled = text.Length == 0;
        Place(Caret, IsFocused, caret);
        Place(Underline, _composition.Length > 0, _caret);
        Underline?.Object.Rectangle!.Width = WidthUpTo(text, caret) - WidthUpTo(text, _caret);

        void Place(Graphic? mark, bool isShown, int index)
        {
            mark?.IsEnabled = isShown;
            mark?.Object.LocalPosition = mark.Object.LocalPosition with { X = box.Min.X + WidthUpTo(text, index) };
        }
    }
}
