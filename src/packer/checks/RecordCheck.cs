using System.Reflection;
using Orvane.Assets;
using Orvane.Calendar;
using Orvane.Engine;

namespace Orvane.Packing.Checks;

/// <summary>
/// Loads every record and settings table, resolves their references and runs the rules. An error names the record and the field,
/// with the source line.
/// </summary>
internal sealed class RecordCheck(Func<string, Source> sourceOf)
{
    private const BindingFlags All = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;

    private readonly Library _library = Game.Current.Library;
    private readonly List<ContentException> _faults = [];
    private readonly Dictionary<string, SortedDictionary<int, Form>> _families = [];

    public IReadOnlyList<ContentException> Run()
    {
        foreach (var name in _library.NamesOf<Form>())
        {
            var (family, id) = (name.Split('.')[0], int.Parse(name.Split('.')[1], System.Globalization.CultureInfo.InvariantCulture));
            if (Load<Form>(name, message => Fault(family, id, message)) is not { } form)
                continue;
            if (!_families.TryGetValue(family, out var records))
                _families[family] = records = [];
            records.Add(id, form);
        }
        foreach (var name in _library.NamesOf<DataAsset>())
        {
            var source = sourceOf($"settings/{name}.json");
            if (Load<DataAsset>(name, message => _faults.Add(source.Fault($"{name}: {message}"))) is { } table)
                Follow(table, (field, message) => _faults.Add(source.Fault($"{name}, {field}: {message}")));
        }
        if (_faults.Count > 0)
            return _faults;

        foreach (var (family, records) in _families)
        {
            foreach (var (id, form) in records)
            {
                if (form is DurationForm { when: { Length: > 0 } rule })
                    CheckCalendarRule(rule, message => Fault(family, id, $"when: {message}"));
                Follow(form, (field, message) => Fault(family, id, $"{field}: {message}"));
            }
        }

        // The rules follow references and assume that they all resolve.
        if (_faults.Count > 0)
            return _faults;
        foreach (var type in typeof(RecordRule).Assembly.GetTypes()
            .Where(type => type.IsSubclassOf(typeof(RecordRule)) && !type.IsAbstract))
            ((RecordRule)Activator.CreateInstance(type)!).Run(this);
        return _faults;
    }

    /// <summary>The records of a family in the order of their ids.</summary>
    public IEnumerable<F> Of<F>()
        where F : Form => _families.GetValueOrDefault(typeof(F).Name, []).Values.Cast<F>();

    /// <summary>Reports an error in a record.</summary>
    public void Fault<F>(F form, string message)
        where F : Form => Fault(typeof(F).Name, form.id, message);

    private void Fault(string family, int id, string message)
    {
        var source = sourceOf($"records/{family}.{id}.json");
        // A script's actions have no ids of their own.
        _faults.Add(family == nameof(StoryActionForm)
            ? source.Fault(message, StoryScript.LineOf(id))
            : source.Fault($"{family} {id}, {message}", source.LineOf(id)));
    }

    private static void CheckCalendarRule(string rule, Action<string> fault)
    {
        try
        {
            if (Recurrence.Parse(rule).IsPerAccount)
                fault("Only the server's offers can have a \"first\" rule.");
        }
        catch (FormatException error)
        {
            fault(error.Message);
        }
    }

    private T? Load<T>(string name, Action<string> fault)
        where T : class
    {
        try
        {
            return _library.Find<T>(name);
        }
        catch (ContentException error)
        {
            fault(error.Reason);
            return null;
        }
    }

    /// <summary>Checks that every reference in an object and its nested objects resolves.</summary>
    private void Follow(object holder, Action<string, string> fault)
    {
        foreach (var (field, target, _) in Reference.AllIn(holder))
        {
            if (target is ObjectContainer asset)
                FollowAsset(asset, field, fault);
            else
                FollowRecord(target, field, fault);
        }
        new PlainReferenceCheck(_library, fault).Run(holder);
    }

    /// <summary>Content that is not a whole game, such as a test's few files, may refer to families that it leaves out.</summary>
    private void FollowRecord(RootContainer reference, string name, Action<string, string> fault)
    {
        if (reference.GetAssetName() is { Length: > 0 } asset && !_library.Has(typeof(Form), Path.ChangeExtension(asset, null))
            && (ContentCheck.IsWholeGame(_library) || _families.ContainsKey(asset.Split('.')[0])))
            fault(name, $"There is no {string.Join(' ', asset.Split('.')[..^1])}.");
    }

    /// <summary>The asset's type is that of the reference's <c>Asset</c> property. An entry of a list has only its extension.</summary>
    private void FollowAsset(ObjectContainer reference, string name, Action<string, string> fault)
    {
        if (reference.GetAssetName() is not { Length: > 0 } asset)
            return;
        if (reference.GetType().GetProperty("Asset", All)?.PropertyType is { } type && _library.HasLoader(type))
        {
            if (!_library.Has(type, AssetNames.StemOf(asset)))
                fault(name, $"There is no {type.Name} \"{AssetNames.StemOf(asset)}\".");
        }
        else if (!AssetNames.PathsOf(_library, asset).Any())
        {
            fault(name, $"There is no asset \"{asset}\".");
        }
    }
}
