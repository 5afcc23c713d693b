namespace Orvane.Commons;

/// <summary>A view whose changes are lost unless the player saves them. The footer consults it before a tab leads away.</summary>
public interface IEditingView
{
    /// <summary>Asks whether to save, if anything has changed, and then leaves.</summary>
    void AskToSave(Action leave);
}
