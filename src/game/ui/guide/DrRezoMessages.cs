using System.Globalization;
using Orvane.Assets;

namespace Orvane.Commons;

/// <summary>What the guide says when nobody asks him. The balloon breaks a line in its middle.</summary>
public sealed class DrRezoMessages : DataAsset
{
    public readonly DrRezoMessage[] messages = [];
}

/// <summary>A line, with the days on which it fits; without them it always does.</summary>
public sealed class DrRezoMessage
{
    private const string Format = "yyyy/MM/dd HH:mm:ss";

    public readonly string message = "";
    public readonly string startDateTime = "2000/01/01 00:00:00";
    public readonly string endDateTime = "2050/12/31 23:59:59";

    public DateTime StartDateTime => Read(startDateTime);
    public DateTime EndDateTime => Read(endDateTime);

    private static DateTime Read(string text) => DateTime.ParseExact(text, Format, CultureInfo.InvariantCulture);
}
