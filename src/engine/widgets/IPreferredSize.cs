using System.Numerics;

namespace Orvane.Engine;

/// <summary>A component that knows how much room its object would like to have.</summary>
public interface IPreferredSize
{
    Vector2 PreferredSize { get; }
}
