using System.Numerics;

namespace Orvane;

/// <summary>A point and a way to look from it.</summary>
public readonly record struct Ray(Vector3 Origin, Vector3 Direction);
