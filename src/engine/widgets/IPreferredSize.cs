using System.Numerics;

namespace Orvane.Engine;

/// <summary>A component that reports the size its content needs.</summary>
public interface IPreferredSize
{
    Vector2 PreferredSize { get; }
}
