using Orvane.Assets;

namespace Orvane;

/// <summary>A piece of advice for the time before a battle. The ids run from 1 without a gap.</summary>
public sealed class TipsForm : Form
{
    private readonly string _title = "";
    private readonly string _body = "";

    public string Title => _title;
    public string Body => _body;
}

public sealed class TipsContainer : Container<TipsForm>;

public sealed class TipsContainers : Containers<TipsContainer, TipsForm>;
