using System.Numerics;
using Orvane.Battles;
using Orvane.Desktop;
using Orvane.Prototype.DeckSelectSingles;

namespace Orvane.Testing;

/// <summary>A test game that is in a chapter's battle, on the real battle screen.</summary>
public sealed class BattleGame : IDisposable
{
    /// <param name="level">The level of all the player's cats, or 0 to leave them unchanged.</param>
    /// <param name="player">A player from tests/players, or null for an offline player with a few cats.</param>
    /// <param name="prepare">Changes the player's data before the battle starts.</param>
    public BattleGame(int chapter = 1, int seed = 7, int level = 0, string? player = null, Action<GameData>? prepare = null)
    {
        Test = TestGame.Start(seed, player: player);
        Test.Step(2);
        GameData.Instance.SetVersion(GameData.Version.Prototype);
        if (player is null)
            Initializer.InitializeDataForNosync();
        prepare?.Invoke(GameData.Instance);
        foreach (var party in GameData.Instance.Parties.Belongings.Where(_ => level > 0))
            party.SetLevel(level, resetExperience: true);
        DeckSelectSingle.QuickStart(new BattleParameter
        {
            questParameter = new NormalQuestParameter { Chapter = new Chapter(chapter) },
            battleMode = BattleMode.Single,
        });
        Test.RunUntil(() => Battle.HasInstance && Battle.Instance.IsPlay);
    }

    /// <summary>Wraps a game whose battle is already open.</summary>
    public BattleGame(TestGame test) => Test = test;

    public TestGame Test { get; }
    public static Battle Battle => Battle.Instance;

    /// <summary>Fills the current deck with new cats of these kinds.</summary>
    public static void SetDeck(GameData data, params int[] ids)
    {
        for (var slot = 0; slot < Consts.DeckPartyCount; slot++)
            data.Parties.Deck.Current[slot] = slot < ids.Length ? data.Parties.Add(Asset.Load<PartyForm>(ids[slot])!) : null;
    }

    public void Run(double seconds) => Test.Run(seconds);

    /// <summary>Drags so that the selected cat is launched in this direction.</summary>
    public void Launch(Vector2 direction, float strength = 1) => Test.Act(BattleBot.Launch(Test.Game, direction, strength));

    /// <summary>Lets a <see cref="BattleBot"/> play without skills or bomb.</summary>
    public bool? Play(Random player, double rest = 4, float error = 0.3f, double seconds = 400) =>
        Play(new BattleBot(rest, error, UsesPowers: false), player, seconds);

    /// <returns>Whether the battle was won, or null if it did not end within the given seconds.</returns>
    public bool? Play(BattleBot bot, Random random, double seconds = 400)
    {
        var battle = Battle;
        var end = Test.Game.Time.Real + seconds;
        Test.Act(bot.Play(Test.Game, random).TakeWhile(_ => Test.Game.Time.Real <= end));
        return battle.IsGameOver ? battle.IsSuccess : null;
    }

    /// <summary>Leaves a finished battle, declining to continue after a defeat.</summary>
    public void Leave()
    {
        if (!Battle.IsSuccess)
        {
            Test.RunUntil(() => Test.Hand.Exists("QuitBtn") && Test.Game.Events.IsOn);
            Test.Run(0.5);
            Test.Tap("QuitBtn");
        }
        Test.RunUntil(() => !Battle.HasInstance, frames: 1200);
        Test.Run(1);
    }

    public void Dispose() => Test.Dispose();
}
