namespace Orvane;

/// <summary>A group of objects of which one is shown.</summary>
public sealed class ActiveGameObjectSwitch : Component
{
    private readonly GameObject[] _members = null!;

    public void SetActiveObject(int index)
    {
        for (var i = 0; i < _members.Length; i++)
            _members[i].ActiveSelf = i == index;
    }
}
