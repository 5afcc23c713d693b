namespace Orvane;

/// <summary>What the last capsules held, kept until the player has seen it.</summary>
public sealed class GachaResultData : SaveData
{
    private const string SaveKey = "gachaResultData";

    private static readonly Local<GachaResultData> Own = new(() => Load<GachaResultData>(SaveKey) ?? new GachaResultData());

    private GachaResultData()
        : base(SaveKey)
    {
    }

    public static GachaResultData Instance => Own.Value;

    public override void Remove()
    {
        base.Remove();
        Own.Clear();
    }
}
