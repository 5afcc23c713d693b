namespace Orvane.Battles;

/// <summary>The notice that the field holds the maximum number of cats.</summary>
public sealed class MaxSpawnAppearance : Component
{
    private readonly float _duration = 1.5f;

    public void Show()
    {
        if (Object.ActiveSelf)
            return;
        Object.ActiveSelf = true;
        Call(() => Object.ActiveSelf = false, _duration);
    }
}
