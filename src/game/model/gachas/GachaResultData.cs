namespace Orvane;

/// <summary>The result of the last draw, saved until the player has seen it.</summary>
public sealed class GachaResultData() : SingleData<GachaResultData>("gachaResultData");
