/*
 * Encodes a stereo track as Ogg Vorbis in memory. Write sends the headers, then the padded samples
 * chunk by chunk, then the end mark. Its local functions share the stream: Encode moves finished
 * packets into it, and Flush copies its pages to the file.
 */
using OggVorbisEncoder;

namespace Orvane.Orchestra;

internal static class OggFile
{
    private const float Quality = 0.5f;
    private const int Chunk = 1024;

    // The encoder drops this many leading samples, which would cut an attack or make a loop click.
    private const int DroppedSamples = 1024;

    public static byte[] Write(Track track)
    {
        using var file = new MemoryStream();
        var info = VorbisInfo.InitVariableBitRate(2, Track.Rate, Quality);
        var stream = new OggStream(1);
        stream.PacketIn(HeaderPacketBuilder.BuildInfoPacket(info));
        stream.PacketIn(HeaderPacketBuilder.BuildCommentsPacket(new Comments()));
        stream.PacketIn(HeaderPacketBuilder.BuildBooksPacket(info));
        // Forces out the page with the headers, so that audio starts on a new page, as Vorbis
        // requires.
        Flush(force: true);

        var state = ProcessingState.Create(info);
        float[][] samples = [Pad(track.Left, track.IsLoop), Pad(track.Right, track.IsLoop)];
        for (var at = 0; at < samples[0].Length; at += Chunk)
        {
            // The last chunk may be shorter than the others.
            state.WriteData(samples, Math.Min(Chunk, samples[0].Length - at), at);
            Encode();
        }
        // Makes the encoder release what it still holds; the forced flush below then writes the
        // last page even if it is not full.
        state.WriteEndOfStream();
        Encode();
        Flush(force: true);
        return file.ToArray();

        void Encode()
        {
            while (!stream.Finished && state.PacketOut(out var packet))
            {
                stream.PacketIn(packet);
                Flush(force: false);
            }
        }

        void Flush(bool force)
        {
            while (stream.PageOut(out var page, force))
            {
                file.Write(page.Header);
                file.Write(page.Body);
            }
        }
    }

    /// <summary>Prepends padding for the encoder to drop: the end of a loop, or silence.</summary>
    private static float[] Pad(float[] side, bool isLoop)
    {
        var padded = new float[DroppedSamples + side.Length];
        side.CopyTo(padded, DroppedSamples);
        // Copies backwards from the end. The remainder repeats a loop shorter than the padding:
        // with 1000 samples, i = 1000 takes the last sample again. Without a loop the padding
        // stays zero.
        for (var i = 0; isLoop && i < DroppedSamples; i++)
            padded[DroppedSamples - 1 - i] = side[side.Length - 1 - i % side.Length];
        return padded;
    }
}
