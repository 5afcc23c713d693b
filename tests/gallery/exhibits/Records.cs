using System.Collections;
using Orvane.Assets;
using Orvane.Commons;

namespace Orvane.Gallery;

/// <summary>An asset browser. Tap a tag to list its assets, a record to show its fields, and a reference to follow it.</summary>
public sealed class Records : Exhibit
{
    private readonly Stack<string> _path = new();
    private GameObject _page = null!;
    private GameObject _lines = null!;

    /// <summary>Characters are shown animated.</summary>
    public override bool BecomesIdle => false;

    public override void Build(GameObject sheet)
    {
        _page = Instantiate("gallery/records", sheet);
        _lines = _page.FindDescendant("Content")!;
        _page.FindDescendant("BackBtn")!.Get<Button>()!.Press.Add(() =>
        {
            if (_path.Count > 1)
                _path.Pop();
            Show();
        });
        _path.Clear();
        Open("");
    }

    public override IEnumerable<IEnumerable<string?>> Script(InputDriver hand) =>
    [
        WaitAndCapture(0.3, "tags"), Act(hand.Tap("evolutiveitemform")), WaitAndCapture(0.3, "family"),
        Act(hand.Tap("EvolutiveItemForm.1.asset")), WaitAndCapture(0.3, "record"),
        Act(hand.Tap("BackBtn")), Act(hand.Tap("BackBtn")),
        Act(hand.Drag(new(300, 200), new(300, 1000), 0.2)), Act(hand.Drag(new(300, 200), new(300, 1000), 0.2)), WaitAndCapture(1),
        Act(hand.Tap("ss")), WaitAndCapture(0.3), Act(ScrollTo(hand, "enemy_001.asset")),
        Act(hand.Tap("enemy_001.asset")), WaitAndCapture(0.5, "character"),
    ];

    /// <summary>Looks the line up only when the step runs, because earlier steps create it.</summary>
    private static IEnumerable<int> ScrollTo(InputDriver hand, string name)
    {
        foreach (var frame in hand.ScrollTowards(hand.Find(name)))
            yield return frame;
    }

    private void Open(string name)
    {
        _path.Push(name);
        Show();
    }

    private void Show()
    {
        var name = _path.Peek();
        foreach (var line in _lines.Children.ToArray())
            line.Destroy();
        _page.FindDescendant("Title")!.Get<Text>()!.Content = name;
        if (name.Length == 0)
            ShowTags();
        else if (Asset.Contains(name))
            ShowAsset(name);
        else
            Array.ForEach(Asset.FindAssetNames(name), asset => AddLine(asset, Describe(asset), asset));
        ListHelper.ScrollToStart(_lines);
    }

    private void ShowTags()
    {
        foreach (var tag in AssetNames.All(Game.Current.Library).GroupBy(asset => asset.Tag)
            .OrderBy(tag => tag.Key, StringComparer.Ordinal))
            AddLine(tag.Key, $"{tag.Key}  {tag.Count()}", tag.Key);
    }

    private void ShowAsset(string name)
    {
        if (Find(name) is { } data)
            AddFields(data, "");
        else if (Game.Current.Library.Has(typeof(Skin), AssetNames.StemOf(name)))
            ExhibitLayout.Put(AddLine(name, "", null), AssetNames.StemOf(name), new(0, -330), 2).Play("idle");
        else
            AddLine(name, name, null);
    }

    private void AddFields(object thing, string indent)
    {
        foreach (var (name, field) in RecordReader.FieldsOf(thing.GetType()))
            AddValue(indent + name, field.GetValue(thing), indent);
    }

    private void AddValue(string name, object? value, string indent)
    {
        switch (value)
        {
            case null or "" or ICollection { Count: 0 }:
                break;
            case RootContainer reference when reference.GetAssetName() is { Length: > 0 } target:
                AddLine(target, $"{name}  {Describe(target)}", target);
                break;
            case RootContainers references:
                AddValue(name, references.ToArray(), indent);
                break;
            case Array items:
                for (var i = 0; i < items.Length; i++)
                    AddValue($"{name}[{i}]", items.GetValue(i), indent);
                break;
            case string or ValueType:
                AddLine(name, $"{name}  {value}", null);
                break;
            case not RootContainer:
                AddLine(name, name, null);
                AddFields(value, indent + "　");
                break;
        }
    }

    /// <param name="target">The asset or tag that a tap opens, or null.</param>
    private GameObject AddLine(string name, string text, string? target)
    {
        var line = Instantiate("gallery/line", _lines);
        line.Name = name;
        line.FindDescendant("Text")!.Get<Text>()!.Content = text;
        var icon = line.FindDescendant("Icon")!;
        icon.Get<Picture>()!.Sprite = name.EndsWith(".png", StringComparison.Ordinal)
            ? Game.Current.Library.Find<Sprite>(AssetNames.StemOf(name))
            : null;
        icon.ActiveSelf = icon.Get<Picture>()!.Sprite is not null;
        if (target is not null)
            line.Get<Button>()!.Press.Add(() => Open(target));
        return line;
    }

    private static string Describe(string name) =>
        Find(name) is Form { displayName.Length: > 0 } form ? $"{name}  {form.displayName}" : name;

    private static DataAsset? Find(string name)
    {
        var (library, stem) = (Game.Current.Library, AssetNames.StemOf(name));
        return !name.EndsWith(".asset", StringComparison.Ordinal) ? null : library.Find<Form>(stem) ?? library.Find<DataAsset>(stem);
    }
}
