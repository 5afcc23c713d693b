using Offer = Orvane.Gacha;

namespace Orvane.Gachas;

/// <summary>Base class of the gacha screen's panels.</summary>
public abstract class GachaPanel : Component
{
    private readonly GachaDraw _draw = new();

    /// <summary>Asks whether to draw. The tutorial's gacha is drawn by the tutorial only.</summary>
    protected void GachaConfirm(Offer? gacha)
    {
        if (gacha is { Form: not Tutorial })
            _draw.Confirm(gacha);
    }
}
