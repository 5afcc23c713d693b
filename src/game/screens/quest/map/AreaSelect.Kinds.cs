/*
 * Gives the map its behaviour for each quest type. AreaSelect picks one QuestKind and hands it its
 * WillAppear, its Appear and the presses on chapter panels. The kinds work directly on the widgets
 * of the view through root and share its parameter, so a chapter or difficulty written there
 * reaches the chapter detail popup. WorldEventQuest extends NormalQuest and adjusts what it set
 * up, while KeyQuest can refuse to open a chapter.
 */
using Orvane.Stages;

namespace Orvane.AreaSelects;

// What differs between the quest types. The optional widgets are hidden in the template; each type shows its own.
public sealed partial class AreaSelect
{
    private abstract class QuestKind(AreaSelect view) : SubRootObject<AreaSelect>(view)
    {
        protected QuestParameter Param => root._param;

        public virtual void GoChapterDetail(Chapter chapter)
        {
            // Stored in the shared parameter because the popup receives only that, not the chapter
            // itself.
            Param.Chapter = chapter;
            PopupController.Create<ChapterDetailController>(Param);
        }
    }

    private class NormalQuest(AreaSelect view) : QuestKind(view)
    {
        /// <summary>The campaigns that apply to the quest, most important first.</summary>
        protected virtual TimeCampaignType[] Campaigns =>
            [TimeCampaignType.CoinReward, TimeCampaignType.TreasureReward, TimeCampaignType.SlateReward];

        public override void WillAppear()
        {
            // Without any reached area, LastOrDefault passes null here.
            QuestHelper.AddLastStageIfPresence(root.World.CalculateBelongingAreas().LastOrDefault());
            root._treasureBtn.ActiveSelf = true;
            root._killCountEventBtn.ActiveSelf = KillCountEvent.Current is { isEnable: true };
            SetDifficultySelecter();
            SetTimeBonus();
        }

        public override void Appear()
        {
            // A review comes first and also cancels a pending jump to a chapter. The flags are
            // cleared before a popup opens, because the parameter lives on and would trigger the
            // same popup when the map next appears.
            if (Param.isReview)
            {
                Param.isReview = Param.isSkipChapterSelect = false;
                PopupController.Create<ReviewPopupController>();
            }
            else if (Param is { isSkipChapterSelect: true, Chapter: { } chapter })
            {
                Param.isSkipChapterSelect = false;
                GoChapterDetail(chapter);
            }
        }

        /// <summary>
        /// Saves the difficulty chosen on the map before the popup gets the parameter, which
        /// otherwise still holds the one the map was opened with.
        /// </summary>
        public override void GoChapterDetail(Chapter chapter)
        {
            ((NormalQuestParameter)Param).Difficulty = root._difficultySelecter.Difficulty;
            base.GoChapterDetail(chapter);
        }

        private void SetDifficultySelecter()
        {
            // Adds up the stars of the player's chapters by difficulty. A difficulty without
            // chapters gets no entry, which the selecter shows as 0.
            var gained = root.World.CalculateBelongingChapters().AggregateBy(
                chapter => chapter.Form!.Difficulty, 0, (stars, chapter) => stars + chapter.StarCount);
            // Counts the stages of all areas in the world, reached or not, and serves every
            // difficulty: areas with 3 and 4 stages give 7 times StarCount.
            var total = Consts.StarCount * root.World.Areas.Sum(area => area.Stages.Length);
            root._difficultySelecter.InitializeDifficulty(((NormalQuestParameter)Param).Difficulty, gained.ToDictionary(), total);
        }

        /// <summary>
        /// Takes the first campaign found in the order of Campaigns, or null if none is found.
        /// </summary>
        private void SetTimeBonus() =>
            root._timeBonus.Initialize(Campaigns.Select(TimeCampaignHelper.Find).FirstOrDefault(campaign => campaign is not null));
    }

    private sealed class WorldEventQuest(AreaSelect view) : NormalQuest(view)
    {
        protected override TimeCampaignType[] Campaigns => [TimeCampaignType.CoinReward, TimeCampaignType.SlateReward];

        public override void WillAppear()
        {
            // The base turns the treasure button on, so it must run before the next line hides it.
            base.WillAppear();
            root._treasureBtn.ActiveSelf = false;
            var stories = root.World.FindStories();
            root._storyBtn.Set(stories, () => OnPressStoryBtn(stories));
        }

        private void OnPressStoryBtn(List<StoryForm> stories) =>
            Frameworks.Controller.Create<StorySelectController>(
                new StorySelectParameter(stories, StorySelectParameter.BackPage.AreaSelect, Param));
    }

    private sealed class KeyQuest(AreaSelect view) : QuestKind(view)
    {
        public override void WillAppear()
        {
            var isGear = Param.area is KeyArea { stageType: KeyStageType.Gear };
            root._availableCustomizeItemListBtn.ActiveSelf = isGear;
            SetSpecialQuestItemCountText(isGear ? SpecialQuestItem.Type.ShipPowerUpItemBronze : SpecialQuestItem.Type.NormalCoinBronze);
        }

        private void SetSpecialQuestItemCountText(SpecialQuestItem.Type bronze)
        {
            root._specialQuestItems.ActiveSelf = true;
            // Grades are consecutive enum values starting at bronze: grade 0 is bronze itself and
            // grade 2 is bronze + 2. The count texts must have an entry for each icon.
            for (var grade = 0; grade < root._specialQuestItemIcons.Length; grade++)
            {
                root._specialQuestItemIcons[grade].Sprite = Extend.Load(bronze + grade)!.icon.Asset;
                UIHelper.SetNumber(root._specialQuestItemCountTexts[grade], GameData.Instance.specialQuestItems.GetCount(bronze + grade));
            }
        }

        public override void GoChapterDetail(Chapter chapter)
        {
            var form = chapter.Form!;
            // Owning exactly the required count is enough. This only compares and takes no items;
            // with too few, a dialog names the missing item and no popup opens.
            if (GameData.Instance.GetItemCount(form.ConsumableItemType, form.ConsumableItemId) >= form.ConsumableItemCount)
            {
                base.GoChapterDetail(chapter);
                return;
            }
            var item = Extend.Load(form.ConsumableItemType, form.ConsumableItemId)!;
            DialogHelper.CreateDialog("エラー", $"{item.displayName}が不足しているためプレイできません");
        }
    }

    private sealed class WeeklyQuest(AreaSelect view) : QuestKind(view)
    {
        public override void WillAppear() => root._availableItemListBtn.ActiveSelf = true;
    }
}
