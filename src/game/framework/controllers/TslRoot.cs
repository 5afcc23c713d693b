namespace Tessel;

/// <summary>Marks the object under which all screens stand.</summary>
public sealed class TslRoot : SingletonGameObject<TslRoot>;
