namespace Tessel;

/// <summary>What all services stand under.</summary>
public sealed class Services : SingletonGameObject<Services>;
