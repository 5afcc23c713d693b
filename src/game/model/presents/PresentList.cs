namespace Orvane;

/// <summary>The present box.</summary>
public sealed class PresentList
{
    private readonly List<Present> _values = [];

    public int Count => _values.Count;

    public Present[] GetPresents => [.. _values];

    /// <summary>Has the server put a present into the box.</summary>
    public void AddPresent(Present present)
    {
        Net.Instance.AddRequest(new Presents.AddRequest(present), response =>
        {
            if (response.Present is { } created)
                _values.Add(created);
        });
        Net.Instance.Request(Net.RequestingLevel.Must, LoadingType.Loading);
    }

    /// <summary>Takes over the server's list.</summary>
    public void Set(IEnumerable<Present> presents)
    {
        _values.Clear();
        _values.AddRange(presents.DistinctBy(present => present.presentId));
    }
}
