/*
 * Sends a signal around eight delay lines that feed each other, and returns the echoes for Score
 * to add to the mix. For each sample it removes the bass, reads and dampens the lines' outputs,
 * then writes input and feedback back into them. Even lines serve the left channel and odd ones
 * the right, but the feedback mixes both.
 */
namespace Orvane.Orchestra;

/// <summary>A small-room reverb: a feedback network of eight delay lines.</summary>
internal static class Reverb
{
    private const double LoopPrerollSeconds = 2;

    /// <summary>
    /// In samples. They are primes, so that the echoes of different lines rarely coincide.
    /// </summary>
    private static readonly int[] Lengths = [809, 1021, 1187, 1361, 1559, 1747, 1979, 2203];

    /// <summary>Returns the wet signal only.</summary>
    /// <param name="seconds">The decay time.</param>
    public static Track Render(Track send, double seconds)
    {
        var wet = new Track(send.Length, send.IsLoop);
        var lines = Lengths.Select(length => new double[length]).ToArray();
        // The loss per pass that adds up to 60 dB after the decay time. At 44.1 kHz and 0.7 s, the
        // line of 809 samples keeps about 0.83.
        var gains = Lengths.Select(length => Math.Pow(10, -3.0 * length / (Track.Rate * seconds))).ToArray();
        var positions = new int[Lengths.Length];
        var lowPassed = new double[Lengths.Length];
        double bassLeft = 0, bassRight = 0;

        // Run the end of a loop through the reverb first, so that its tail carries over into the start.
        var start = send.IsLoop ? -(int)(LoopPrerollSeconds * Track.Rate) : 0;
        // The remainder of a negative number is negative in C#, hence the second step. A loop
        // shorter than the preroll goes round several times, and from is still 0 when i reaches 0.
        var from = (start % send.Length + send.Length) % send.Length;
        for (var i = start; i < send.Length; i++)
        {
            bassLeft += 0.03 * (send.Left[from] - bassLeft);
            bassRight += 0.03 * (send.Right[from] - bassRight);
            var (inLeft, inRight) = (send.Left[from] - bassLeft, send.Right[from] - bassRight);
            if (++from == send.Length)
                from = 0;

            double sum = 0, left = 0, right = 0;
            for (var n = 0; n < lowPassed.Length; n++)
            {
                // All outputs are read before any line is written, since the feedback needs their
                // sum.
                lowPassed[n] += 0.55 * (lines[n][positions[n]] - lowPassed[n]);
                sum += lowPassed[n];
            }
            for (var n = 0; n < lowPassed.Length; n++)
            {
                // With eight lines, subtracting a quarter of the sum mixes them without changing
                // the total energy, so only the gains and the damping make the sound decay.
                lines[n][positions[n]] = (n % 2 == 0 ? inLeft : inRight) + gains[n] * (lowPassed[n] - sum / 4);
                if (++positions[n] == Lengths[n])
                    positions[n] = 0;
                var wave = n / 2 % 2 == 0 ? lowPassed[n] : -lowPassed[n];
                if (n % 2 == 0)
                    left += wave;
                else
                    right += wave;
            }
            if (i >= 0)
                (wet.Left[i], wet.Right[i]) = ((float)(left * 0.5), (float)(right * 0.5));
        }
        return wet;
    }
}
