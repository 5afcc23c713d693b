using System.Globalization;

namespace Tessel;

public static class TextUtil
{
    /// <summary>1234567 becomes "1,234,567".</summary>
    public static string NumberFormat(int number) => string.Format(CultureInfo.InvariantCulture, "{0:#,0}", number);
}
