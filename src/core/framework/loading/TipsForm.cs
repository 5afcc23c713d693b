using Orvane.Assets;

namespace Orvane;

/// <summary>A tip shown while a battle loads. Ids are consecutive, starting at 1.</summary>
public sealed class TipsForm : Form
{
    private readonly string _title = "";
    private readonly string _body = "";

    public string Title => _title;
    public string Body => _body;
}

public sealed class TipsContainer : Container<TipsForm>;

public sealed class TipsContainers : Containers<TipsContainer, TipsForm>;
