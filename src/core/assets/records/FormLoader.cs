namespace Orvane.Assets;

/// <summary>Loads records. The key "kind" selects a subclass of the family; the default is the family's own class.</summary>
public sealed class FormLoader() : AssetLoader<Form>("records", ".json")
{
    /// <param name="name">"ChapterForm.7"</param>
    public override object Load(Library library, string name, Func<string, byte[]?> read) =>
        RecordReader.Create(library.TypeRegistry, name.Split('.')[0], read(Extension), kind: name.Split('.')[0]);
}

/// <summary>Loads settings. The file name selects the class unless the key "kind" overrides it.</summary>
public sealed class SettingsLoader() : AssetLoader<DataAsset>("settings", ".json")
{
    public override object Load(Library library, string name, Func<string, byte[]?> read) =>
        RecordReader.Create(library.TypeRegistry, nameof(DataAsset), read(Extension), kind: name);
}
