using System.Numerics;

namespace Orvane.Gallery;

/// <summary>World-space pictures and texts: tint, threshold and draw order.</summary>
public sealed class WorldPictures : Exhibit
{
    public override void Build(GameObject sheet)
    {
        var field = WorldSpace.Create();
        for (var i = 0; i < 4; i++)
        {
            Show(field, new(-3 + i * 2, 6)).Monochro = i * 0.25f;
            Show(field, new(-3 + i * 2, 4)).Threshold = 0.25f + i * 0.25f;
            Show(field, new(-3 + i * 2, 2)).Color = new[] { Color.White, new(1, 0.5f, 0.5f), new(0.5f, 0.5f, 1), new(1, 1, 1, 0.4f) }[i];
            // The lower picture is in front, as with units.
            Show(field, new(-2.4f + i * 1.5f, i % 2 == 0 ? 0 : -0.5f)).Object.LocalPosition += new Vector3(0, 0, i % 2 == 0 ? 0 : -0.5f);
        }
        Write(field, "まえ", new(-2, -2.5f), order: 1);
        Write(field, "うしろ", new(2, -2.5f), order: -1);
        Show(field, new(-2, -2.5f));
        Show(field, new(2, -2.5f));
        Sparks(field, new(0, -5.5f));
    }

    public override bool BecomesIdle => false;

    public override IEnumerable<IEnumerable<string?>> Script(InputDriver hand) => [WaitAndCapture(0.4, "")];

    private static WorldPicture Show(GameObject field, Vector2 at) =>
        WorldSpace.Show(new GameObject("picture", field) { LocalPosition = new(at, 0) }, "icons/chest_gold", 1.6f);

    private static void Write(GameObject field, string words, Vector2 at, int order)
    {
        var text = new GameObject("words", field) { LocalPosition = new(at, 0), LocalScale = new(1 / 71f) }.Add<Text>();
        text.Font = Game.Current.Library.Load<Font>("ExtraBold");
        text.Content = words;
        text.TextSize = 44;
        text.Outline = new Color(0.29f, 0.16f, 0.1f);
        text.SortingOrder = order;
    }

    private static void Sparks(GameObject field, Vector2 at)
    {
        var sparks = new GameObject("sparks", field) { LocalPosition = new(at, 0), ActiveSelf = false }.Add<ParticleSystem>();
        sparks.Sprites = [.. new[] { "icons/star_1", "icons/heart" }.Select(Game.Current.Library.Load<Sprite>)];
        sparks.Burst = 24;
        sparks.Speed = new(2, 9);
        sparks.Drag = 3;
        sparks.Life = new(0.6f, 1.1f);
        sparks.Size = new(1, 0.2f);
        sparks.Spin = new(-300, 300);
        sparks.Loops = true;
        sparks.Object.ActiveSelf = true;
    }
}
