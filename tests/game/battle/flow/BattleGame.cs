using Orvane.Battles;
using Orvane.Prototype.DeckSelectSingles;

namespace Orvane.Tests;

/// <summary>The real battle of a chapter, on its real screen, with a first player's cats.</summary>
internal sealed class BattleGame : IDisposable
{
    public BattleGame(int chapter = 1, int seed = 7)
    {
        Test = TestGame.Start(seed);
        Test.Step(2);
        GameData.Instance.SetVersion(GameData.Version.Prototype);
        Initializer.InitializeDataForNosync();
        DeckSelectSingle.QuickStart(new BattleParameter
        {
            questParameter = new NormalQuestParameter { Chapter = new Chapter(chapter) },
            battleMode = BattleMode.Single,
        });
        Test.RunUntil(() => Battle.HasInstance && Battle.Instance.IsPlay);
    }

    public TestGame Test { get; }
    public static Battle Battle => Battle.Instance;

    public void Run(double seconds) => Test.Run(seconds);

    /// <summary>Pictures for the eye: they show nothing to the test.</summary>
    public void Photograph(string file) => File.WriteAllBytes(file, Test.Game.Drawing.Photograph());

    public void Dispose() => Test.Dispose();
}
