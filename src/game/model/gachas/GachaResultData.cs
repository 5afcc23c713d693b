namespace Orvane;

/// <summary>What the last capsules held, kept until the player has seen it.</summary>
public sealed class GachaResultData() : SingleData<GachaResultData>("gachaResultData");
