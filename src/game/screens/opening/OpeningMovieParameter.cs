namespace Orvane;

public sealed class OpeningMovieParameter : ControllerParameter
{
    public CloseType closeType;

    public enum CloseType
    {
        /// <summary>The popup becomes invisible and stays open until the next screen replaces it.</summary>
        CameraOff = 0,
        Close = 1,
    }
}
