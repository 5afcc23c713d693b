using System.Reflection;
using Orvane.Assets;
using Orvane.Engine;

namespace Orvane.Packing.Checks;

/// <summary>Resolves the ids and names that are marked with <see cref="RefersToAttribute"/> or <see cref="ResourceIdAttribute"/>.</summary>
/// <param name="fault">Receives the path of the field and the message.</param>
internal sealed class PlainReferenceCheck(Library library, Action<string, string> fault)
{
    public void Run(object holder, string path = "")
    {
        foreach (var field in RecordReader.FieldsOf(holder.GetType()).Values)
        {
            if (field.GetCustomAttribute<ResourceIdAttribute>() is { } resource)
                CheckResource(holder, field, resource, path + field.Name);
            else
                CheckValue(field.GetValue(holder), field.GetCustomAttribute<RefersToAttribute>()?.Target, path + field.Name);
        }
    }

    private void CheckValue(object? value, Type? target, string path)
    {
        switch (value)
        {
            case Array items:
                for (var i = 0; i < items.Length; i++)
                    CheckValue(items.GetValue(i), target, $"{path}[{i}]");
                break;
            case int id and not 0 when target is not null && !HasRecord(target, id):
                fault(path, $"There is no {target.Name} {id}.");
                break;
            case string { Length: > 0 } name when target is not null && !HasName(target, name):
                fault(path, $"There is no {target.Name} \"{name}\".");
                break;
            case not (null or string or ValueType or RootContainer or RootContainers):
                Run(value, path + ".");
                break;
        }
    }

    private void CheckResource(object holder, FieldInfo field, ResourceIdAttribute resource, string path)
    {
        var fields = RecordReader.FieldsOf(holder.GetType());
        var (type, id) = ((ResourceType)(int)fields[resource.TypeField].GetValue(holder)!, (int)field.GetValue(holder)!);
        if (fields[resource.CountField].GetValue(holder) is not 0 && !HasResource(type, id))
            fault(path, $"There is no {type} {id} that a player can receive.");
    }

    private bool HasResource(ResourceType type, int id) => type switch
    {
        ResourceType.NormalCoin or ResourceType.PricedCoin or ResourceType.DuvereCoin or ResourceType.Medal => id == 0,
        ResourceType.Party => HasRecord(typeof(PartyForm), id),
        ResourceType.Ship => HasRecord(typeof(ShipForm), id),
        ResourceType.EvolutiveItem => HasRecord(typeof(EvolutiveItemForm), id),
        ResourceType.CustomizeItem => HasRecord(typeof(CustomizeItemForm), id),
        _ => Extend.Load((ItemType)type, id) is not null,
    };

    private bool HasRecord(Type family, int id) => library.Has(typeof(Form), Form.GetAssetName(family, id, ext: false));

    private bool HasName(Type target, string name) => target == typeof(Template)
        ? library.Has(target, name)
        : Asset.FindAssetNames(AssetNames.TagOf(target.Name)).Any(asset => (Asset.Load<Form>(asset) as ISoundForm)?.Name == name);
}
