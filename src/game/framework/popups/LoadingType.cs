namespace Orvane;

/// <summary>The looks of the loading overlay, the stronger ones last: one that is up only changes to a stronger one.</summary>
public enum LoadingType
{
    None = 0,
    Loading = 1,
    Blind = 2,
    Progress = 3,
    Tips = 4,
    First = 5,
}
