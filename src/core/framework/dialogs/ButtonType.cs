namespace Orvane;

/// <summary>A button's purpose, which determines its colour.</summary>
public enum ButtonType
{
    GrayIcon = 0,
    OkIcon = 1,
    PrimaryIcon = 2,
    RiskIcon = 3,
    SortIcon = 4,
    DefaultIcon = 5,
}
