using System.Numerics;

namespace Orvane.Gallery;

/// <summary>
/// Three launches: one bounces off the walls, one flies through three triggers, one is deflected by a heavy body. A dot every
/// 0.05 seconds traces each path.
/// </summary>
public sealed class Flights : Exhibit
{
    public override void Build(GameObject sheet)
    {
        var field = WorldSpace.Create();
        Wall(field, new(-4.2f, 0), new(0.4f, 16));
        Wall(field, new(4.2f, 0), new(0.4f, 16));
        Wall(field, new(0, 7.7f), new(9, 0.6f));
        Wall(field, new(0, -7.7f), new(9, 0.6f));

        for (var i = 0; i < 3; i++)
            Ball(field, new(2.9f, -1 + i * 2.5f), "icons/element_fire", isTrigger: true);
        var heavy = Ball(field, new(-1.5f, 5), "icons/shield");
        heavy.Mass = 1_000_000;

        Launch(field, new(0, -6), new(11, 13), length: 45, "icons/element_water");
        Launch(field, new(2.9f, -6), new(0, 14), length: 12, "icons/element_light");
        Launch(field, new(-2.6f, -6), new(1.2f, 14), length: 18, "icons/element_plant");
    }

    // The solver allocates a little in every step.
    public override bool BecomesIdle => false;

    public override IEnumerable<IEnumerable<string?>> Script(InputDriver hand) => [WaitAndCapture(6, "")];

    private static void Wall(GameObject field, Vector2 at, Vector2 size)
    {
        var wall = new GameObject("wall", field) { LocalPosition = new(at, 0), Layer = Consts.StageLayer };
        wall.Add<BoxCollider>().Size = size;
        var picture = wall.Add<Picture>();
        picture.Color = new Color(0.45f, 0.62f, 0.4f);
        wall.Rectangle!.Size = size;
    }

    private static Body Ball(GameObject field, Vector2 at, string picture, bool isTrigger = false)
    {
        var ball = new GameObject("ball", field) { LocalPosition = new(at, 0), Layer = isTrigger ? Consts.EnemyLayer : Consts.StageLayer };
        var collider = ball.Add<CircleCollider>();
        collider.Radius = 0.4f;
        collider.IsTrigger = isTrigger;
        WorldSpace.Show(ball, picture, 0.8f);
        return ball.Add<Body>();
    }

    private static void Launch(GameObject field, Vector2 from, Vector2 velocity, float length, string picture)
    {
        var body = Ball(field, from, picture);
        body.Object.Layer = Consts.StrikeUnitLayer;
        body.IsFast = true;
        body.Velocity = velocity;
        body.Drag = (velocity.Length() - Physics.MaxLinearCorrection) / length;
        body.Object.Add<Trace>();
    }

    private sealed class Trace : Component
    {
        protected override void OnFirstFrame() => Start(DropDots());

        private IEnumerator<Wait> DropDots()
        {
            while (Object.Get<Body>()!.Velocity.LengthSquared() > 0.25f)
            {
                var dot = new GameObject("dot", Object.Parent) { LocalPosition = Object.LocalPosition + new Vector3(0, 0, 1) };
                WorldSpace.Show(dot, "icons/star_1", 0.2f);
                yield return Wait.Seconds(0.05);
            }
        }
    }
}

/// <summary>A world-space root with its own camera, drawn in front of the gallery's canvas.</summary>
internal static class WorldSpace
{
    public static GameObject Create(float height = 16)
    {
        var field = new GameObject("field") { IsSeparateView = true };
        var camera = new GameObject("camera", field).Add<Camera>();
        camera.Height = height;
        camera.Depth = 1;
        return field;
    }

    public static WorldPicture Show(GameObject target, string picture, float width)
    {
        var shown = target.Add<WorldPicture>();
        shown.Sprite = Game.Current.Library.Load<Sprite>(picture);
        shown.Density = shown.Sprite.Width / width;
        return shown;
    }
}
