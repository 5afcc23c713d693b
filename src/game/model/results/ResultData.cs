namespace Orvane;

/// <summary>What a battle brought, kept until the player has seen all of it.</summary>
public sealed class ResultData : SaveData
{
    private const string SaveKey = "resultData";

    private static readonly Local<ResultData> Own = new(() => Load<ResultData>(SaveKey) ?? new ResultData());

    private ResultData()
        : base(SaveKey)
    {
    }

    public static ResultData Instance => Own.Value;

    public Chapter? Chapter { get; set; }

    /// <summary>Whether the result can be shown: its chapter is there and its quest open.</summary>
    public bool IsValid() => Chapter?.Form?.Quest?.InDuration(ServerTime.Now) == true;

    public override void Remove()
    {
        base.Remove();
        Own.Clear();
    }
}
