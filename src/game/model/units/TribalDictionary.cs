using Orvane.Assets;

namespace Orvane;

/// <summary>The tribe names, indexed by tribe number. Index 0 means no tribe.</summary>
public sealed class TribalDictionary : DataAsset
{
    private readonly string[] _tribals = [];

    /// <summary>A name that is not listed means no tribe.</summary>
    public int GetTribalType(string name) => Math.Max(0, Array.IndexOf(_tribals, name));

    public string GetTribalName(int type) => _tribals[type];

    public string GetNoneString() => _tribals[0];
}
