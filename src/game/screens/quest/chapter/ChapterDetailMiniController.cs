namespace Orvane;

/// <summary>Shows a chapter's facts without the buttons that start it. Takes a <see cref="QuestParameter"/>.</summary>
public sealed class ChapterDetailMiniController : PopupController
{
    public static string PrefabName => "ChapterDetailMini";
}
