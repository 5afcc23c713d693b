using Orvane.Battles;

namespace Orvane.Gallery;

/// <summary>The hit effects. Each row starts a moment after the previous one.</summary>
public sealed class BattleEffects : Exhibit
{
    private const int Rows = 5;

    public override void Build(GameObject sheet) => Field.Make(height: 24).Add<Show>();

    public override IEnumerable<IEnumerable<string?>> Visit(Hand hand) => [Look(0.82, "")];

    private sealed class Show : Component
    {
        protected override void OnFirstFrame() => Start(Play());

        private IEnumerator<Wait> Play()
        {
            // The last row has just begun when the picture is taken.
            for (var row = 0; row < Rows; row++)
            {
                for (var i = 0; i < EffectAssetManager.AllEffects.Count; i++)
                {
                    var effect = Asset.Load<Template>(EffectAssetManager.AllEffects[i])!.Make(Object);
                    effect.Position = new(-5.6f + i * 2.25f, -8 + row * 4, 0);
                }
                yield return Wait.Seconds(0.18);
            }
        }
    }
}
