using System.Text.Json;

namespace Orvane.Assets;

/// <summary>Makes records. "kind" names the class among those of the family; without it the family's own class is meant.</summary>
public sealed class FormLoader() : AssetLoader<Form>("records", ".json")
{
    /// <param name="name">"ChapterForm.7"</param>
    public override object Load(Library library, string name, Func<string, byte[]?> read)
    {
        using var document = JsonDocument.Parse(read(Ending));
        var family = name.Split('.')[0];
        var kind = document.RootElement.TryGetProperty("kind", out var written) ? written.GetString()! : family;
        var form = (Form)Activator.CreateInstance(library.Code.FindData(kind) ?? throw new FormatException($"There is no kind \"{kind}\" of {family}."))!;
        RecordReader.Fill(form, document.RootElement);
        return form;
    }
}
