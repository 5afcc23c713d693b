namespace Orvane;

/// <summary>The title screen.</summary>
public sealed class TitleController : AppController
{
    public static string PrefabName => "Title";

    public override bool IsVisibleBanned() => true;
}
