namespace Orvane.Utils;

/// <summary>Joins path or URL segments with exactly one "/" between them. A segment that starts with "/" replaces the whole path.</summary>
public sealed class PathCombine(string url = "")
{
    private string _url = url;

    public PathCombine Append(string str)
    {
        ArgumentNullException.ThrowIfNull(str);
        if (_url.Length == 0 || str.StartsWith('/'))
            _url = str;
        else if (str.Length > 0)
            _url += (_url.EndsWith('/') ? "" : "/") + str;
        return this;
    }

    public PathCombine Append(int value) => Append(value.ToString(System.Globalization.CultureInfo.InvariantCulture));

    public override string ToString() => _url;
}
