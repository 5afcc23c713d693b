namespace Orvane.Belongings;

public sealed class GachaBelongings : FormBelongings<GachaForm, Gacha>
{
    /// <summary>Takes over the server's offers.</summary>
    public void Set(IEnumerable<Gacha> gachas)
    {
        Clear();
        foreach (var gacha in gachas)
            Add(gacha);
    }
}
