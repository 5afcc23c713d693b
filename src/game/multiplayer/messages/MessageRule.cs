using System.Numerics;
using Orvane.Rooms;

namespace Orvane;

/// <summary>
/// The value types and allowed sender of each keyed message. A message that breaks its rule is dropped before any handler runs,
/// so handlers can cast the values without checking.
/// </summary>
internal sealed record MessageRule(MessageRule.Sender From, params Type[] Values)
{
    private static readonly Dictionary<int, MessageRule> Rules = new()
    {
        [0] = new(Sender.Anyone, typeof(int), typeof(bool)),
        [1] = new(Sender.Anyone, typeof(string), typeof(Vector3)),
        [2] = new(Sender.FirstValue, typeof(int)),
        [3] = new(Sender.Master, typeof(float)),
        [4] = new(Sender.Anyone, typeof(float)),
        [5] = new(Sender.Master),
        [6] = new(Sender.Anyone),
        [7] = new(Sender.Anyone, typeof(string)),
        [8] = new(Sender.Anyone, typeof(int)),
        [9] = new(Sender.Anyone, typeof(int), typeof(Vector3)),
        [10] = new(Sender.Anyone, typeof(int)),
        [11] = new(Sender.Anyone, typeof(int)),
        [12] = new(Sender.Master, typeof(float), typeof(int)),
        [13] = new(Sender.Master, typeof(int), typeof(int), typeof(bool)),
        [14] = new(Sender.Master, typeof(int)),
        [15] = new(Sender.Master, typeof(bool), typeof(bool)),
        [16] = new(Sender.Anyone, typeof(int[])),
        [17] = new(Sender.Master, typeof(float)),
        [18] = new(Sender.Master, typeof(float), typeof(float)),
        [19] = new(Sender.Master),
        [20] = new(Sender.Master),
        [21] = new(Sender.Master),
        [22] = new(Sender.Master),
        [23] = new(Sender.FirstValue, typeof(int)),
        [24] = new(Sender.FirstValue, typeof(int)),
        [25] = new(Sender.Master, typeof(int)),
        [26] = new(Sender.FirstValue, typeof(int), typeof(int)),
        [27] = new(Sender.Master, typeof(Vector2?)),
        [28] = new(Sender.Master),
        [29] = new(Sender.Master),
        [30] = new(Sender.Anyone, typeof(float)),
        [31] = new(Sender.Master, typeof(float)),
        [32] = new(Sender.Anyone),
        [33] = new(Sender.Anyone, typeof(Vector3)),
        [34] = new(Sender.Anyone),
        [35] = new(Sender.Anyone, typeof(Vector3)),
        [36] = new(Sender.Anyone, typeof(int)),
        [37] = new(Sender.Anyone, typeof(string)),
    };

    public enum Sender
    {
        Anyone,
        Master,

        /// <summary>The first value is the sender's own id.</summary>
        FirstValue,
    }

    public static bool Allows(int key, object?[] values, RoomPlayer sender) =>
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
