using System.Runtime.InteropServices;

namespace Orvane.Engine;

/// <summary>
/// Tracks which colliders overlap a trigger. Triggers are kept out of the physics library, whose overlap test allocates on every
/// call: about 12 KB per frame in a full battle.
/// </summary>
internal sealed class TriggerDetector
{
    private readonly List<Candidate> _candidates = [];
    private readonly Dictionary<(Collider, Collider), (ContactState State, int LastSeen)> _overlaps = [];
    private int _pass;

    /// <summary>Tests all pairs that include a trigger, and adds the overlaps that began or ended to <paramref name="events"/>.</summary>
    public void Detect(List<Collider> colliders, Layers layers, List<(ContactState ContactState, bool Begins)> events)
    {
        _pass++;
        _candidates.Clear();
        foreach (var collider in colliders)
        {
            if (collider.Body is not { IsRunning: false })
                _candidates.Add(new(collider, collider.Outline, 1 << collider.Object.Layer, layers.MaskOf(collider.Object.Layer)));
        }

        var candidates = CollectionsMarshal.AsSpan(_candidates);
        for (var i = 0; i < candidates.Length; i++)
        {
            for (var j = i + 1; j < candidates.Length; j++)
            {
                if ((candidates[i].Mask & candidates[j].LayerBit) != 0 && IsTriggered(candidates[i], candidates[j]))
                    Track(candidates[i].Collider, candidates[j].Collider, events);
            }
        }

        foreach (var (pair, overlap) in _overlaps)
        {
            if (overlap.LastSeen == _pass)
                continue;
            _overlaps.Remove(pair);
            events.Add((overlap.State, false));
        }
    }

    /// <summary>Removes and returns one of the collider's overlaps, or null if it has none left.</summary>
    public ContactState? TakeOverlap(Collider collider)
    {
        foreach (var (pair, overlap) in _overlaps)
        {
            if ((overlap.State.A == collider || overlap.State.B == collider) && _overlaps.Remove(pair))
                return overlap.State;
        }
        return null;
    }

    /// <summary>Colliders of the same body never touch each other, and neither do two walls.</summary>
    private static bool IsTriggered(in Candidate a, in Candidate b) =>
        (a.Collider.IsTrigger || b.Collider.IsTrigger) && a.Collider.Body != b.Collider.Body && a.Outline.Overlaps(b.Outline);

    private void Track(Collider a, Collider b, List<(ContactState, bool)> events)
    {
        ref var overlap = ref CollectionsMarshal.GetValueRefOrAddDefault(_overlaps, (a, b), out var exists);
        overlap.LastSeen = _pass;
        if (exists)
            return;
        overlap.State = new ContactState(a, b, isTrigger: true, []);
        events.Add((overlap.State, true));
    }

    private readonly record struct Candidate(Collider Collider, Outline Outline, int LayerBit, int Mask);
}
