using System.Numerics;

namespace Orvane.Gallery;

/// <summary>The easing curves, with time to the right and the value upwards. A dot beside each curve moves with that easing.</summary>
public sealed class Curves : Exhibit
{
    private const int Columns = 4;
    private const int Dots = 40;

    public override void Build(GameObject sheet)
    {
        var eases = Enum.GetValues<Ease>();
        for (var i = 0; i < eases.Length; i++)
        {
            var curve =
                new GameObject($"{eases[i]}", sheet) { LocalPosition = new(-300 + 155 * (i % Columns), 470 - 134 * (i / Columns), 0) };
            for (var dot = 0; dot <= Dots; dot++)
                Dot(curve, PointOf(eases[i], dot / (float)Dots), 3, new Color(0.54f, 0.4f, 0.27f));
            Dot(curve, Vector2.Zero, 2, Color.Black);
            Dot(curve, new(100, 60), 2, Color.Black);
            ExhibitLayout.Caption(curve, $"{eases[i]}", new(50, -24));

            var runner = Dot(curve, new(115, 0), 10, new Color(0.95f, 0.42f, 0.3f));
            Tween.Move(runner, new(115, 60, 0), 1.5, eases[i], loop: LoopType.PingPong);
        }
    }

    private static Vector2 PointOf(Ease ease, float t) => new(t * 100, ease.At(t) * 60);

    private static GameObject Dot(GameObject parent, Vector2 at, float size, Color color)
    {
        var dot = new GameObject("dot", parent) { LocalPosition = new(at, 0) };
        dot.Add<Picture>().Color = color;
        dot.Rectangle!.Size = new(size);
        return dot;
    }
}
