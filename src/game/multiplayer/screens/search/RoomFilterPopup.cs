using Orvane.Stages;

namespace Orvane.RoomFilterPopups;

/// <summary>The view of the room filter. At least one difficulty and one size always stay selected.</summary>
public sealed class RoomFilterPopup : RootObject
{
    private readonly Text _worldDisplayName = null!;
    private readonly Toggle[] _difficultyToggles = null!;

    /// <summary>Two players, then three.</summary>
    private readonly Toggle[] _roomTypeToggles = null!;

    private readonly Toggle _slateToggle = null!;
    private readonly Toggle _treasureToggle = null!;

    /// <summary>The first entry is null and stands for all worlds.</summary>
    private World?[] _worlds = [];

    private int _worldIdx;
    private RoomFilterParameter _filter = null!;

    public override void WillAppear(ControllerParameter? parameter, Completion completion)
    {
        _filter = parameter as RoomFilterParameter ?? new RoomFilterParameter();
        var now = ServerTime.Now;
        var quests = Asset.LoadAll<QuestForm>()
            .Where(quest => quest.NetworkMode != NetworkMode.Single && quest.StartingChapters is [var first, ..] && first.InDuration(now));
        var worlds = quests.OrderBy(quest => quest.id).SelectMany(quest => quest.Stages).OfType<World>();
        _worlds = [null, .. worlds.Where(world => world.InDuration(now))];
        _worldIdx = Math.Max(0, Array.FindIndex(_worlds, world => world?.id == _filter.world?.id));
        _filter.world = _worlds[_worldIdx];

        Bind(_difficultyToggles, _filter.validDifficulties);
        Bind(_roomTypeToggles, _filter.validRoomSizeTypes[(int)RoomSizeType.Player2..]);
        _slateToggle.SetWithoutNotify(_filter.validSlate);
        _treasureToggle.SetWithoutNotify(_filter.validTreasure);
        OnPressWorldButton(0);
        base.WillAppear(parameter, completion);
    }

    private static void Bind(Toggle[] toggles, bool[] values)
    {
        foreach (var (toggle, isOn) in toggles.Zip(values))
        {
            toggle.SetWithoutNotify(isOn);
            toggle.Changed.Add(_ => toggle.SetWithoutNotify(toggle.IsOn || !Array.Exists(toggles, other => other.IsOn)));
        }
    }

    private void OnPressWorldButton(int step)
    {
        _worldIdx = (_worldIdx + step + _worlds.Length) % _worlds.Length;
        _worldDisplayName.Content = _worlds[_worldIdx]?.displayName ?? "全て";
    }

    private void OnPressFind()
    {
        _filter.world = _worlds[_worldIdx];
        foreach (var (index, toggle) in _difficultyToggles.Index())
            _filter.validDifficulties[index] = toggle.IsOn;
        foreach (var (index, toggle) in _roomTypeToggles.Index())
            _filter.validRoomSizeTypes[(int)RoomSizeType.Player2 + index] = toggle.IsOn;
        (_filter.validSlate, _filter.validTreasure) = (_slateToggle.IsOn, _treasureToggle.IsOn);
        _filter.Save();
        ClosePopup(notifyParent: true);
    }
}
