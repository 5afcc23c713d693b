using System.Numerics;

namespace Orvane.Battles;

/// <summary>
/// Counts the strike hits of all players that follow each other within a second. When a chain ends, the master may drop an item; longer
/// chains make that more likely.
/// </summary>
public sealed class Combo : Component
{
    /// <summary>Physics seconds for which a chain stays open after a hit.</summary>
    public const float ChainDuration = 1;

    /// <summary>Physics seconds for which the counter stays visible after a hit.</summary>
    public const float LabelDuration = 5;

    private const int MinCount = 2;
    private const double MovingTime = 0.3;

    /// <summary>The counter covers what is within this distance, in canvas units.</summary>
    private static readonly Vector2 Reach = new(130, 100);

    private readonly ComboLabel _comboLabel = null!;

    private readonly FixedTimer _chain = new();
    private readonly FixedTimer _labelTimer = new();
    private Sprite[] _fonts = [];

    /// <summary>The combo missions that this battle has not advanced yet, longest combo first.</summary>
    private List<LimitedMission> _comboMissions = [];

    /// <summary>In physics time. The initial value never delays the first drop.</summary>
    private double _lastItemAppearedTime = -Consts.ItemAppearInterval;

    /// <summary>Hits in the current chain.</summary>
    public int Count { get; private set; }

    /// <summary>Raised with the count when one of the local player's own hits leaves the chain at two or more.</summary>
    public Signal<int> OwnHitCounted { get; } = new();

    /// <summary>Picks the item that a chain drops: each kind in turn has a chance of count / threshold.</summary>
    /// <returns>The item's template path, or null if nothing drops.</returns>
    public static string? DrawItem(int count, DefenseLineStatus ship, Random random)
    {
        ReadOnlySpan<(string Path, int Threshold)> items =
        [
            (Items.Heal.TemplatePath, ship.maxThresholdHitForHeal),
            (Items.LittleHeal.TemplatePath, ship.maxThresholdHitForLittleHeal),
            (Items.SpeedUp.TemplatePath, ship.maxThresholdHitForSpeedUp),
            (Items.QuickCharge.TemplatePath, ship.maxThresholdHitForQuickCharge),
            (Items.SkillMax.TemplatePath, ship.maxThresholdHitForSkillMax),
        ];
        foreach (var (path, threshold) in items)
        {
            if (threshold > 0 && random.Next(threshold) < count)
                return path;
        }
        return null;
    }

    /// <summary>Counts hits of one of the local player's cats, on every client.</summary>
    public void Increase(int value)
    {
        NetplayMessageManager.Instance.ServeProperty(MessageKey.IncreaseCombo, value);
        Increase(value, isMine: true);
    }

    public void Increase(int value, bool isMine)
    {
        Count = (int)Math.Clamp((_chain.IsActive ? Count : 0L) + value, 0, ComboLabel.MaxCount);
        _chain.Enable(ChainDuration);
        if (Count < MinCount)
            return;
        _labelTimer.Enable(LabelDuration);
        _comboLabel.Create(Count, _fonts);
        if (isMine)
            OwnHitCounted.Invoke(Count);
    }

    /// <summary>Moves the counter to the other side of the field if it would cover an item at this field position.</summary>
    public void MakeRoomFor(Vector3 item)
    {
        var home = Object.LocalPosition;
        var distance = Vector2.Abs(Battle.Instance.GetUIPointToWorldPoint(item) - home.AsVector2());
        if (distance.X < Reach.X && distance.Y < Reach.Y)
            Tween.Move(Object, home with { X = -home.X }, MovingTime, Ease.OutCubic);
    }

    protected override void OnCreated()
    {
        _fonts = GlobalAssets.GetAssetArray<Sprite>("ComboFontSprites") ?? [];
        NetplayMessageManager.Instance.SetReceivedEvent(
            MessageKey.IncreaseCombo, Object, values => Increase((int)values[0]!, isMine: false));
    }

    protected override void OnFirstFrame()
    {
        var missions = MissionData.Instance.LimitedMissions.FindAchivableAll(MissionGroup.LimitedMaxCombo);
        _comboMissions = [.. missions.OrderByDescending(mission => mission.OptionValueInt)];
        OwnHitCounted.Add(RecordMissions);
    }

    protected override void OnFrame()
    {
        if (_chain.IsActive)
            return;
        if (Count >= MinCount && Netplay.Client.IsMaster)
            TryCreateItem();
        Count = 0;
        if (!_labelTimer.IsActive)
            _comboLabel.Object.ActiveSelf = false;
    }

    private void RecordMissions(int count)
    {
        while (_comboMissions is [.., var shortest] && shortest.OptionValueInt <= count)
        {
            _comboMissions.Remove(shortest);
            GameData.Instance.Achievement.RecordCombo(shortest);
        }
    }

    private void TryCreateItem()
    {
        var random = Game.Random;
        if (Time.Step <= _lastItemAppearedTime + random.NextSingle() * Consts.ItemAppearInterval
            || DefenseLineUnit.Instance?.Status is not { } ship || DrawItem(Count, ship, random) is not { } path)
        {
            return;
        }
        CreateItem(path);
    }

    private void CreateItem(string path)
    {
        var share = new Vector3(Game.Random.NextSingle(), Game.Random.NextSingle(), 0);
        var position = Vector3.Lerp(Consts.MinItemAppearPosition, Consts.MaxItemAppearPosition, share);
        Netplay.Objects.Instantiate(path, position, Quaternion.Identity);
        _lastItemAppearedTime = Time.Step;
    }
}
