using Orvane.Assets;

namespace Orvane;

/// <summary>The names of the tribes; the place of a name is the tribe's number. The first one stands for no tribe.</summary>
public sealed class TribalDictionary : DataAsset
{
    private readonly string[] _tribals = [];

    /// <summary>A name that is not listed means no tribe.</summary>
    public int GetTribalType(string name) => Math.Max(0, Array.IndexOf(_tribals, name));

    public string GetTribalName(int type) => _tribals[type];

    public string GetNoneString() => _tribals[0];
}
