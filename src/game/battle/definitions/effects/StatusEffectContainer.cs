using Orvane.Assets;

namespace Orvane;

public sealed class StatusEffectContainer : Container<StatusEffectForm>;

public sealed class StatusEffectContainers : Containers<StatusEffectContainer, StatusEffectForm>
{
    private const string Key = "StatusEffects.Ids";

    public static bool IsSerializedIn(IReadOnlyDictionary<string, object> dictionary) => dictionary.GetValueOrDefault(Key) is int[];

    public void Serialize(IDictionary<string, object> dictionary) => dictionary[Key] = Ids.ToArray();

    /// <summary>Appends the effects listed in the dictionary.</summary>
    public void Deserialize(IReadOnlyDictionary<string, object> dictionary)
    {
        foreach (var id in dictionary.GetValueOrDefault(Key) as int[] ?? [])
            Add(id);
    }
}
