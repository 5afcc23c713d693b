using Orvane.Engine;

namespace Orvane.Desktop;

/// <summary>What a game holds at one moment. Two taken in the same place show what has leaked between them.</summary>
/// <param name="Routines">Coroutines and delayed calls.</param>
/// <param name="PictureBytes">The native memory of the sprites that have been drawn.</param>
internal sealed record Census(int Objects, int Components, int Routines, long PictureBytes)
{
    public static Census Of(Game game)
    {
        var root = game.Scene.Root;
        return new Census(
            CountObjects(root),
            root.AllInChildren<Component>(includeInactive: true).Count,
            game.Routines.Count,
            game.Library.Loaded<Sprite>().Sum(sprite => sprite.DecodedBytes));
    }

    private static int CountObjects(GameObject parent) => 1 + parent.Children.Sum(CountObjects);
}
