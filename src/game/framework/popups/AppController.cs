namespace Orvane.Commons;

/// <summary>Base class of all popups and nearly all screens. Shows the ban popup to a banned player.</summary>
public abstract partial class AppController : Frameworks.Controller
{
    /// <summary>Whether this screen appears to a banned player without the ban popup.</summary>
    public virtual bool IsVisibleBanned() => false;

    public override void OnAppear()
    {
        base.OnAppear();
        if (IsBanned && !IsVisibleBanned())
            PopupBan();
    }
}
