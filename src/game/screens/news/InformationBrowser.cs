using System.Globalization;
using Orvane.Homes;

namespace Orvane.Informations;

/// <summary>The reader with the four commands that a page can send: gacha, event, link and store.</summary>
public sealed class InformationBrowser : BrowserEngine
{
    private const int DefaultGachaId = 3;
    private const int DefaultStageId = 21;

    /// <summary>The news popup, or null if another view embeds the reader.</summary>
    public InformationPopup? RootPopup { get; set; }

    public override bool OnWebViewShouldClose()
    {
        RootPopup?.GoBack();
        return false;
    }

    protected override void OnReceivedMessage(string command, IReadOnlyDictionary<string, string> parameters)
    {
        var name = parameters.GetValueOrDefault("name");
        switch (command)
        {
            case "gacha" when IsInGame():
                OpenGacha(Number("id") ?? DefaultGachaId);
                break;
            case "event" when IsInGame():
                OpenEvent(Number("stage_id") ?? DefaultStageId);
                break;
            case "link":
                Confirm($"ブラウザで{name}を開きます。よろしいですか？", parameters.GetValueOrDefault("url"));
                break;
            case "store":
                OpenStore(name, parameters.GetValueOrDefault("android"));
                break;
        }

        int? Number(string key) =>
            int.TryParse(parameters.GetValueOrDefault(key), CultureInfo.InvariantCulture, out var number) ? number : null;
    }

    /// <summary>Pages can also be read at the title, before the player's data is loaded.</summary>
    private static bool IsInGame() => PrefabControllerActivator.SharedInstance.CurrentRootController is MenuController;

    private static void OpenGacha(int id)
    {
        if (Asset.Load<GachaForm>(id) is { } gacha)
            Frameworks.Controller.Create<GachaController>(new GachaParameter { type = gacha.gachaType });
    }

    private static void OpenEvent(int stageId)
    {
        if (GameData.Instance.Chapters.GetEventWorlds().FirstOrDefault(world => world.id == stageId) is not { } world)
            return;
        if (world is Stages.WorldEventWorld { IsLocked: true, ClearWorld: { } required })
            PopupHelper.PopupLockedQuest(required.displayName);
        else if (QuestParameterFactory.Create(world.Quest!.QuestType) is { } parameter)
            Home.CreateQuestController(world, parameter);
    }

    private void OpenStore(string? name, string? address)
    {
        if (string.IsNullOrEmpty(address))
            DialogHelper.CreateDialog("確認", "このアプリはiOS専用です");
        else if (string.IsNullOrEmpty(name))
            Confirm("ストアを開きます。よろしいですか？", address);
        else
            Confirm($"ストアで{name}を開きます。よろしいですか？", address);
    }

    private void Confirm(string message, string? address)
    {
        Hide();
        PopupController.Create<CommonPopupController>(new CommonPopupParameter
        {
            title = "確認",
            message = message,
            onPushFirstButton = Show,
            onPushSecondButton = () =>
            {
                Show();
                AddressOpener.Open(address);
            },
        });
    }
}
