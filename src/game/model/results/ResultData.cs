namespace Orvane;

/// <summary>The result of a battle, saved until the player has seen all of it.</summary>
public sealed class ResultData() : SingleData<ResultData>("resultData")
{
    public Chapter? Chapter { get; set; }

    /// <summary>Whether the result can be shown: its chapter exists and its quest is open.</summary>
    public bool IsValid() => Chapter?.Form?.Quest?.InDuration(ServerTime.Now) == true;
}
