namespace Orvane.Engine;

/// <summary>This installation's record at a push notification backend.</summary>
public interface IRemotePush
{
    /// <param name="registered">Called with null on success, or with an error text.</param>
    /// <param name="received">Called for each notification that arrives while the game runs.</param>
    void Subscribe(Action<string?> registered, Action received);

    /// <param name="done">Called with null on success, or with the backend's error code. Never called if there is no backend.</param>
    void CreateInstallation(bool isReceivable, Action<string?> done);

    void UpdateInstallation(bool isReceivable);
}
