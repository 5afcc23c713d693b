namespace Orvane;

/// <summary>What a player's treasure powers do to the ship: status effects and their strengths. In a room, those of the host count.</summary>
public sealed record TreasureEffects(int[] Ids, float[] Values)
{
    private const string IdsKey = "Treasures.ids";
    private const string ValuesKey = "Treasures.values";

    public StatusEffectForm?[] Forms => Array.ConvertAll(Ids, Asset.Load<StatusEffectForm>);

    /// <summary>Writes the effects into the properties of a room.</summary>
    public void Serialize(Dictionary<string, object> data) => (data[IdsKey], data[ValuesKey]) = (Ids, Values);

    /// <summary>Reads the effects written by another player. An earlier version wrote none.</summary>
    public static TreasureEffects Deserialize(IReadOnlyDictionary<string, object> data) =>
        new(data.GetValueOrDefault(IdsKey) as int[] ?? [], data.GetValueOrDefault(ValuesKey) as float[] ?? []);
}
