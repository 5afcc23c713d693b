namespace Tessel;

public interface IControllerTransitionStatus
{
    int StatusCode { get; }
    string? Message { get; }
    bool IsCompleted { get; }
}

/// <summary>
/// The result of a step in opening a screen. Code 0 means completed. Cancellation is recognised by reference equality with <see
/// cref="Canceled"/>, not by its code.
/// </summary>
public sealed class ControllerTransitionStatus(int statusCode, string? message = null) : IControllerTransitionStatus
{
    public const int CompletedCode = 0;
    public const int FailedCode = -1;
    public const int CanceledCode = -2;

    public static ControllerTransitionStatus Completed { get; } = new(CompletedCode);
    public static ControllerTransitionStatus Failed { get; } = new(FailedCode);
    public static ControllerTransitionStatus Canceled { get; } = new(CanceledCode);

    public int StatusCode => statusCode;
    public string? Message => message;
    public bool IsCompleted => statusCode == CompletedCode;

    public override string ToString() => message is null ? $"{statusCode}" : $"{statusCode}: {message}";
}
