using Orvane.Belongings;

namespace Orvane.Gachas;

/// <summary>The view of the gacha screen: one panel for each set on offer, on a tab for each kind of payment.</summary>
public sealed class Gacha : RootObject
{
    private const int PricedTab = 0;
    private const int PointTab = 1;
    private const int TicketTab = 2;

    public readonly BoxCollider tutorialTapArea = null!;

    private readonly GameObject _duvereCoinBadge = null!;
    private readonly Text _duvereCoinBadgeText = null!;
    private readonly GameObject _ticketBadge = null!;
    private readonly Text _ticketBadgeText = null!;
    private readonly GameObject _pricedCoinPanels = null!;
    private readonly GameObject _duvereCoinPanels = null!;
    private readonly GameObject _ticketPanels = null!;
    private readonly Tab _tabs = null!;
    private GachaParameter? _asked;

    /// <summary>Leads back to the page that is open now; null if it has no gacha.</summary>
    public GachaParameter? OpenPage
    {
        get
        {
            var sets = FindSets(_tabs.tabContentsPairs.FindIndex(pair => pair.contentBody.ActiveSelf));
            return sets.ElementAtOrDefault(Object.InChildren<ScrollPage>()?.Page ?? 0) is { } set
                ? new GachaParameter { type = set.gachaType, gachaId = (set.Single ?? set.Multi)?.Id ?? 0 }
                : null;
        }
    }

    private static GameData Data => GameData.Instance;

    public override void WillAppear(ControllerParameter? parameter, Completion completion)
    {
        _asked = parameter as GachaParameter;
        if (_asked is not null)
            SetTab(_asked.type);
        _tabs.OnChanged = _ =>
        {
            SoundFXHelper.Play("Tap");
            MeasurePages();
        };
        SetBadge();
        base.WillAppear(parameter, completion);
    }

    public override void Appear()
    {
        MusicHelper.PlayMainBGM();
        Reload();
        base.Appear();
    }

    /// <summary>Fetches the current offers and shows them. If the player cancels, the known ones are shown.</summary>
    public void Reload() =>
        Net.Instance.AddRequest(new FindRequest(), reply => Data.Gachas.Set(reply.Gachas), OnCancelled)
            .AddRequest(new MedalExchangeGifts.FindRequest(), reply => Data.MedalGifts.Set(reply))
            .Next(CreatePanels)
            .Request(Net.RequestingLevel.Must, LoadingType.Loading);

    private static int TabOf(GachaType type) => type switch
    {
        GachaType.DuvereCoin => PointTab,
        GachaType.HighRareLimited or GachaType.SuperRareLimited or GachaType.UltraRareLimited => TicketTab,
        _ => PricedTab,
    };

    private void SetTab(GachaType type) => _tabs.SetActive(TabOf(type));

    private void SetBadge()
    {
        UIHelper.SetBadge(_duvereCoinBadge, _duvereCoinBadgeText, Data.Player.DuvereCoin / Math.Max(1, Data.Gachas.PointGachaMinCost));
        UIHelper.SetBadge(_ticketBadge, _ticketBadgeText, Data.getHasGachaTickets().Values.Sum());
    }

    /// <summary>The synchronisation that follows replaces the offers, so they are shown again after it.</summary>
    private void OnCancelled()
    {
        CreatePanels();
        Net.Instance.Next(CreatePanels);
    }

    private void CreatePanels()
    {
        if (!this.IsAlive())
            return;
        Array.ForEach([_pricedCoinPanels, _duvereCoinPanels, _ticketPanels], parent => parent.DestroyChildren());
        foreach (var set in Data.Gachas.GachaSets)
        {
            switch (TabOf(set.gachaType))
            {
                case PricedTab:
                    CreatePanel<NormalGachaPanel>(_pricedCoinPanels, "NormalGachaPenalPrefab").Set(set.Single, set.Multi);
                    break;
                case PointTab:
                    CreatePanel<DuvereGachaPanel>(_duvereCoinPanels, "DuvereGachaPenalPrefab").Set(set.Single, set.Multi);
                    break;
                case TicketTab when set.Single is { } gacha:
                    CreatePanel<TicketGachaPanel>(_ticketPanels, "TicketGachaPanelPrefab").Set(gacha);
                    break;
            }
        }
        MeasurePages();
        if (_asked is not null)
            Object.InChildren<ScrollPage>()?.MovePage(FindPage(_asked), immediately: true);
    }

    /// <summary>The page of the asked gacha or else of the asked type, within their tab.</summary>
    private static int FindPage(GachaParameter asked)
    {
        var sets = FindSets(TabOf(asked.type));
        var page = sets.FindIndex(set => asked.gachaId > 0 && (set.Single?.Id == asked.gachaId || set.Multi?.Id == asked.gachaId));
        return Math.Max(0, page >= 0 ? page : sets.FindIndex(set => set.gachaType == asked.type));
    }

    private static List<GachaBelongings.GachaSet> FindSets(int tab) =>
        [.. Data.Gachas.GachaSets.Where(set => TabOf(set.gachaType) == tab)];

    private T CreatePanel<T>(GameObject parent, string template)
        where T : GachaPanel
    {
        var panel = GetAsset<Template>(template)!.Instantiate(parent).Get<T>()!;
        panel.Object.Name = $"Panel{panel.Object.Index}";
        return panel;
    }

    /// <summary>Only the pages of the visible tab have a layout to measure.</summary>
    private void MeasurePages() => Object.InChildren<ScrollPage>()?.Resize();
}
