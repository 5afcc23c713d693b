namespace Orvane.Engine;

/// <summary>A widget that can be enabled and disabled, such as a button or a toggle.</summary>
public interface ISelectable
{
    bool IsInteractable { get; set; }
}
