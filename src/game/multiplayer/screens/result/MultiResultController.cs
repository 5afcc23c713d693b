using Orvane.Assets;

namespace Orvane;

/// <summary>The screen after a room's battle, where the members part. Takes the <see cref="BattleParameter"/>.</summary>
public sealed class MultiResultController : Frameworks.Controller
{
    public static string PrefabName => "MultiResult";

    protected override bool IsOneWay => true;

    public override void OnWillAppear(ref ControllerParameter? parameter, Completion completion)
    {
        var battle = (BattleParameter)parameter!;
        var form = battle.Chapter!.Form!;
        battle.sharedProperty ??= new();
        battle.sharedProperty.parties ??= new() { [0] = form.CreateDeckFromConstant() };
        battle.sharedProperty.ship ??= form.constantShip;
        base.OnWillAppear(ref parameter, completion);
    }

    public override void OnRequestAssets(ControllerParameter? parameter, Completion completion)
    {
        var units = ((BattleParameter)parameter!).sharedProperty!.parties!.Values.SelectMany(parties => parties).OfType<Party>();
        Form.AddToRequest<PartyForm>(units.Select(party => party.Id), Asset.DependencyMode.All);
        MusicHelper.AddMainToRequest();
        base.OnRequestAssets(parameter, completion);
    }

    public override void OnDisappear()
    {
        NetplayManager.Instance?.Disconnect();
        base.OnDisappear();
    }

    public override void OnBackKey() => GetRootObject<MultiResults.MultiResult>()!.OnPressOkBitton();
}
