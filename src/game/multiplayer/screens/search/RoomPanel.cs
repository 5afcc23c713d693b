namespace Orvane.RoomFinds;

/// <summary>A row of the room search.</summary>
public sealed class RoomPanel : RoomRow
{
    private readonly Picture _difficulty = null!;
    private readonly Sprite[] _difficultySprites = null!;
    private readonly Text _stageTitle = null!;
    private readonly Text _stageSubtitle = null!;

    public void Set(MultiRoom room, Action<MultiRoom> onPress)
    {
        var form = room.Chapter.Form!;
        SetHost(room.Host, room.LeaderrName, room.Rank, room.Leader);
        SetSeats(room.RoomSizeType, room.PlayersCount, room.MaxPlayersCount);
        _difficulty.Sprite = _difficultySprites[(int)form.Difficulty];
        _stageTitle.Content = form.World?.displayName ?? form.Quest?.Description ?? "";
        _stageSubtitle.IsEnabled = form.World is not null && room.Chapter.Type != QuestType.Weekly;
        QuestHelper.SetChapterName(_stageSubtitle, room.Chapter);
        Object.Get<Button>()!.Press.Add(() => onPress(room));
    }
}
