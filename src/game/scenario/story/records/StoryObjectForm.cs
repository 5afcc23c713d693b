using Orvane.Assets;

namespace Orvane;

/// <summary>An animated prop of the story stage.</summary>
public sealed class StoryObjectForm : UnitSpecForm
{
    /// <summary>In stage units. An actor that walks to the prop stops at this circle.</summary>
    public readonly float radius;
}

public sealed class StoryObjectContainer : Container<StoryObjectForm>;

public sealed class StoryObjectContainers : Containers<StoryObjectContainer, StoryObjectForm>;
