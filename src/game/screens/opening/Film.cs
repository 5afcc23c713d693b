using Orvane.Assets;

namespace Orvane.OpeningMovies;

/// <summary>A film made of still pictures with captions.</summary>
public sealed class Film : DataAsset
{
    /// <summary>The name of a piece of built-in music.</summary>
    public readonly string music = "";

    public readonly Shot[] shots = [];

    public sealed class Shot
    {
        public readonly SpriteContainer picture = new();
        public readonly string caption = "";
    }
}
