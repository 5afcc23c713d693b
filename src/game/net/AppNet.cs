namespace Orvane;

/// <summary>The queue as the game's scene holds it: it shows the player that something is under way, and what went wrong.</summary>
public sealed class AppNet : Net
{
}
