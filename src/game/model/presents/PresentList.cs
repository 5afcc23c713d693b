using Orvane.Assets;

namespace Orvane;

/// <summary>The client's copy of the present box. The server keeps the authoritative list.</summary>
public sealed class PresentList
{
    private readonly List<Present> _values = [];

    public int Count => _values.Count;

    /// <summary>The number of presents that the player can receive now.</summary>
    public int ReceivableCount => _values.Count(present => present.Receivable);

    /// <summary>A copy of the presents in insertion order.</summary>
    public Present[] GetPresents => [.. _values];

    public Present this[int index] => _values[index];

    public Present? GetPresent(string presentId) => _values.Find(present => present.presentId == presentId);

    /// <summary>Adds a present that the server has already created.</summary>
    public void Add(string presentId, Present present)
    {
        present.presentId = presentId;
        _values.Add(present);
    }

    /// <summary>Adds presents that the server has already created.</summary>
    public void Add(IEnumerable<Present>? presents) => _values.AddRange(presents ?? []);

    /// <summary>Replaces the contents with the list from the server. Of presents with the same id, the first is kept.</summary>
    public void Set(IEnumerable<Present?>? presents)
    {
        Clear();
        Add(presents?.OfType<Present>().DistinctBy(present => present.presentId));
    }

    public void Clear() => _values.Clear();

    public void RemovePresent(string presentId)
    {
        if (GetPresent(presentId) is { } present)
            _values.Remove(present);
    }

    public void MultiRemovePresent(IEnumerable<string> presentIds)
    {
        foreach (var presentId in presentIds)
            RemovePresent(presentId);
    }

    /// <summary>Adds the records that are needed to display and receive the presents to the next asset request.</summary>
    public void AddAssetToRequest()
    {
        foreach (var (type, id) in _values.Select(present => (present.formType, present.formId)).Distinct())
        {
            var mode = type is ResourceType.Party or ResourceType.TreasurePower
                ? Asset.DependencyMode.WithChild
                : Asset.DependencyMode.None;
            if (type == ResourceType.TreasurePower)
                Form.AddToRequest<TreasurePowerForm>(id, mode);
            else
                ContentManager.AddAssetToRequest(type, id, mode);
        }
    }

    /// <summary>Requests that the server adds a present to the box.</summary>
    public void AddPresent(Present present)
    {
        Net.Instance.AddRequest(new Presents.AddRequest(present), response =>
        {
            // A synchronisation may have delivered the present already.
            if (response.Present is { } created && GetPresent(created.presentId) is null)
                _values.Add(created);
        });
        Net.Instance.Request(Net.RequestingLevel.Must, LoadingType.Loading);
    }

    /// <summary>
    /// Gives a present to the player at once, then removes it and calls back when the server has confirmed. Check
    /// <see cref="Present.Receivable"/> first. An unknown id does nothing.
    /// </summary>
    /// <param name="presentId">The present to receive.</param>
    /// <param name="sendRequest">False only gives the present; the caller tells the server and removes it.</param>
    /// <param name="completion">Called after the server's confirmation.</param>
    public void ReceivePresent(string presentId, bool sendRequest, Action? completion = null)
    {
        if (GetPresent(presentId) is not { } present)
            return;
        if (sendRequest)
            Net.Instance.AddRequest(new Presents.ReceiveRequest([present]));
        present.Apply();
        if (sendRequest)
            Send([present], _ => completion?.Invoke());
    }

    /// <summary>Receives several presents with one request. One that no longer fits after the earlier ones stays in the box.</summary>
    /// <param name="presentIds">The presents in order of preference. Unknown ids are skipped.</param>
    /// <param name="completion">Called with the received presents after the server's confirmation.</param>
    public void MultiReceivePresent(IEnumerable<string> presentIds, Action<IReadOnlyList<Present>> completion)
    {
        var received = new List<Present>();
        foreach (var presentId in presentIds.Distinct())
        {
            if (GetPresent(presentId) is not { Receivable: true } present)
                continue;
            received.Add(present);
            if (present.formType != ResourceType.Party)
                present.Apply();
        }
        Net.Instance.AddRequest(new Presents.ReceiveRequest(received));

        // A surplus unit sends a request for its compensation, which must not reach the server ahead of the receipt.
        foreach (var unit in received.Where(present => present.formType == ResourceType.Party))
            unit.Apply();
        Send(received, completion);
    }

    private void Send(List<Present> received, Action<IReadOnlyList<Present>> completion)
    {
        Net.Instance.Next(() =>
        {
            MultiRemovePresent(received.Select(present => present.presentId));
            completion(received);
        });
        Net.Instance.Request(Net.RequestingLevel.Must, LoadingType.Loading);
    }
}
