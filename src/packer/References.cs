using System.Reflection;
using Orvane.Assets;

namespace Orvane.Packing;

/// <summary>A reference that stands in a record or a table of settings.</summary>
/// <param name="Field">Where: "waves[2].fixedEnemies[0].enemy".</param>
/// <param name="ComesAlong">Whether who asks for the record may ask for this too.</param>
internal sealed record Reference(string Field, RootContainer Target, bool ComesAlong)
{
    /// <summary>All references in an object and in what it is made of, in the order of the fields.</summary>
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
