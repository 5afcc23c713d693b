/*
 * Begins the developer flow by making a fresh BattleParameter with the chosen mode and passing it
 * to the chapter screen, which later branches on that mode.
 */
namespace Orvane.Prototype.ModeSelects;

public sealed class ModeSelect : RootObject
{
    private void OnClickSingleMode() => Choose(BattleMode.Single);

    private void OnClickMultiMode() => Choose(BattleMode.Multi);

    private void OnClickBackButton() => Frameworks.Controller.Create<Orvane.TitleController>();

    private static void Choose(BattleMode mode) => PrefabControllerActivator.SharedInstance.Replace<ChapterSelectController>(
        new BattleParameter { questParameter = new NormalQuestParameter(), battleMode = mode }, null);
}
