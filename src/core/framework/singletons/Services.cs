namespace Tessel;

/// <summary>The parent object of all services.</summary>
public sealed class Services : SingletonGameObject<Services>;
