namespace Orvane.Engine;

/// <summary>A widget that can be switched on and off: a button, a toggle.</summary>
public interface ISelectable
{
    bool IsInteractable { get; set; }
}
