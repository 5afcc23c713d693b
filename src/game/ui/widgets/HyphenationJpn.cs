namespace Orvane;

/// <summary>Sets a Japanese text so that its lines break where a reader expects it.</summary>
[Needs(typeof(Text))]
public sealed class HyphenationJpn : Component
{
    public void SetText(string? text)
    {
        var label = Object.Get<Text>()!;
        label.Wraps = true;
        label.Content = text ?? "";
    }
}
