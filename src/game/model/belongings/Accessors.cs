using Orvane.Assets;

namespace Orvane.Belongings;

/// <summary>Something of the player's that belongs to a record.</summary>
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

/// <summary>Something that the server is told of and that it tells of.</summary>
public interface IParameterable
{
    Dictionary<string, object> CreateParameter();
    void Parse(Dictionary<string, object?> data);
}
