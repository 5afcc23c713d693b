using Orvane.Assets;

namespace Orvane;

public sealed class StatusEffectContainer : Container<StatusEffectForm>;

public sealed class StatusEffectContainers : Containers<StatusEffectContainer, StatusEffectForm>
{
    private const string Key = "StatusEffects.Ids";

    public void Serialize(IDictionary<string, object> dictionary) => dictionary[Key] = Ids.ToArray();

    /// <summary>Adds what the dictionary holds.</summary>
    public void Deserialize(IReadOnlyDictionary<string, object> dictionary)
    {
        if (!dictionary.TryGetValue(Key, out var ids))
            return;
        foreach (var id in (int[])ids)
            Add(id);
    }
}
