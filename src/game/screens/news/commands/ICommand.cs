namespace Orvane.Informations;

/// <summary>What a page asks the game to do when one of its links is followed.</summary>
public interface ICommand
{
    void Execute(InformationBrowser browser);
}
