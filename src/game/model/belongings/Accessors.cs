using Orvane.Assets;

namespace Orvane.Belongings;

/// <summary>Player-owned state that refers to a master-data record.</summary>
public interface IFormAccessible
{
    int Id { get; set; }
    Form? BelongingForm { get; set; }
}

public interface ICountAccessible
{
    int Count { get; set; }
}

public interface IIconAccessible
{
    Sprite? Icon { get; }

    /// <summary>How many the player has.</summary>
    int BelongingCount { get; }
}

public interface INameAccessible
{
    string DisplayName { get; }
    string Description { get; }
}

/// <summary>State that is converted to request parameters and parsed from responses.</summary>
public interface IParameterable
{
    Dictionary<string, object> CreateParameter();
    void Parse(Dictionary<string, object?> data);
}
