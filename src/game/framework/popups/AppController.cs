namespace Orvane.Commons;

/// <summary>The base of nearly every screen and of every popup. A banned player gets no further than the title.</summary>
public abstract partial class AppController : Frameworks.Controller
{
    /// <summary>Whether a banned player may see this without being told.</summary>
    public virtual bool IsVisibleBanned() => false;

    public override void OnAppear()
    {
        base.OnAppear();
        if (IsBanned && !IsVisibleBanned())
            PopupBan();
    }
}
