namespace Orvane.Battles;

/// <summary>Says that no more cats can be launched for now.</summary>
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
