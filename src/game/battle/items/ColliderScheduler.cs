namespace Orvane.Battles.Items;

/// <summary>Enables the object's collider only between two times after its creation, in physics seconds.</summary>
public sealed class ColliderScheduler : Component
{
    private readonly float _firstCollideTime = 0.5f;
    private readonly float _endCollideTime = 3;

    protected override void OnCreated() => Start(Run(Object.Get<Collider>()!));

    private IEnumerator<Wait> Run(Collider collider)
    {
        collider.IsEnabled = false;
        yield return Wait.Seconds(_firstCollideTime, Clock.Step);
        collider.IsEnabled = true;
        yield return Wait.Seconds(_endCollideTime - _firstCollideTime, Clock.Step);
        collider.IsEnabled = false;
    }
}
