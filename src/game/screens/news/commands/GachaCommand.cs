namespace Orvane.Informations;

/// <summary>Opens the gacha screen on the page of a gacha.</summary>
public sealed class GachaCommand(int id) : ICommand
{
    public void Execute(InformationBrowser browser)
    {
        if (Asset.Load<GachaForm>(id) is { } gacha)
            Frameworks.Controller.Create<GachaController>(new GachaParameter(gacha));
    }
}
