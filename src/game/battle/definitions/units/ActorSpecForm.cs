using Orvane.Assets;

namespace Orvane;

/// <summary>A character that appears in story scenes.</summary>
public sealed class ActorSpecForm : UnitSpecForm
{
    public readonly float flipbookScale = 1;
}

public sealed class ActorSpecContainer : Container<ActorSpecForm>;

public sealed class ActorSpecContainers : Containers<ActorSpecContainer, ActorSpecForm>;
