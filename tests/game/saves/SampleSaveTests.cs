using System.Collections;
using System.Globalization;
using System.Reflection;
using System.Runtime.CompilerServices;
using Orvane.Apps;

namespace Orvane.Tests;

/// <summary>
/// Guards the stored format. Each sample is a record serialised by an earlier version (.bin) with the values it must still load (.txt).
/// Records are stored by type and field name, so a rename that would drop a player's data fails here.
/// </summary>
public sealed class SampleSaveTests
{
    private const BindingFlags DeclaredFields =
        BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    private static readonly string SampleFolder = Path.Combine(AppContext.BaseDirectory, "saves", "samples");

    public static TheoryData<string> RecordKinds =>
        [.. GameFactory.Types.Where(type => type.IsSubclassOf(typeof(SaveData)) && !type.IsAbstract)
            .Select(type => type.Name)];

    [Theory]
    [MemberData(nameof(RecordKinds))]
    public void A_save_of_an_earlier_version_loads_with_all_its_values(string kind)
    {
        using var test = TestGame.Empty();
        var samples = Directory.GetFiles(SampleFolder, $"{kind}.*.bin");
        Assert.NotEmpty(samples);
        foreach (var sample in samples)
        {
            var record = SerializeUtil.Deserialize(File.ReadAllBytes(sample));
            Assert.Equal(kind, record?.GetType().Name);
            Assert.Empty(File.ReadLines(Path.ChangeExtension(sample, ".txt")).Except(Describe(record)));
        }
    }

    /// <summary>
    /// Adds a sample to the source tree. Call it once from a test that has filled the record; never overwrite a released sample.
    /// </summary>
    internal static void WriteSample(SaveData record, int number, [CallerFilePath] string caller = "")
    {
        var tests = caller[..(caller.LastIndexOf("tests", StringComparison.Ordinal) + "tests".Length)];
        var path = Path.Combine(tests, "game", "saves", "samples", $"{record.GetType().Name}.{number}");
        File.WriteAllBytes(path + ".bin", SerializeUtil.Serialize(record));
        File.WriteAllLines(path + ".txt", Describe(record));
    }

    private static List<string> Describe(object? record)
    {
        var lines = new List<string>();
        Visit("", record);
        return lines;

        // The length and the first two items of a collection are enough to cover every field name.
        void Visit(string path, object? value, int depth = 0)
        {
            switch (value)
            {
                case null:
                    break;
                case Enum number:
                    lines.Add($"{path} = {number:D}");
                    break;
                case IConvertible or TimeSpan:
                    lines.Add(string.Create(CultureInfo.InvariantCulture, $"{path} = {value}"));
                    break;
                case IEnumerable items when value is Array || !GameFactory.Assemblies.Contains(value.GetType().Assembly):
                    lines.Add($"{path}.Count = {items.Cast<object>().Count()}");
                    foreach (var (index, item) in items.Cast<object>().Take(2).Index())
                        Visit($"{path}[{index}]", item, depth + 1);
                    break;
                case { } when depth < 12:
                    foreach (var field in SavedFieldsOf(value.GetType()))
                        Visit($"{path}.{SavedNameOf(field)}", field.GetValue(value), depth + 1);
                    break;
            }
        }
    }

    private static string SavedNameOf(FieldInfo field) =>
        field.GetCustomAttribute<SavedAsAttribute>()?.Name ?? field.Name.TrimStart('<').Split('>')[0];

    private static IEnumerable<FieldInfo> SavedFieldsOf(Type? type) => type is null
        ? []
        : type.GetFields(DeclaredFields)
            .Where(field => !field.IsDefined(typeof(NotSavedAttribute)) && !field.FieldType.IsSubclassOf(typeof(Delegate)))
            .Concat(SavedFieldsOf(type.BaseType));
}
