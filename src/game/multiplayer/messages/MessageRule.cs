using System.Numerics;
using Orvane.Rooms;

namespace Orvane;

/// <summary>
/// The value types and allowed sender of each keyed message. A message that breaks its rule is dropped before any handler runs,
/// so handlers can cast the values without checking.
/// </summary>
internal sealed record MessageRule(MessageRule.Sender From, params Type[] Values)
{
    private static readonly Dictionary<MessageKey, MessageRule> Rules = new()
    {
        [MessageKey.DestroyUnit] = new(Sender.Anyone, typeof(int), typeof(bool)),
        [MessageKey.CreateEffect] = new(Sender.Anyone, typeof(string), typeof(Vector3)),
        [MessageKey.PressBomb] = new(Sender.FirstValue, typeof(int)),
        [MessageKey.FireBomb] = new(Sender.Master, typeof(float)),
        [MessageKey.ShakeCamera] = new(Sender.Anyone, typeof(float)),
        [MessageKey.Fever] = new(Sender.Master),
        [MessageKey.HitStop] = new(Sender.Anyone) { Interval = 0.2 },
        [MessageKey.DestroyShot] = new(Sender.Anyone, typeof(string)),
        [MessageKey.SkillCutIn] = new(Sender.Anyone, typeof(int)) { Interval = 3 },
        [MessageKey.IncreaseMoney] = new(Sender.Anyone, typeof(int), typeof(Vector3)),
        [MessageKey.BombHitBonus] = new(Sender.Anyone, typeof(int)),
        [MessageKey.IncreaseCombo] = new(Sender.Anyone, typeof(int)),
        [MessageKey.StartClock] = new(Sender.Master, typeof(float), typeof(int)),
        [MessageKey.ShowWave] = new(Sender.Master, typeof(int), typeof(int), typeof(bool)),
        [MessageKey.ShowBoss] = new(Sender.Master, typeof(int)),
        [MessageKey.FinishBattle] = new(Sender.Master, typeof(bool), typeof(bool)),
        [MessageKey.LobbyOrder] = new(Sender.Anyone, typeof(int[])),
        [MessageKey.PauseClock] = new(Sender.Master, typeof(float)),
        [MessageKey.ResumeClock] = new(Sender.Master, typeof(float), typeof(float)),
        [MessageKey.ShowPausePopup] = new(Sender.Master),
        [MessageKey.ClosePausePopup] = new(Sender.Master),
        [MessageKey.Continue] = new(Sender.Master),
        [MessageKey.Retire] = new(Sender.Master),
        [MessageKey.ReadyChanged] = new(Sender.FirstValue, typeof(int)),
        [MessageKey.PartiesChanged] = new(Sender.FirstValue, typeof(int)),
        [MessageKey.ShipChanged] = new(Sender.Master, typeof(int)),
        [MessageKey.Stamp] = new(Sender.FirstValue, typeof(int), typeof(int)),
        [MessageKey.TreasureBoxPosition] = new(Sender.Master, typeof(Vector2?)),
        [MessageKey.Kick] = new(Sender.Master),
        [MessageKey.ShowMultiResult] = new(Sender.Master),
        [MessageKey.BombChargeStart] = new(Sender.Anyone, typeof(float)),
        [MessageKey.BombInitialRate] = new(Sender.Master, typeof(float)),
        [MessageKey.HealItem] = new(Sender.Anyone),
        [MessageKey.SpeedUpItem] = new(Sender.Anyone, typeof(Vector3)),
        [MessageKey.QuickChargeItem] = new(Sender.Anyone),
        [MessageKey.SkillMaxItem] = new(Sender.Anyone, typeof(Vector3)),
        [MessageKey.ChargeSkill] = new(Sender.Anyone, typeof(int)),
        [MessageKey.PasswordAttempt] = new(Sender.Anyone, typeof(string)),
    };

    public enum Sender
    {
        Anyone,
        Master,

        /// <summary>The first value is the sender's own id.</summary>
        FirstValue,
    }

    /// <summary>
    /// The least seconds between messages from another player, on average. Those that stop the field must not follow each other too
    /// closely, or the battle would never go on.
    /// </summary>
    private double Interval { get; init; }

    public static double GetInterval(MessageKey key) => Rules[key].Interval;

    public static bool Allows(MessageKey key, object?[] values, RoomPlayer sender) =>
        Rules.TryGetValue(key, out var rule) && rule.HasValidValues(values) && rule.HasValidSender(values, sender);

    private bool HasValidSender(object?[] values, RoomPlayer sender) => From switch
    {
        // After the master has left, each client sends itself the message that ends the battle.
        Sender.Master => sender == Netplay.Client.Me || sender == Netplay.Client.Room?.Master,
        Sender.FirstValue => values[0] is int id && id == sender.Id,
        _ => true,
    };

    private bool HasValidValues(object?[] values)
    {
        if (values.Length != Values.Length)
            return false;
        for (var i = 0; i < values.Length; i++)
        {
            var type = Nullable.GetUnderlyingType(Values[i]);
            if (values[i] is { } value ? !(type ?? Values[i]).IsInstanceOfType(value) : type is null)
                return false;
        }
        return true;
    }
}
