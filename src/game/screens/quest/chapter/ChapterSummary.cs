namespace Orvane.ChapterDetails;

/// <summary>A chapter's name, stars, cost, waves, best time and featured enemies.</summary>
public sealed class ChapterSummary : Component
{
    private readonly Text _nameText = null!;
    private readonly Picture _elementIcon = null!;
    private readonly Picture[] _stars = null!;

    // Missing in the template of an older server.
    private readonly Picture? _costIcon;
    private readonly Text? _costName;

    private readonly Text _apText = null!;
    private readonly GameObject _apBonusNicoNico = null!;
    private readonly GameObject _apBonusCampaign = null!;
    private readonly Text _waveText = null!;
    private readonly Text _bestTimeText = null!;
    private readonly GameObject _enemyRoot = null!;

    /// <summary>Empty icons follow the enemies up to <paramref name="iconCount"/>.</summary>
    public void Set(Chapter chapter, IEnumerable<Enemy> enemies, int iconCount)
    {
        QuestHelper.SetChapterTitle(_nameText, _elementIcon, chapter);
        QuestHelper.SetChapterStar(_stars, chapter);
        QuestHelper.SetAP(_apText, chapter, showDifference: true);
        if (_costName is not null)
            QuestHelper.SetEntryItem(_costName, _costIcon, chapter);
        QuestHelper.SetApBonus(_apBonusNicoNico, _apBonusCampaign, chapter);
        QuestHelper.SetWave(_waveText, chapter);
        QuestHelper.SetBestTime(_bestTimeText, chapter);
        _enemyRoot.DestroyChildren();
        foreach (var enemy in enemies)
            EnemyIcon.Create(enemy, _enemyRoot, EnemyDetailController.OpenOnPress);
        for (var i = _enemyRoot.Children.Count; i < iconCount; i++)
            EnemyIcon.Create(null, _enemyRoot);
    }
}
