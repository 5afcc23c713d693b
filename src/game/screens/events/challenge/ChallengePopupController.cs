using Orvane.Stages;

namespace Orvane;

/// <summary>Base class of the popups that list something of a challenge area. They take a <see cref="ChallengeQuestParameter"/>.</summary>
public abstract class ChallengePopupController : PopupController
{
    public override void OnRequestAssets(ControllerParameter? parameter, Completion completion)
    {
        ((ChallengeArea)((QuestParameter)parameter!).Area!).AddToRequest();
        base.OnRequestAssets(parameter, completion);
    }
}
