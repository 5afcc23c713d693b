using System.Numerics;

namespace Orvane.PartyTops;

/// <summary>One page of the unit tab: the cats of a deck, which stroll around their places and answer a tap.</summary>
public sealed class PartyGarden : Component, IPointerDown
{
    /// <summary>Frames for which a tapped cat stands still under the balloon.</summary>
    public const int PressedStopTime = 400;

    /// <summary>A tap reaches a cat within this distance along each axis from the middle of its body.</summary>
    private static readonly Vector2 Reach = new(50, 70);
    private static readonly Vector2 BodyOffset = new(0, -40);

    private readonly GameObject _flipbookRoot = null!;
    private readonly GameObject _emptyNotice = null!;

    /// <summary>One per deck slot.</summary>
    private readonly PartyGardenAnimation[] _animations = null!;

    private int _deckId;
    private PartyTopBalloon _balloon = null!;

    /// <summary>The spec id of each slot's cat, or 0 for an empty slot.</summary>
    private int[] _ssID = [];

    /// <summary>The slot of the cat under the balloon, or null.</summary>
    private int? _selectedId;
    private Routine? _balloonRoutine;

    private Party?[] Parties => GameData.Instance.Parties.Deck[_deckId];

    public void Set(int deckId, PartyTopBalloon balloon) => (_deckId, _balloon) = (deckId, balloon);

    /// <summary>Creates the cats anew if a slot of the deck has changed or its cat has evolved.</summary>
    public void Reload()
    {
        if (!CheckDeckisChanged())
            return;
        StopBalloonRoutine();
        ShowFlipbook(false);
        foreach (var (cat, party) in _animations.Zip(Parties))
            cat.SetSpecForm(party?.SpecForm);
        _emptyNotice.ActiveSelf = !_ssID.Any(id => id != 0);
    }

    public void ShowFlipbook(bool isShown)
    {
        if (_flipbookRoot.ActiveSelf == isShown)
            return;
        _flipbookRoot.ActiveSelf = isShown;

        // Deactivating the cats has ended their routines.
        foreach (var cat in _animations.Where(cat => cat.Object.IsActive))
            cat.ReactivateAnimation();
    }

    /// <summary>Selects the cat that is nearest to a point of the garden, if one is within reach.</summary>
    public void ShowPopup(Vector2 point)
    {
        var nearest = Enumerable.Range(0, _animations.Length)
            .Where(slot => IsIdValid(slot) && IsWithinReach(Offset(slot)))
            .OrderBy(slot => Offset(slot).LengthSquared());
        if (nearest.ToList() is [var id, ..] && id != _selectedId)
            OnPressedParty(id);

        Vector2 Offset(int slot) => point - _animations[slot].Position - BodyOffset;

        // Vector2.LessThanAll is always false in the first releases of .NET 10.
        static bool IsWithinReach(Vector2 offset) => Math.Abs(offset.X) < Reach.X && Math.Abs(offset.Y) < Reach.Y;
    }

    /// <summary>Hides the balloon and lets the selected cat walk on.</summary>
    public void StopBalloonRoutine()
    {
        if (_selectedId is not { } id)
            return;
        _balloonRoutine?.Stop();
        _animations[id].RestartAnimation();
        InitializeBalloon();
    }

    void IPointerDown.OnPointerDown(PointerEvent pointer) => ShowPopup(Object.Rectangle!.FromScreen(pointer.Position));

    /// <summary>Keeps the cats apart, and draws lower ones in front.</summary>
    protected override void OnStep()
    {
        if (!_flipbookRoot.ActiveSelf)
            return;
        foreach (var cat in _animations)
        {
            foreach (var other in _animations)
            {
                if (cat == other || !cat.Object.ActiveSelf || !other.Object.ActiveSelf)
                    continue;
                cat.KeepAwayFrom(other);
                if (cat.Position.Y < other.Position.Y && cat.Object.Index < other.Object.Index)
                    cat.Object.Index = other.Object.Index;
            }
        }
    }

    /// <summary>Whether a slot shows another cat or stage than at the previous check.</summary>
    private bool CheckDeckisChanged()
    {
        var before = _ssID;
        _ssID = Array.ConvertAll(Parties, party => party?.SpecForm.id ?? 0);
        return !_ssID.SequenceEqual(before);
    }

    /// <summary>Whether a slot has a cat.</summary>
    private bool IsIdValid(int slot) => _animations[slot].Object.ActiveSelf;

    private void OnPressedParty(int slot)
    {
        StopBalloonRoutine();
        _selectedId = slot;
        _animations[slot].OnPressedParty();
        SoundFXHelper.Play("Tap");
        _balloon.SetBalloon(Parties[slot]);
        _balloonRoutine = Start(BalloonRoutine(_animations[slot]));
    }

    private void InitializeBalloon()
    {
        _selectedId = null;
        _balloon.SetBalloon(null);
    }

    private IEnumerator<Wait> BalloonRoutine(PartyGardenAnimation cat)
    {
        for (var count = 0; count < PressedStopTime; count++)
        {
            _balloon.UpdateBalloon(cat.Object.Position);
            yield return Wait.Frame;
        }
        StopBalloonRoutine();
    }
}
