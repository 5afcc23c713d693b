using System.Buffers.Binary;

namespace Orvane.Engine;

/// <summary>A sound: music, a voice, an effect. It is decoded when a device wants to play it for the first time.</summary>
public sealed class AudioClip : IMortal, IDisposable
{
    /// <summary>Frames a second, each a sample for the left and one for the right.</summary>
    public const int Rate = 44100;

    // Longer ones would fill the memory; nobody needs them twice within a moment.
    private const double LongestKept = 6;

    private readonly byte[] _encoded;
    private readonly int _frames;
    private Recording? _recording;

    internal AudioClip(string name, byte[] encoded)
    {
        Name = name;
        _encoded = encoded;
        _frames = CountFrames(encoded);
    }

    public string Name { get; }

    /// <summary>In seconds.</summary>
    public double Length => (double)_frames / Rate;
    public bool IsDestroyed { get; private set; }

    public void Dispose()
    {
        IsDestroyed = true;
        _recording = null;
    }

    /// <summary>The samples. They come in beside the game, from the first on; what is there can be heard.</summary>
    internal Recording Record(Game game)
    {
        if (_recording is { } kept)
            return kept;
        var recording = new Recording(_frames);
        game.Jobs.Run(
            () =>
            {
                recording.Decode(_encoded);
                return recording;
            },
            (_, error) =>
            {
                if (error is not null)
                    game.Log.Error($"The sound \"{Name}\" can't be decoded.", error);
            });
        if (Length <= LongestKept)
            _recording = recording;
        return recording;
    }

    /// <summary>An Ogg file says at the head of its last page how long it is; decoding its tables to ask them would cost far more.</summary>
    private static int CountFrames(ReadOnlySpan<byte> file)
    {
        var format = file.IndexOf("\u0001vorbis"u8);
        var page = file.LastIndexOf("OggS"u8);
        if (format < 0 || page < format || file.Length < page + 14)
            throw new InvalidDataException("This is no Ogg Vorbis sound.");
        var channels = file[format + 11];
        var rate = BinaryPrimitives.ReadInt32LittleEndian(file[(format + 12)..]);
        if (channels != 2 || rate != Rate)
            throw new InvalidDataException($"The sound has {channels} channels at {rate} Hz; the game plays 2 at {Rate}.");
        return (int)BinaryPrimitives.ReadInt64LittleEndian(file[(page + 6)..]);
    }
}
