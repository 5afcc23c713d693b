namespace Orvane.Utils;

/// <summary>Joins the parts of a path or address with exactly one "/" between them. A part that begins with "/" starts anew.</summary>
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
