namespace Orvane;

/// <summary>The present box.</summary>
public sealed class PresentList
{
    private readonly List<Present> _values = [];

    public int Count => _values.Count;

    public Present[] GetPresents => [.. _values];

    /// <summary>Requests that the server adds a present to the box.</summary>
    public void AddPresent(Present present)
    {
        Net.Instance.AddRequest(new Presents.AddRequest(present), response =>
        {
            if (response.Present is { } created)
                _values.Add(created);
        });
        Net.Instance.Request(Net.RequestingLevel.Must, LoadingType.Loading);
    }

    /// <summary>Replaces the contents with the list from the server.</summary>
    public void Set(IEnumerable<Present> presents)
    {
        _values.Clear();
        _values.AddRange(presents.DistinctBy(present => present.presentId));
    }
}
