namespace Orvane.Gallery;

/// <summary>Japanese text in all styles, with outlines, markup and wrapping.</summary>
public sealed class Texts : Exhibit
{
    public override void Build(GameObject sheet) =>
        Instantiate("gallery/texts", sheet).InChildren<HyphenationJpn>()!.SetText(
            "会話の文は、<color=#EE5E52>色のついた言葉</color>も数えずに、「きれいに」切ります。");
}
