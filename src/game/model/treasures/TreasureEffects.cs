using Orvane.StatusEffects;

namespace Orvane;

/// <summary>
/// What a player's treasure powers do to the ship: status effects and their strengths. In a room, those of the host count.
/// </summary>
public sealed record TreasureEffects(int[] Ids, float[] Values)
{
    private const string IdsKey = "Treasures.ids";
    private const string ValuesKey = "Treasures.values";

    /// <summary>Null for an effect that does not just change the ship's values: that would need a battle.</summary>
    public StatusEffectForm?[] Forms => Array.ConvertAll(Ids, id => Asset.Load<StatusEffectForm>(id) as StatusModifier<DefenseLineStatus>);

    /// <summary>Writes the effects into the properties of a room.</summary>
    public void Serialize(Dictionary<string, object> data) => (data[IdsKey], data[ValuesKey]) = (Ids, Values);

    /// <summary>Reads the effects written by another player. There are none if they are malformed or from an earlier version.</summary>
    public static TreasureEffects Deserialize(IReadOnlyDictionary<string, object> data) =>
        data.GetValueOrDefault(IdsKey) is int[] ids && data.GetValueOrDefault(ValuesKey) is float[] values
        && ids.Length == values.Length && Array.TrueForAll(ids, Asset.Contains<StatusEffectForm>)
            ? new(ids, values)
            : new([], []);
}
