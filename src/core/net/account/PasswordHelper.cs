namespace Orvane;

/// <summary>Validates passwords for transferring an account to another device.</summary>
public static class PasswordHelper
{
    private const int MinLength = 8;
    private const int MaxLength = 12;

    public static bool Passwordable(string text) => IsPasswordLength(text) && IsAlphanumeric(text);

    public static bool IsPasswordLength(string text) => text.Length is >= MinLength and <= MaxLength;

    /// <summary>True if the text has only ASCII letters and digits, and at least one of each.</summary>
    public static bool IsAlphanumeric(string text) =>
        text.All(char.IsAsciiLetterOrDigit) && text.Any(char.IsAsciiDigit) && text.Any(char.IsAsciiLetter);
}
