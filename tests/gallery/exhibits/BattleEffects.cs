using Orvane.Battles;

namespace Orvane.Gallery;

/// <summary>The hit effects. Each row starts a moment after the previous one.</summary>
public sealed class BattleEffects : Exhibit
{
    private const int Rows = 5;

    public override void Build(GameObject sheet) => WorldSpace.Create(height: 24).Add<Spawner>();

    public override IEnumerable<IEnumerable<string?>> Script(InputDriver hand) => [WaitAndCapture(0.82, "")];

    private sealed class Spawner : Component
    {
        protected override void OnFirstFrame() => Start(Play());

        private IEnumerator<Wait> Play()
        {
            // The last row has just begun when the picture is taken.
            for (var row = 0; row < Rows; row++)
            {
                for (var i = 0; i < EffectAssetManager.AllEffects.Count; i++)
                {
                    var effect = Asset.Load<Template>(EffectAssetManager.AllEffects[i])!.Instantiate(Object);
                    effect.Position = new(-5.6f + i * 2.25f, -8 + row * 4, 0);
                }
                yield return Wait.Seconds(0.18);
            }
        }
    }
}
