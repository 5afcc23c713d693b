namespace Orvane;

/// <summary>The battle that is under way, so that it can be taken up again.</summary>
public sealed class BattleData
{
    private static readonly Local<BattleData> Own = new(() => new BattleData());

    /// <summary>False for a battle that was taken up again.</summary>
    public bool isNew = true;

    public static BattleData Instance => Own.Value;

    public List<Party?>? Parties { get; set; }
    public Friend? Friend { get; set; }
}
