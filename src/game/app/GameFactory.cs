using System.Reflection;
using Orvane.Assets;

namespace Orvane.Apps;

/// <summary>Creates a <see cref="Game"/> that knows the types of this game and has its hooks.</summary>
public static class GameFactory
{
    /// <summary>The assemblies of the game's own types.</summary>
    public static readonly IReadOnlyList<Assembly> Assemblies = [typeof(Form).Assembly, typeof(GameFactory).Assembly];

    public static IEnumerable<Type> Types => Assemblies.SelectMany(assembly => assembly.GetTypes());

    /// <param name="code">Assemblies with further types that the content may name.</param>
    public static Game Create(Package content, int seed, DateTime? date, Folder data, params Assembly[] code)
    {
        var game = new Game(new Library(new TypeRegistry([.. Assemblies, .. code]), content), seed, date, data);
        using var _ = game.Enter();
        GameHooks.Current = new AppHooks();
        return game;
    }
}
