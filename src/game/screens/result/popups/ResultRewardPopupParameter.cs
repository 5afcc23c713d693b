namespace Orvane;

public sealed class ResultRewardPopupParameter : ControllerParameter
{
    public RewardData reward = new();

    /// <summary>The line under the reward.</summary>
    public string text = "";

    /// <summary>Called just before the popup closes.</summary>
    public Action? onClose;
}
