namespace Orvane;

public static class DifficultyNames
{
    /// <summary>Empty for the difficulties above Advanced, which the quest screens do not label.</summary>
    public static string Of(Difficulty difficulty) => difficulty switch
    {
        Difficulty.Biginner => "初級",
        Difficulty.Intermediate => "中級",
        Difficulty.Advanced => "上級",
        _ => "",
    };
}
