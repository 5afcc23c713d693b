namespace Orvane;

/// <summary>Finds the device's position for the list of nearby rooms, and keeps the last one found. Never logs it.</summary>
public sealed class Location : SingletonGameObject<Location>
{
    private const int MaxWaits = 20;

    private GeoPosition _locationInfo;
    private Action<bool>? _onFinishedSearching;
    private bool _isSearching;

    public static Location Instance => SharedInstance;

    public float Latitude => _locationInfo.Latitude;
    public float Longitude => _locationInfo.Longitude;

    /// <summary>Calls back with whether a position was found. A call during a search gets the result of that search.</summary>
    public void Search(Action<bool>? callback)
    {
        if (!Game.Device.Location.IsEnabled)
        {
            Game.Log.Info("not enable");
            callback?.Invoke(false);
            return;
        }
        _onFinishedSearching += callback;
        if (_isSearching)
            return;
        _isSearching = true;
        Start(SearchPosition(Game.Device.Location));
    }

    private IEnumerator<Wait> SearchPosition(ILocationService service)
    {
        service.Start();
        Game.Log.Info("location.Start()");
        var waitsLeft = MaxWaits;
        for (; service.Status == LocationStatus.Initializing && waitsLeft > 0; waitsLeft--)
            yield return Wait.Seconds(1);

        var isFound = waitsLeft > 0 && service.Status == LocationStatus.Running;
        Game.Log.Info(waitsLeft == 0 ? "Timed out" : "service initializes --> success");
        if (waitsLeft > 0)
            Game.Log.Info(isFound ? "Connection --> OK" : "Unable to determine device location");
        if (isFound)
            _locationInfo = service.Position;
        service.Stop();
        Game.Log.Info("Service --> Stop");

        (var waiting, _onFinishedSearching, _isSearching) = (_onFinishedSearching, null, false);
        waiting?.Invoke(isFound);
    }
}
