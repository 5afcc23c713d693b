namespace Orvane.Server;

/// <summary>
/// Books a clear for the player who paid for the battle. Stars, unlocked chapters, diamonds and prizes follow from the records and the
/// stored progress; the client reports only its time and, in a challenge, its points.
/// </summary>
internal sealed class ClearRewards(Batch batch, ChapterForm form)
{
    /// <summary>63 points at most, × 1.2 for speed, × 3 for a rare boss, × 17 for six bonus cats at their highest grade.</summary>
    private const int MaxPointsPerBossLevel = 3856;

    private readonly Player _player = batch.Player;
    private readonly Records _records = batch.Options.Records;
    private readonly QuestTree _tree = new(batch.Options.Records, batch.Player);

    private StageForm Area => _tree.StagesAbove(form).First(stage => !stage.HasDifficulties);
    private StageForm World => _tree.StagesAbove(form).Last();

    public void Book(Chapter reported)
    {
        var chapter = _player.AddChapter(form.Id);
        chapter.RecordClear(reported.RecentTime, form.StarsFor(reported.RecentTime));
        foreach (var id in _tree.UnlockedBy(form))
            _player.AddChapter(id);
        if (chapter.CompleteCount == 1)
            RewardFirstClear();
        RewardStars(chapter);

        switch (_tree.QuestOf(form).Type)
        {
            case QuestType.Challenge:
                RewardPoints(reported.CurrentPoint);
                break;
            case QuestType.Running when _tree.IsComplete(Area):
                RewardRun(chapter);
                break;
        }
    }

    private void RewardFirstClear()
    {
        _player.AddPricedCoin(Nearest(_tree.TablesOf(form), table => table.FirstComplete));
        if (_tree.IsComplete(Area, like: form))
            _player.AddPricedCoin(Nearest(_tree.TablesOf(Area), table => table.StageComplete));
        if (_tree.IsComplete(World))
            RewardWorld();
    }

    /// <summary>Gives the world's ship, and the slates and the treasure power of the chapters that follow it.</summary>
    private void RewardWorld()
    {
        if (Nearest(_tree.TablesOf(form), table => table.Ship) is > 0 and var ship)
            _player.AddShip(ship);
        int[] following = [.. form.GainedChapters ?? [], .. _tree.StagesAbove(form).First().GainedChapters ?? []];
        foreach (var next in following.Select(_records.Get<ChapterForm>))
        {
            foreach (var piece in next.Reward?.SlatePieces ?? [])
                _player.AddSlate(_records.Get<SlatePieceForm>(piece).Slate);
            if (_tree.StagesAbove(next).Last().TreasurePower is > 0 and var power)
                _player.AddTreasurePower(power);
        }
    }

    private void RewardStars(Chapter chapter)
    {
        Func<ChapterReward, int>[] bonuses = [table => table.BronzeComplete, table => table.SilverComplete, table => table.GoldComplete];
        foreach (var bonus in bonuses.Take(chapter.PreviousStarCount..chapter.StarCount))
            _player.AddPricedCoin(Nearest(_tree.TablesOf(form), bonus));
    }

    /// <summary>All chapters of a challenge world share their points.</summary>
    private void RewardPoints(int reported)
    {
        var world = World;
        var chapters = _player.Chapters.FindAll(chapter =>
            _records.Find<ChapterForm>(chapter.ChapterId) is { } other && _tree.StagesAbove(other).Last().Id == world.Id);
        var before = chapters.Max(chapter => chapter.CurrentPoint);
        var points = Math.Max(before, reported);
        Refusal.Unless(points - before <= form.MaxBossLevel * MaxPointsPerBossLevel);
        foreach (var chapter in chapters)
            (chapter.PreviousPoint, chapter.CurrentPoint) = (before, points);

        foreach (var prize in (Area.PointPrizes ?? []).Where(prize => before < prize.Point && prize.Point <= points))
            Give(prize, $"討伐ポイント {prize.Point}pt");
        foreach (var prize in Area.RepeatPrizes ?? [])
        {
            for (var step = StepsAt(before, prize); step < StepsAt(points, prize); step++)
                Give(prize, $"討伐ポイント {prize.PerPoint}pt毎");
        }

        static int StepsAt(int points, Prize prize) => Math.Max(0, points - prize.BeginPoint) / prize.PerPoint;
    }

    /// <summary>A running area pays for the fewest stars among its chapters, and for the sum of their best times.</summary>
    private void RewardRun(Chapter played)
    {
        var area = Area;
        var others = _player.Chapters.FindAll(chapter => chapter != played && area.Chapters!.Contains(chapter.ChapterId));
        var stars = others.Append(played).Min(chapter => chapter.StarCount);
        foreach (var prize in (area.StarPrizes ?? []).Take(played.PreviousStarCount..stars))
            Give(prize, $"Lv.{area.RunningLevel} {(others.Count > 0 ? "全て" : "")}{new string('★', prize.StarCount)}以上");

        if (area.TimePrize is { } timePrize && IsInTime(played.BestTime) && !IsInTime(played.PreviousBestTime))
            Give(timePrize, $"Lv.{area.RunningLevel}\n 目標クリアタイム達成");

        bool IsInTime(float time) => time > 0 && others.Sum(chapter => Math.Max(0, chapter.BestTime)) + time <= timePrize.ClearTime;
    }

    private void Give(Prize prize, string goal) =>
        _player.AddPresent(prize.Type, prize.FormId, prize.Amount, $"{_tree.QuestOf(form).RewardReason} {goal}", batch.Now);

    /// <summary>The value in the first table that sets it, or 0.</summary>
    private static int Nearest(IEnumerable<ChapterReward> tables, Func<ChapterReward, int> value) =>
        tables.Select(value).FirstOrDefault(found => found > 0);
}
