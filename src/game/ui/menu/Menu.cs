namespace Orvane.Commons;

/// <summary>
/// The frame around every menu screen. Header, footer and tickers are created on first use and kept; they refresh twice a second
/// while the frame is visible.
/// </summary>
public sealed class Menu : RootObject
{
    private const double RefreshInterval = 0.5;
    private const double TickerInterval = 1;

    /// <summary>Seconds that a ticker shows an entry, in addition to the polling interval.</summary>
    private const double TickerDuration = 3;

    private readonly GameObject _parent = null!;
    private Header? _header;
    private Footer? _footer;
    private Ticker? _ticker;
    private MissionTicker? _missionTicker;

    /// <summary>The tab to select at the footer's next refresh.</summary>
    private FooterStatus _footerStatus = FooterStatus.None;

    public Header? Header => _header;
    public Footer? Footer => _footer;
    public Ticker? Ticker => _ticker;

    private MenuController? Screen => Controller as MenuController;

    private static bool IsCovered => PrefabControllerActivator.SharedInstance.ControllerStack.Count > 1;

    /// <summary>Compiles the templates of the frame's parts ahead of the first menu screen.</summary>
    public static void PrepareParts()
    {
        foreach (var template in new[] { "Header", "Footer", "Ticker", "MissionTicker" })
            Asset.Load<Template>(template + ".prefab")?.Prepare();
    }

    /// <summary>Creates the parts that the screen needs. Does not invoke the completion; the screen's own view does.</summary>
    public override void WillAppear(ControllerParameter? parameter, Completion completion)
    {
        if (Screen?.DisableHeader() != true)
        {
            if (!_header.IsAlive())
                _header = CreatePart<Header>("Header");
            _header?.InitializeStamina();
            _header?.Show(GameData.Instance.Player);
        }
        if (Screen?.DisableFooter() == true || _footer.IsAlive())
            return;
        _footer = CreatePart<Footer>("Footer");
        _footer?.ShowDraws(GameData.Instance);
        _ticker = CreatePart<Ticker>("Ticker");
        _missionTicker = CreatePart<MissionTicker>("MissionTicker");
    }

    public override void Appear()
    {
        if (Screen?.DisableHeader() != true)
            Start(RefreshHeader());
        if (Screen?.DisableFooter() != true)
        {
            Start(RefreshFooter());
            Start(RunTickers());
        }
        base.Appear();
    }

    public void SetFooterStatus(FooterStatus status) => _footerStatus = status;

    /// <summary>Destroys header, footer and tickers; the next menu screen recreates them.</summary>
    public void Clear()
    {
        foreach (var piece in new Component?[] { _header, _footer, _ticker, _missionTicker })
            piece?.Object.Destroy();
        (_header, _footer, _ticker, _missionTicker) = (null, null, null, null);
    }

    private T? CreatePart<T>(string template)
        where T : Component => Asset.Load<Template>(template + ".prefab")?.Instantiate(_parent).Get<T>();

    private IEnumerator<Wait> RefreshHeader()
    {
        var pause = Wait.Seconds(RefreshInterval);
        while (true)
        {
            if (!Asset.IsLoading)
                _header?.Show(GameData.Instance.Player);
            yield return pause;
        }
    }

    private IEnumerator<Wait> RefreshFooter()
    {
        var pause = Wait.Seconds(RefreshInterval);
        while (true)
        {
            if (!Asset.IsLoading && _footer is { } footer)
            {
                if (_footerStatus != FooterStatus.None)
                    footer.SetFooterStatus(_footerStatus);
                _footerStatus = FooterStatus.None;
                footer.ShowDraws(GameData.Instance);
            }
            yield return pause;
        }
    }

    /// <summary>Both kinds of notice have the same place, so they take turns.</summary>
    private IEnumerator<Wait> RunTickers()
    {
        var pause = Wait.Seconds(TickerInterval);
        var (texts, missions) = (InfoQueue.SharedInstance.Text, MissionTickerQueue.SharedInstance.Missions);
        while (true)
        {
            if (!Asset.IsLoading)
            {
                // The reward of a mission that has ended can't be received any more.
                while (missions.TryPeek(out var next) && next is LimitedMission { IsEnd: true })
                    missions.Dequeue();
                _ticker?.Hide();
                if (missions.Count == 0 || texts.Count > 0)
                    _missionTicker?.Hide();
                if (!IsCovered && texts.Count > 0)
                {
                    _ticker?.Show(texts.Dequeue());
                    yield return Wait.Seconds(TickerDuration);
                }
                else if (!IsCovered && missions.Count > 0 && _missionTicker is { } ticker)
                {
                    yield return Wait.For(ticker.Show(missions.Dequeue()));
                    yield return Wait.Seconds(TickerDuration);
                }
            }
            yield return pause;
        }
    }
}
