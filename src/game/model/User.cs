namespace Orvane;

/// <summary>Who the player is and what the purse holds.</summary>
public sealed class User
{
    public string Id { get; set; } = "";
    public string Name { get; set; } = "";
    public string Code { get; set; } = "";
}
