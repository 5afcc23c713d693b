using System.Numerics;

namespace Orvane.Engine;

/// <summary>The tweens of a running game, in the order in which they were started.</summary>
internal sealed class Tweens
{
    public static readonly Local<Tweens> Running = new(() => new Tweens(Game.Current));

    private readonly Game _game;
    private readonly List<Tween> _tweens = [];
    private readonly Dictionary<GameObject, Vector3> _shaken = [];

    private Tweens(Game game)
    {
        _game = game;
        game.During(Phase.Input, UndoShakes);
        game.During(Phase.Tweens, Advance);
        game.During(Phase.Layout, ShakeObjects);
    }

    /// <summary>A separate generator for shakes, so that they do not affect the game's random numbers.</summary>
    public Random Random { get; } = new(0);

    public void Add(Tween tween)
    {
        foreach (var other in _tweens)
        {
            if (other.Target == tween.Target && other.Role.Equals(tween.Role))
                other.Stop();
        }
        _tweens.Add(tween);
    }

    public IEnumerable<Tween> On(GameObject target) => _tweens.Where(tween => tween.Target == target && !tween.HasEnded);

    public IEnumerable<Tween> Within(GameObject target) => _tweens.Where(tween => tween.Target.IsWithin(target));

    private void Advance()
    {
        // Tweens started during this loop begin in the next frame.
        var count = _tweens.Count;
        for (var i = 0; i < count; i++)
        {
            var tween = _tweens[i];
            if (tween.HasEnded)
                continue;
            try
            {
                tween.Advance(_game.Time);
            }
            catch (Exception error)
            {
                tween.Stop();
                _game.Log.Error($"A tween of {tween.Target} failed.", error);
            }
        }
        _tweens.RemoveAll(static tween => tween.HasEnded);
    }

    /// <summary>
    /// Offsets shaken objects for drawing only. The offsets are removed before the next frame, so game code never sees them.
    /// </summary>
    private void ShakeObjects()
    {
        foreach (var tween in _tweens)
        {
            if (tween.Role is not Shake shake || tween.HasEnded || tween.Target.IsDestroyed)
                continue;
            _shaken.TryAdd(tween.Target, tween.Target.LocalPosition);
            tween.Target.LocalPosition += new Vector3(shake.Offset, 0);
        }
    }

    private void UndoShakes()
    {
        foreach (var (target, place) in _shaken)
            target.LocalPosition = place;
        _shaken.Clear();
    }
}
