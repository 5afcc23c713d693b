/*
 * Puts the terms text held by ClientConfig into the label before the popup appears, so no request
 * is needed here.
 */
namespace Orvane.ServiceTermsPopups;

/// <summary>The view of the terms of service.</summary>
public sealed class ServiceTermsPopup : RootObject
{
    private readonly HyphenationJpn _jpn = null!;

    public override void WillAppear(ControllerParameter? parameter, Completion completion)
    {
        _jpn.SetPhrases(ClientConfig.TermsOfService);
        base.WillAppear(parameter, completion);
    }
}
