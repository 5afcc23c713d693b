namespace Orvane;

public sealed class LoadingPopupParameter : ControllerParameter
{
    private static readonly Local<SharedState> Shared = new(() => new SharedState());

    /// <summary>Shows this style without the usual delay, even if the overlay is already open in another style.</summary>
    public bool immediately;
    public LoadingType loadingType = LoadingType.Loading;

    /// <summary>Delays the overlay's completion callback until the player taps.</summary>
    public bool isWaitingTap;

    /// <summary>The total, for styles with a progress bar.</summary>
    public int maxCount;

    /// <summary>Returns how much of the total is done. Polled every frame.</summary>
    public Func<int>? onProgress;

    /// <summary>True during the initial download on first launch.</summary>
    public static bool UseFirstLoading
    {
        get => Shared.Value.UseFirstLoading;
        set => Shared.Value.UseFirstLoading = value;
    }

    private sealed class SharedState
    {
        public bool UseFirstLoading { get; set; }
    }
}
