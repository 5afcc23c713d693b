namespace Orvane;

/// <summary>What a password for the move to another device must look like.</summary>
public static class PasswordHelper
{
    private const int MinLength = 8;
    private const int MaxLength = 12;

    public static bool Passwordable(string text) => IsPasswordLength(text) && IsAlphanumeric(text);

    public static bool IsPasswordLength(string text) => text.Length is >= MinLength and <= MaxLength;

    /// <summary>Letters and digits of the ASCII set alone, and both of them.</summary>
    public static bool IsAlphanumeric(string text) =>
        text.All(char.IsAsciiLetterOrDigit) && text.Any(char.IsAsciiDigit) && text.Any(char.IsAsciiLetter);
}
