namespace Orvane.Assets;

/// <summary>Makes records. "kind" names the class among those of the family; without it the family's own class is meant.</summary>
public sealed class FormLoader() : AssetLoader<Form>("records", ".json")
{
    /// <param name="name">"ChapterForm.7"</param>
    public override object Load(Library library, string name, Func<string, byte[]?> read) =>
        RecordReader.Make(library.Code, name.Split('.')[0], read(Ending), kind: name.Split('.')[0]);
}

/// <summary>Makes tables of settings, each of the class that its file is named after unless "kind" names another one.</summary>
public sealed class SettingsLoader() : AssetLoader<DataAsset>("settings", ".json")
{
    public override object Load(Library library, string name, Func<string, byte[]?> read) =>
        RecordReader.Make(library.Code, nameof(DataAsset), read(Ending), kind: name);
}
