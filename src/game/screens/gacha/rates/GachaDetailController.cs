/*
 * Fetches a gacha's rates and holds them for the view. OnWillAppear sends the request and
 * continues the transition only after the reply is stored, so OnRequestAssets and the view can
 * both read it.
 */
using Orvane.Assets;
using Orvane.Gachas;

namespace Orvane;

/// <summary>The popup with a gacha's rates. It opens once the server has sent them.</summary>
public sealed class GachaDetailController : PopupController
{
    private const int DefaultGachaId = 21;

    public ProbabilityResponse probabilityResponse = new();

    public static string PrefabName => "GachaDetail";

    public override void OnWillAppear(ref ControllerParameter? parameter, Completion completion)
    {
        parameter ??= new GachaDetailParameter { gacha = GameData.Instance.Gachas.Find(DefaultGachaId) };
        // Without a gacha, for example when the default one is not found, the transition is
        // cancelled and nothing is requested.
        if (parameter is not GachaDetailParameter { gacha: { } gacha })
        {
            completion(ControllerTransitionStatus.Canceled);
            return;
        }
        // A lambda cannot capture a ref parameter, so a local copy is passed on.
        var arguments = parameter;
        Net.Instance.AddRequest(new ProbabilityRequest(gacha), reply => probabilityResponse = reply)
            .Next(() => base.OnWillAppear(ref arguments, completion))
            .Request(Net.RequestingLevel.Must, LoadingType.Loading);
    }

    public override void OnRequestAssets(ControllerParameter? parameter, Completion completion)
    {
        // Relies on the stored reply, as the units to load are known only from it.
        Form.AddToRequest<PartyForm>(probabilityResponse.gachaBallDetails.Select(ball => ball.partyId), Asset.DependencyMode.WithChild);
        base.OnRequestAssets(parameter, completion);
    }
}

public sealed class GachaDetailParameter : ControllerParameter
{
    public Gacha? gacha;
}
