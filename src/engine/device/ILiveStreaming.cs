namespace Orvane.Engine;

/// <summary>Broadcasts the game to a video service. The service provides its own views.</summary>
public interface ILiveStreaming
{
    /// <summary>Whether the device can broadcast.</summary>
    bool IsSupported { get; }
    bool IsPublishing { get; }

    /// <summary>Called when the player has set up a broadcast and <see cref="StartPublishing"/> may be called.</summary>
    Action? ReadyForPublishing { set; }

    /// <summary>Returns false if the view could not be opened.</summary>
    bool ShowPortalView(IReadOnlyList<string> featuredContents, Broadcast broadcast);

    /// <inheritdoc cref="ShowPortalView"/>
    bool ShowPublishView(Broadcast broadcast);

    void ShowPublishMenu();

    /// <summary>Starts sending the game centred in portrait over the background, with the camera's preview at the top left.</summary>
    void StartPublishing(Sprite? background);

    void PausePublishing();
}

/// <param name="Tags">The tags that the player cannot remove.</param>
public sealed record Broadcast(string Title, string Description, IReadOnlyList<string> Tags);
