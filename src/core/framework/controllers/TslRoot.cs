namespace Tessel;

/// <summary>Marks the parent object of all screens.</summary>
public sealed class TslRoot : SingletonGameObject<TslRoot>;
