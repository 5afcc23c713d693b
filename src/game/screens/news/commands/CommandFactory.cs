using System.Globalization;

namespace Orvane.Informations;

/// <summary>Turns a page's message into its command.</summary>
public static class CommandFactory
{
    private const int DefaultGachaId = 3;
    private const int DefaultStageId = 21;

    /// <summary>Pages can also be read at the title, before the player's data is loaded.</summary>
    private static bool IsInGame => PrefabControllerActivator.SharedInstance.CurrentRootController is MenuController;

    /// <summary>Null if the command is unknown or cannot run now.</summary>
    public static ICommand? Create(string command, IReadOnlyDictionary<string, string> parameters)
    {
        return command switch
        {
            "gacha" when IsInGame => new GachaCommand(Number("id") ?? DefaultGachaId),
            "event" when IsInGame => new EventCommand(Number("stage_id") ?? DefaultStageId),
            "link" => new LinkCommand(Text("name"), Text("url")),
            "store" => new StoreCommand(Text("name"), Text("android")),
            _ => null,
        };

        string? Text(string key) => parameters.GetValueOrDefault(key);
        int? Number(string key) => int.TryParse(Text(key), CultureInfo.InvariantCulture, out var number) ? number : null;
    }
}
