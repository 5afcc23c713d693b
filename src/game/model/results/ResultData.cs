namespace Orvane;

/// <summary>What a battle brought, kept until the player has seen all of it.</summary>
public sealed class ResultData() : SingleData<ResultData>("resultData")
{
    public Chapter? Chapter { get; set; }

    /// <summary>Whether the result can be shown: its chapter is there and its quest open.</summary>
    public bool IsValid() => Chapter?.Form?.Quest?.InDuration(ServerTime.Now) == true;
}
