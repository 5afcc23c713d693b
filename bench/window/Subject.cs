namespace Orvane.Bench;

/// <summary>What a measured window shows.</summary>
internal enum Subject
{
    Title,
    Home,
    /// <summary>A popup with a backdrop of its own, above home.</summary>
    Menu,
    Battle,
    /// <summary>The reference: a scene without objects.</summary>
    Empty,
}
