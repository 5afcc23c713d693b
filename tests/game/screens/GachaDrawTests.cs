using System.IO.Compression;
using System.Numerics;
using System.Text;
using Orvane.GachaAnimations;
using Orvane.GachaResults;

namespace Orvane.Tests;

public sealed class GachaDrawTests
{
    private const int FiveStarCat = 30;
    private static readonly Vector2 Corner = new(10, 900);

    /// <summary>Taps come at a fixed interval, in frames of the game. The capsule's motion takes 200, and its label is at 180.</summary>
    [Theory]
    [InlineData(2, "")]
    [InlineData(30, "Gacha03")]
    [InlineData(82, "Gacha03 Gacha04 Gacha15")]
    [InlineData(100, "Gacha03 Gacha04 Gacha15")]
    [InlineData(165, "Gacha03 Gacha04 Gacha15 Gacha06")]
    [InlineData(190, "Gacha03 Gacha04 Gacha15 Gacha06")]
    [InlineData(400, "Gacha03 Gacha04 Gacha15 Gacha06")]
    public void A_skip_repeats_no_sound_and_brings_the_cat_and_its_card_once(int interval, string soundsBeforeSkip)
    {
        using var test = StartAt.Home();
        GachaAnimationSceneController.Create<GachaAnimationSceneController>(
            new GachaResultParameter(new Gacha(20), [new GachaResultParty { Party = new Party(FiveStarCat), Count = 1 }]));
        Pull(test);
        test.RunUntil(() => test.Hand.Exists("Capsule"));
        TakeSounds();

        var stage = RootObject.GetInstance<GachaAnimationScene>()!.Object;
        var (sounds, cats, cards, hadCard) = (new List<AudioClip>(), new HashSet<SpritePlayer>(), 0, false);
        for (var frame = 1; stage.IsAlive(); frame++)
        {
            Assert.True(frame < 2000, "The animation did not end.");
            sounds.AddRange(TakeSounds());
            cats.UnionWith(stage.AllInChildren<SpritePlayer>().Where(player => player.Object.InParents<GachaAnimationEffect>() is null));
            var hasCard = stage.InChildren<GachaUnitStatus>() is not null;
            (cards, hadCard) = (cards + (hasCard && !hadCard ? 1 : 0), hasCard);
            if (frame % interval == 0)
            {
                test.Game.Input.Down(0, Corner);
                test.Game.Input.Up(0, Corner);
            }
            test.Step();
        }

        // Gacha05 belongs to the grade-up that follows the capsule.
        var expected = $"{soundsBeforeSkip} Gacha05".Split(' ', StringSplitOptions.RemoveEmptyEntries);
        Assert.Equal(expected.Select(name => SoundFXHelper.Play(name)!.Clip), sounds);
        Assert.Equal((1, 1), (cats.Count, cards));
        test.RunUntil(() => RootObject.GetInstance<GachaResult>() is not null);
    }

    [Theory]
    [InlineData("party_ids")]
    [InlineData("gacha")]
    public void An_unusable_response_grants_nothing_and_the_next_start_shows_the_draw(string missingKey)
    {
        using var test = OpenGacha();
        var transport = test.Game.Web.Transport;
        test.Game.Web.Transport = new KeyRemover(transport, missingKey);
        Draw(test);
        test.RunUntil(() => test.Shows("受け取れませんでした") && !LoadingPopupController.Exists && test.Game.Events.IsOn);
        Assert.Equal((350, 3), (GameData.Instance.Player.PricedCoin, GameData.Instance.Parties.Count));

        test.Tap("OkCloseBtn");
        test.Run(1);
        test.Tap("Priced/Panel0/ConfirmMultiButton");
        test.RunUntil(() => test.Hand.Exists("YesBtn"));

        test.Restart();
        test.RunUntil(() => test.Shows("ガチャ結果再表示"));
        Assert.Equal((330, 11), (GameData.Instance.Player.PricedCoin, GachaResultData.Instance.PartyList.Length));
    }

    [Fact]
    public void A_refused_draw_changes_nothing_and_is_not_offered_at_the_next_start()
    {
        using var test = OpenGacha();
        var player = test.Server.Players[0];
        player.User.PricedCoin = 19;
        test.Server.Change(player);
        Draw(test);
        test.RunUntil(() => test.Shows("キャンセル") && test.Game.Events.IsOn);
        test.Tap("OkCloseBtn");
        test.Run(1);
        Assert.False(LoadingPopupController.Exists);
        Assert.Equal((19, 3), (test.Server.Players[0].User.PricedCoin, test.Server.Players[0].Parties.Count));
        Assert.Equal(3, GameData.Instance.Parties.Count);
        test.Tap("Priced/Panel0/ConfirmMultiButton");
        test.RunUntil(() => test.Hand.Exists("YesBtn"));

        test.Restart();
        test.WaitForTitle();
        test.RunUntil(() => !GachaResultData.Instance.Exists());
        Assert.False(test.Shows("ガチャ結果再表示"));
    }

    private static TestGame OpenGacha()
    {
        var test = StartAt.Home();
        test.Tap("GachaTab");
        test.RunUntil(() => test.Hand.Exists("Priced/Panel0"));
        test.Run(1);
        return test;
    }

    /// <summary>Draws the welcome gacha: eleven cats for 20 diamonds.</summary>
    private static void Draw(TestGame test)
    {
        test.Tap("Priced/Panel0/ConfirmMultiButton");
        test.Run(1);
        test.Tap("YesBtn");
    }

    private static void Pull(TestGame test)
    {
        test.RunUntil(() => test.Hand.Exists("PullBall") && test.Game.Events.IsOn);
        test.Drag(new Vector2(320, 240), new Vector2(320, 130));
    }

    /// <summary>Returns the effects that have started since the last call, and stops them.</summary>
    private static AudioClip[] TakeSounds()
    {
        var playing = SoundFXManager.Instance.Object.AllInChildren<AudioSource>().Where(source => source.IsPlaying).ToList();
        playing.ForEach(source => source.Stop());
        return [.. playing.Select(source => source.Clip!)];
    }

    /// <summary>Hides a key of the responses by changing its case, which keeps the lengths in the envelope valid.</summary>
    private sealed class KeyRemover(IHttpTransport server, string key) : IHttpTransport
    {
        public bool IsConnected => true;

        public WebReply Send(WebRequest request, CancellationToken aborted)
        {
            var reply = server.Send(request, aborted);
            if (request.Body is null)
                return reply;
            using var inflated = new DeflateStream(new MemoryStream(CipherUtil.DecryptAES256CBC(reply.Body)), CompressionMode.Decompress);
            using var reader = new StreamReader(inflated, Encoding.Latin1);
            var text = reader.ReadToEnd().Replace($"\"{key}\"", $"\"{key.ToUpperInvariant()}\"", StringComparison.Ordinal);
            using var body = new MemoryStream();
            using (var deflater = new DeflateStream(body, CompressionMode.Compress))
                deflater.Write(Encoding.Latin1.GetBytes(text));
            return reply with { Body = CipherUtil.EncryptAES256CBC(body.ToArray()) };
        }
    }
}
