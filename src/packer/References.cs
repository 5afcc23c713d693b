using System.Reflection;
using Orvane.Assets;

namespace Orvane.Packing;

/// <summary>A reference to a record or an asset, found in a record or a settings table.</summary>
/// <param name="Field">The path of the field, such as "waves[2].fixedEnemies[0].enemy".</param>
/// <param name="ComesAlong">Whether requesting the record with its dependencies also requests the target.</param>
internal sealed record Reference(string Field, RootContainer Target, bool ComesAlong)
{
    /// <summary>All references in an object and its nested objects, in field order.</summary>
    public static IEnumerable<Reference> AllIn(object holder) => In(holder, "", comesAlong: true);

    private static IEnumerable<Reference> In(object holder, string path, bool comesAlong) =>
        RecordReader.FieldsOf(holder.GetType()).Values.SelectMany(field =>
            InValue(field.GetValue(holder), path + field.Name, comesAlong && !field.IsDefined(typeof(NonDependencyAttribute))));

    private static IEnumerable<Reference> InValue(object? value, string name, bool comesAlong) => value switch
    {
        null or string or ValueType => [],
        RootContainer reference => [new Reference(name, reference, comesAlong)],
        RootContainers references => InAll(references.ToArray(), name, comesAlong),
        Array items => InAll(items, name, comesAlong),
        _ => In(value, name + ".", comesAlong),
    };

    private static IEnumerable<Reference> InAll(Array items, string name, bool comesAlong) =>
        Enumerable.Range(0, items.Length).SelectMany(index => InValue(items.GetValue(index), $"{name}[{index}]", comesAlong));
}
