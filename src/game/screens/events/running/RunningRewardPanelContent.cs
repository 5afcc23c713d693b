namespace Orvane.RunningRewardPopups;

/// <summary>One reward of a level, and what earns it.</summary>
public sealed record RunningRewardPanelContent(Content Reward, string Condition, bool IsEarned);
