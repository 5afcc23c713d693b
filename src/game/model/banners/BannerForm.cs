using Orvane.Assets;

namespace Orvane;

/// <summary>A banner on the home screen that opens another screen or a link.</summary>
public class BannerForm : DurationForm
{
    public readonly string description = "";
    public readonly SpriteContainer banner = new();
    private readonly QuestType _questType;
    [RefersTo(typeof(GachaForm))]
    public readonly int gachaId;
    [RefersTo(typeof(QuestForm))]
    public readonly int questId;
    public readonly string url = "";

    /// <summary>Smaller numbers come first.</summary>
    public readonly int orderNum = int.MaxValue;
    public readonly DeviceType deviceType = DeviceType.ALL;

    public QuestType QuestType => _questType;

    /// <summary>
    /// The end of what the banner advertises, which may outlast the banner; <see cref="DateTime.MaxValue"/> if it has none.
    /// </summary>
    public virtual DateTime TargetEndDate => EndDate;

    /// <summary>Whether the banner's target is currently available.</summary>
    public virtual bool IsEnabled => InDuration(ServerTime.Now);

    /// <summary>Handles a press.</summary>
    public virtual void OnPress() { }
}

public sealed class BannerContainer : Container<BannerForm>;
