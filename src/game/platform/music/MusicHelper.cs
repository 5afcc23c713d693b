/*
 * Maps game situations to track names and hands them to MusicManager, either to play or to add to
 * an asset request. Battle music is chosen from the quest's type, its world number and, for a
 * challenge, the tracks named in its form. PlayBattleBGM and the AddBattleToRequest overloads make
 * that choice separately but share FieldMusic, so a new case has to be added to both sides, or a
 * battle would play a track that was not requested with it.
 */
using Orvane.Chapters;

namespace Orvane;

/// <summary>Chooses the music for each situation and adds it to asset requests.</summary>
public static class MusicHelper
{
    private const string Main = "main";
    private const string LoginBonus = "login_bonus";
    private const string Gacha = "gacha";
    private const string PartyEvolution = "party_evolution";
    private const string PartyGain = "party_gain";
    private const string Gameover = "gameover";
    private const string StageClear = "stage_clear";
    private const string AreaClear = "area_clear";
    private const string WorldClear = "world_clear";
    private const string ChallengeBattle = "challenge_new";
    private const string RunningBattle = "running";
    private const string AnyBattle = "battle_common";
    private const string BossIntro = "boss_intro";
    private const string BossLoop = "boss_loop";
    private const string AdventIntro = "challengeboss_intro";
    private const string AdventLoop = "challengeboss_loop";

    /// <summary>
    /// Menu tracks come in pairs of Play and Add that share a constant. The gameover, clear, boss
    /// and advent tracks have no Add of their own because AddBattleToRequest covers them.
    /// </summary>
    public static void PlayMainBGM() => MusicManager.Play(Main, loop: true);
    public static void AddMainToRequest() => MusicManager.AddToRequest(Main);
    public static void PlayLoginBonusBGM() => MusicManager.Play(LoginBonus, loop: false);
    public static void AddLoginBonusToRequest() => MusicManager.AddToRequest(LoginBonus);
    public static void PlayGachaBGM() => MusicManager.Play(Gacha, loop: true);
    public static void AddGachaToRequest() => MusicManager.AddToRequest(Gacha);
    public static void PlayPartyEvolutionBGM() => MusicManager.Play(PartyEvolution, loop: false);
    public static void AddPartyEvolutionToRequest() => MusicManager.AddToRequest(PartyEvolution);
    public static void PlayPartyGainBGM() => MusicManager.Play(PartyGain, loop: false);
    public static void AddPartyGainToRequest() => MusicManager.AddToRequest(PartyGain);
    public static void PlayGameoverBGM() => MusicManager.Play(Gameover, loop: false);
    public static void PlayClearBGM(Chapter chapter) => MusicManager.Play(GetClearBGMName(chapter), loop: false);
    public static void PlayBossBGM() => MusicManager.Play(BossIntro, 2.6f, BossLoop, loop: true);
    public static void PlayAdventBGM() => MusicManager.Play(AdventIntro, 6.3f, AdventLoop, loop: true);

    /// <summary>
    /// Pads to three digits: world 7 gives "normal007", world 1234 gives "normal1234".
    /// </summary>
    public static string NormalQuestBGMName(int worldNo) => $"normal{worldNo:D3}";
    public static void PlayNormalQuestBGM(int worldNo) => MusicManager.Play(NormalQuestBGMName(worldNo), loop: true);
    public static string WorldEventBGMName(int worldNo) => $"event{worldNo:D3}";
    public static void PlayWorldEventBGM(int worldNo) => MusicManager.Play(WorldEventBGMName(worldNo), loop: true);

    /// <summary>A first clear that also completes the area or the world gets that area's or world's fanfare.</summary>
    public static string GetClearBGMName(Chapter chapter) =>
        !chapter.IsCompletePrevious() ? StageClear
        : chapter.ParentWorldIsCompleted() ? WorldClear
        : chapter.ParentAreaIsCompleted(chapter.Form) ? AreaClear
        : StageClear;

    /// <summary>Plays the battle music used until a boss appears.</summary>
    public static void PlayBattleBGM(QuestParameter? questParameter)
    {
        // Checked before the type, so a prototype plays the common track even for an advent or
        // challenge quest.
        if (questParameter is null || GameData.Instance.IsPrototype)
        {
            MusicManager.Play(AnyBattle, loop: true);
            return;
        }
        var type = TypeOf(questParameter);
        // Advent has to be caught here, as its music is two tracks and FieldMusic returns a single
        // name. A challenge whose form names no track falls through to "challenge_new".
        if (type == QuestType.Advent)
            PlayAdventBGM();
        else if (type == QuestType.Challenge && questParameter.Chapter?.Form is Challenge { BattleBGM: { Length: > 0 } own })
            MusicManager.PlayWithExp(own, loop: true);
        else
            MusicManager.Play(FieldMusic(type, WorldNoOf(questParameter)), loop: true);
    }

    /// <summary>Adds every track that a battle of the quest may play to the asset request.</summary>
    public static void AddBattleToRequest(QuestParameter questParameter)
    {
        // Adds the type's standard tracks first; a challenge with its own battle track therefore
        // requests "challenge_new" as well.
        AddBattleToRequest(TypeOf(questParameter), WorldNoOf(questParameter));
        if (GameData.Instance.IsPrototype)
            MusicManager.AddToRequest(AnyBattle);
        if (TypeOf(questParameter) != QuestType.Challenge || questParameter.Chapter?.Form is not Challenge form)
            return;
        // An empty name means that the form has no track of its own. Named ones go through the
        // WithExp variant, matching PlayWithExp in PlayBattleBGM.
        if (form.BattleBGM.Length > 0)
            MusicManager.AddToRequestWithExp(form.BattleBGM);
        if (form.BossBGM.Length > 0)
            MusicManager.AddToRequestWithExp(form.BossBGM);
    }

    /// <inheritdoc cref="AddBattleToRequest(QuestParameter)"/>
    public static void AddBattleToRequest(QuestType questType, int worldNo)
    {
        // Normal with world 3 yields seven names: "normal003", the two boss tracks, gameover and
        // the three fanfares. Advent yields eight. All three fanfares are included because
        // GetClearBGMName picks one by the chapter, which is not known here.
        string[] field = questType == QuestType.Advent ? [AdventIntro, AdventLoop] : [FieldMusic(questType, worldNo)];
        foreach (var name in (string[])[.. field, BossIntro, BossLoop, Gameover, StageClear, WorldClear, AreaClear])
            MusicManager.AddToRequest(name);
    }

    /// <summary>
    /// Advent would end in the default, so both callers handle it beforehand. Only Normal and
    /// WorldEvent use the world number.
    /// </summary>
    private static string FieldMusic(QuestType type, int worldNo) => type switch
    {
        QuestType.Normal => NormalQuestBGMName(worldNo),
        QuestType.WorldEvent => WorldEventBGMName(worldNo),
        QuestType.Challenge => ChallengeBattle,
        QuestType.Running => RunningBattle,
        _ => AnyBattle,
    };

    /// <summary>
    /// A missing quest counts as Others, which FieldMusic turns into the common battle track.
    /// </summary>
    private static QuestType TypeOf(QuestParameter questParameter) => questParameter.quest?.QuestType ?? QuestType.Others;
    private static int WorldNoOf(QuestParameter questParameter) => questParameter.world?.No ?? -1;
}
