/*
 * Carries the tab on which the mission popup starts, which is MissionType.Normal if none is given.
 */
namespace Orvane;

/// <param name="missionType">The tab to open.</param>
public sealed class MissionSelectParameter(MissionType missionType) : ControllerParameter
{
    public readonly MissionType missionType = missionType;

    public MissionSelectParameter()
        : this(MissionType.Normal) { }
}
