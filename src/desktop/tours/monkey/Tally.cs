namespace Orvane.Desktop;

/// <summary>What the monkeys of one tour have done and met, for the soak's report.</summary>
internal sealed class Tally
{
    /// <summary>The faults that have met a request or a room connection.</summary>
    public int Faults { get; set; }
    public int Kills { get; set; }
    public int Moves { get; set; }

    /// <summary>How often client and server were compared.</summary>
    public int Comparisons { get; set; }
    public double Seconds { get; set; }

    /// <summary>The path of every purchase, draw, receipt and battle that the server has booked.</summary>
    public List<string> Bookings { get; } = [];

    /// <summary>The requests that the server has refused, with the reasons.</summary>
    public List<string> Refusals { get; } = [];

    public int Disturbances => Faults + Kills;
}
