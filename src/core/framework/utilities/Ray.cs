using System.Numerics;

namespace Orvane;

public readonly record struct Ray(Vector3 Origin, Vector3 Direction);
