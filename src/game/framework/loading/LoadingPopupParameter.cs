namespace Orvane;

public sealed class LoadingPopupParameter : ControllerParameter
{
    private static readonly Local<Switches> Shared = new(() => new Switches());

    /// <summary>Shows the look at once instead of after a moment, also on an overlay that has another one.</summary>
    public bool immediately;
    public LoadingType loadingType = LoadingType.Loading;

    /// <summary>Whoever completes the overlay goes on only after the player's tap.</summary>
    public bool isWaitingTap;

    /// <summary>The total for the looks with a bar.</summary>
    public int maxCount;

    /// <summary>How much of the total is done; asked in every frame.</summary>
    public Func<int>? onProgress;

    /// <summary>Set while the first start downloads everything.</summary>
    public static bool UseFirstLoading
    {
        get => Shared.Value.UseFirstLoading;
        set => Shared.Value.UseFirstLoading = value;
    }

    private sealed class Switches
    {
        public bool UseFirstLoading { get; set; }
    }
}
