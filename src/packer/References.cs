using System.Reflection;
using Orvane.Assets;

namespace Orvane.Packing;

/// <summary>A reference to a record or an asset, found in a record or a settings table.</summary>
/// <param name="Field">The path of the field, such as "waves[2].fixedEnemies[0].enemy".</param>
/// <param name="IsDependency">Whether requesting the record with its dependencies also requests the target.</param>
internal sealed record Reference(string Field, RootContainer Target, bool IsDependency)
{
    /// <summary>All references in an object and its nested objects, in field order.</summary>
    public static IEnumerable<Reference> AllIn(object holder) => In(holder, "", isDependency: true);

    private static IEnumerable<Reference> In(object holder, string path, bool isDependency) =>
        RecordReader.FieldsOf(holder.GetType()).Values.SelectMany(field =>
            InValue(field.GetValue(holder), path + field.Name, isDependency && !field.IsDefined(typeof(NonDependencyAttribute))));

    private static IEnumerable<Reference> InValue(object? value, string name, bool isDependency) => value switch
    {
        null or string or ValueType => [],
        RootContainer reference => [new Reference(name, reference, isDependency)],
        RootContainers references => InAll(references.ToArray(), name, isDependency),
        Array items => InAll(items, name, isDependency),
        _ => In(value, name + ".", isDependency),
    };

    private static IEnumerable<Reference> InAll(Array items, string name, bool isDependency) =>
        Enumerable.Range(0, items.Length).SelectMany(index => InValue(items.GetValue(index), $"{name}[{index}]", isDependency));
}
