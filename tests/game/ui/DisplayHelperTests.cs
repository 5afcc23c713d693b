/*
 * Checks the helpers that turn units, ships, quests and slates into labels, pictures and
 * animations. Most tests pass a component to a helper and read back its content, sprite or enabled
 * state. An empty test game provides the content library and the clock, and some tests add records
 * of their own with ids from 900 up before they create the objects that refer to them. xUnit
 * builds a new instance of the class for every case, so the game and the text label are fresh each
 * time.
 */
namespace Orvane.Tests;

public sealed class DisplayHelperTests : IDisposable
{
    /// <summary>
    /// Initialised before the label below, because fields run in the order of the text and the
    /// label's GameObject belongs to a running game.
    /// </summary>
    private readonly TestGame _test = TestGame.Empty();
    private readonly Text _text = new GameObject("text").Add<Text>();

    /// <summary>
    /// With two digits, 1.231 becomes 123.1, goes up to 124 and ends as 1.24; the negative value
    /// mirrors this. 1.2 must stay as it is, although a float can't hold it exactly.
    /// </summary>
    [Theory]
    [InlineData(1.231f, 2, 1.24f)]
    [InlineData(-1.231f, 2, -1.24f)]
    [InlineData(1.2f, 2, 1.2f)]
    [InlineData(0, 1, 0)]
    public void Statistics_are_rounded_away_from_zero(float value, int digits, float expected) =>
        Assert.Equal(expected, PartyHelper.CeilFloat(value, digits));

    /// <summary>
    /// 0.0333 is 3.33 percent and is cut to 3.3; a whole number such as 20 is shown without a
    /// decimal.
    /// </summary>
    [Theory]
    [InlineData(0.2f, "20")]
    [InlineData(0.125f, "12.5")]
    [InlineData(0.0333f, "3.3")]
    public void A_bonus_rate_is_a_percentage_with_one_decimal(float rate, string expected) =>
        Assert.Equal(expected, PartyHelper.GetBonusValue(rate));

    [Fact]
    public void A_unit_at_its_maximum_level_has_a_full_bar_and_no_next_level()
    {
        var (party, bar) = (new Party(7, 30), new GameObject("bar").Add<Picture>());
        PartyHelper.SetExperienceText(_text, party);
        PartyHelper.SetExperienceBar(bar, party);
        Assert.Equal(("次のLvまで-", 1, "kit/bar_fill_yellow"), (_text.Content, bar.Fill, bar.Sprite!.Name));

        // The same bar is used again, so the full state of the level 30 unit must not remain on
        // it.
        PartyHelper.SetExperienceBar(bar, new Party(7, 29));
        Assert.False(bar.IsEnabled);
    }

    [Fact]
    public void Sorting_by_rarity_shows_the_stars_in_place_of_the_label()
    {
        var stars = new GameObject("stars").Add<Picture>();
        PartyHelper.SetLabel(SortType.Rarity, _text, new Party(7), stars);
        Assert.Equal((false, true, "icons/stars_3"), (_text.IsEnabled, stars.IsEnabled, stars.Sprite!.Name));
        // The second call has to undo the first: stars off, label on again. Sorting by date has no
        // label of its own here and shows the level.
        PartyHelper.SetLabel(SortType.Date, _text, new Party(7, 12), stars);
        Assert.Equal((true, false, "Lv.12"), (_text.IsEnabled, stars.IsEnabled, _text.Content));
    }

    [Fact]
    public void Every_sprite_table_covers_every_unit()
    {
        var image = new GameObject("image").Add<Picture>();
        Action<Picture, Party>[] setters =
        [
            PartyHelper.SetLimitOverCount, PartyHelper.SetGenderType, PartyHelper.SetElementTypeIcon, PartyHelper.SetUnitTypeIcon,
            PartyHelper.SetUnitTypeBalloon, PartyHelper.SetStrikeType, PartyHelper.SetLifeGrade, PartyHelper.SetIcon,
        ];
        foreach (var form in Asset.LoadAll<PartyForm>())
        {
            // Raised to the highest count so that SetLimitOverCount has a mark to show for each
            // unit.
            var party = new Party(form.id) { gradeUpCount = form.BaseSpecForm!.MaxGradeUpCount };
            foreach (var set in setters)
            {
                // Cleared before each setter; otherwise one that finds no sprite would pass with
                // the picture left by the one before.
                image.Sprite = null;
                set(image, party);
                Assert.NotNull(image.Sprite);
            }
        }
    }

    [Fact]
    public void A_surplus_rare_unit_is_described_by_the_item_that_replaces_it() =>
        Assert.Equal("トラキチはもう限界です。かわりに銀の毛糸玉 2個をもらいました。", PartyHelper.GetGradeUpOver(new Party(7), 2));

    [Fact]
    public void A_second_character_replaces_the_first_and_its_badge_and_plays()
    {
        // The pool has to exist before the first character is created, since replaced characters
        // go back to it.
        new GameObject("pool").Add<GameObjectPool>();
        var root = new GameObject("root");
        PartyHelper.CreateFlipbook(root, new Party(1), showRarity: true);
        var animation = PartyHelper.CreateFlipbook(root, new Party(7), showRarity: true)!;
        Assert.Equal("unit_007", Assert.Single(root.AllInChildren<SpritePlayer>()).Skin!.Name);
        Assert.True(animation.IsPlay("appear"));
        _test.Run(2);
        Assert.True(animation.IsPlay("idle"));
        // One character and one badge. Without the replacement, the two calls would leave four
        // children.
        Assert.Equal(2, root.Children.Count);
        Assert.Equal("icons/stars_3", root.InChildren<RarityBadge>()!.Object.Get<Picture>()!.Sprite!.Name);
    }

    [Fact]
    public void The_slate_animations_play_once_and_show_the_found_piece()
    {
        new GameObject("pool").Add<GameObjectPool>();
        // Both callbacks raise the same counter. Twelve seconds outlast the two animations, so a
        // total of 2 means that each ended once and did not repeat.
        var (piece, ended) = (Asset.LoadAll<SlatePieceForm>().First(), 0);
        var player = SlateHelper.CreateGetFlipbook(new GameObject("get"), piece, _ => ended++);
        SlateHelper.CreateCompleteFlipbook(new GameObject("complete"), _ => ended++);
        Assert.Same(piece.Icon, player.Part("piece")!.Sprite);
        _test.Run(12);
        Assert.Equal(2, ended);
    }

    [Fact]
    public void The_last_equipment_level_is_called_MAX()
    {
        // Level 10 is the last one. At level 9 the next level already reads MAX but stays white;
        // only a current level at the maximum gets MaxLevelColor.
        var ship = new Ship(1);
        ship.SetLevel(ShipEquipmentType.Life, 9);
        ShipHelper.SetCurrentEquipmentLevel(_text, ship, ShipEquipmentType.Life);
        Assert.Equal(("Lv.9", Color.White), (_text.Content, _text.Color));
        ShipHelper.SetNextEquipmentLevel(_text, ship, ShipEquipmentType.Life);
        Assert.Equal(("Lv.MAX", Color.White), (_text.Content, _text.Color));
        ship.Levelup(ShipEquipmentType.Life);
        ShipHelper.SetCurrentEquipmentLevel(_text, ship, ShipEquipmentType.Life);
        Assert.Equal(("Lv.MAX", ShipHelper.MaxLevelColor), (_text.Content, _text.Color));
    }

    /// <summary>
    /// Half of 5 is 2.5 and is rounded up to 3. The label shows the old and the new cost, the
    /// balloon only the new one.
    /// </summary>
    [Theory]
    [InlineData(false, "5", "5")]
    [InlineData(true, "5 <color=red>→ 3</color>", "<color=red>3</color>")]
    public void A_campaign_shows_the_discounted_AP_in_red(bool isCampaign, string withDifference, string inBalloon)
    {
        // A record with a fixed cost of 5 keeps the test independent of the game's own chapters.
        _test.Game.Library.Add(TestContent.Of(("records/ChapterForm.9001.json", """{ "id": 9001, "kind": "Key", "ap": 5 }""")));
        GameData.Instance.timeCampaigns = isCampaign ? [UnitTests.Campaign(TimeCampaignType.ApHalf)] : [];
        var (plain, streaming, campaign) = (new GameObject("plain"), new GameObject("streaming"), new GameObject("campaign"));
        QuestHelper.SetAP(_text, new Chapter(9001), showDifference: true);
        Assert.Equal(withDifference, _text.Content);
        QuestHelper.SetApBalloon(_text, new Chapter(9001), plain, streaming, campaign);
        Assert.Equal(inBalloon, _text.Content);
        // The three objects are alternatives: exactly one of them may be active.
        Assert.Equal((!isCampaign, false, isCampaign), (plain.ActiveSelf, streaming.ActiveSelf, campaign.ActiveSelf));
    }

    [Fact]
    public void Only_chapters_of_numbered_stages_get_the_stage_number()
    {
        // Chapter 9002 belongs to a NormalStage and has the serial number 12, which gives
        // "ステージ12"; the Key chapter has neither and shows its name alone.
        _test.Game.Library.Add(TestContent.Of(
            ("records/StageForm.900.json", """{ "id": 900, "kind": "NormalStage", "_quest": 1 }"""),
            ("records/ChapterForm.9001.json", """{ "id": 9001, "kind": "Key", "displayName": "穴" }"""),
            ("records/ChapterForm.9002.json", """
                { "id": 9002, "kind": "Normal", "displayName": "丘", "_serialNumber": 12, "_parentStage": 900 }
                """)));
        Assert.Equal("「穴」", QuestHelper.StageChapterName(new Chapter(9001)));
        Assert.Equal("ステージ12「丘」", QuestHelper.StageChapterName(new Chapter(9002)));
    }

    [Theory]
    [InlineData(7, true)]
    [InlineData(1, false)]
    public void Only_a_bonus_unit_of_the_open_challenge_gets_the_bonus_badge(int id, bool isBonus)
    {
        // The bonus is found through a chain: challenge quest 900 leads to stage 900, that to area
        // 901, whose list of bonus units holds only 7.
        _test.Game.Library.Add(TestContent.Of(
            ("records/QuestForm.900.json", """{ "id": 900, "_questType": "Challenge", "_stages": [900] }"""),
            ("records/StageForm.900.json", """{ "id": 900, "kind": "World", "_stages": [901] }"""),
            ("records/StageForm.901.json", """{ "id": 901, "kind": "ChallengeArea", "_bonusParties": [7] }""")));
        var badge = new GameObject("badge");
        PartyHelper.SetUnitBonus(badge, _text, new Party(id), isFriend: false);
        Assert.Equal((isBonus, isBonus), (badge.ActiveSelf, _text.Content.StartsWith('+')));
    }

    public void Dispose() => _test.Dispose();
}
