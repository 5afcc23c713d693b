namespace Orvane.Nets;

/// <summary>What the player may do about an error.</summary>
public enum ErrorOption
{
    None = 0,
    Cancel = 1,
    Fatal = 2,
}

/// <summary>What went wrong in the last exchange with the server.</summary>
public sealed class Error
{
    public const string InternalServerError = "通信中にエラーが発生しました";

    public string Message { get; private set; } = InternalServerError;
    public ErrorOption Option { get; private set; }
    public HttpStatus? HttpStatus { get; set; }

    /// <summary>
    /// Parses the server's error text: a message for the player, optionally followed by ",none", ",cancel" or ",fatal". Any other
    /// suffix is part of the message.
    /// </summary>
    public void SetMessage(string? text)
    {
        Message = string.IsNullOrEmpty(text) ? InternalServerError : text;
        Option = ErrorOption.None;
        var comma = Message.LastIndexOf(',');
        foreach (var option in Enum.GetValues<ErrorOption>())
        {
            if (comma < 0 || !Message[(comma + 1)..].Equals(option.ToString(), StringComparison.OrdinalIgnoreCase))
                continue;
            Message = Message[..comma];
            Option = option;
            break;
        }
    }
}
