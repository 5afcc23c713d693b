namespace Orvane.Gallery;

/// <summary>The status effects on cats, the healing effect and the magicians' shots.</summary>
public sealed class StatusEffects : Exhibit
{
    public override bool BecomesIdle => false;

    public override void Build(GameObject sheet) => WorldSpace.Create(height: 12).Add<Spawner>();

    public override IEnumerable<IEnumerable<string?>> Script(InputDriver hand) => [WaitAndCapture(0.5, "")];

    private sealed class Spawner : Component
    {
        protected override void OnFirstFrame()
        {
            string[] lasting = ["effects/dreamy", "effects/itchy", "effects/burning", "effects/cheered", "effects/hushed", "HealEffect"];
            for (var i = 0; i < lasting.Length; i++)
            {
                var cat = new GameObject("cat", Object)
                {
                    LocalPosition =
                    new(-2 + i % 3 * 2, 3.4f - i / 3 * 2.4f, 0),
                    LocalScale = new(0.0099f)
                };
                cat.Add<SpritePlayer>().Skin = Game.Library.Load<Skin>($"unit_00{i + 1}");
                Place(lasting[i], cat.Position);
            }
            string[] shots = ["shots/Star", "shots/Bubble", "shots/Ice", "BarrierEffect", "shots/Splash", "shots/Chime", "shots/Firework"];
            for (var i = 0; i < shots.Length; i++)
                Place(shots[i], new(-2.4f + i % 4 * (i < 4 ? 1.6f : 2.4f), -0.6f - i / 4 * 2.8f, 0));
        }

        private void Place(string template, System.Numerics.Vector3 at)
        {
            var made = Instantiate(template, Object);
            made.Position = at + made.LocalPosition;
        }
    }
}
