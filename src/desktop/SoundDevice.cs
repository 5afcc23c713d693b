using System.Diagnostics;
using Orvane.Engine;
using SDL;
using static SDL.SDL3;

namespace Orvane.Desktop;

/// <summary>
/// The system's default audio output, which may appear late or fail for a while. A thread mixes a little ahead: the garbage collector stops
/// everything that runs .NET code, for longer than the buffers of a sound card last.
/// </summary>
internal sealed unsafe class SoundDevice : IDisposable
{
    private static readonly TimeSpan FirstWait = TimeSpan.FromSeconds(2);
    private static readonly TimeSpan LongestWait = TimeSpan.FromMinutes(1);

    private const int BytesPerSecond = AudioClip.Rate * 2 * sizeof(float);
    private const int BytesAhead = BytesPerSecond * 6 / 100;

    private readonly float[] _buffer = new float[1024];
    private SDL_AudioStream* _stream;
    private Thread? _feeder;
    private volatile bool _isOpen;
    private long _triedAt;
    private TimeSpan _wait = FirstWait;

    public SoundDevice() => Connect();

    /// <summary>What to play, or null while there is no audio output.</summary>
    public Mixer? Mixer { get; private set; }

    /// <summary>
    /// Call once per frame. SDL moves to another device by itself, but it does not notice that a sound server has been restarted. As
    /// connecting takes the time of a frame, attempts become rarer.
    /// </summary>
    public void Update()
    {
        if (Mixer is not null || Stopwatch.GetElapsedTime(_triedAt) < _wait)
            return;
        _wait = TimeSpan.FromTicks(Math.Min(_wait.Ticks * 2, LongestWait.Ticks));
        Disconnect();
        Connect();
    }

    public void Handle(SDL_EventType type)
    {
        switch (type)
        {
            case SDL_EventType.SDL_EVENT_AUDIO_DEVICE_ADDED when Mixer is null:
                Open();
                break;
            case SDL_EventType.SDL_EVENT_AUDIO_DEVICE_REMOVED when Mixer is not null && !HasDevice():
                Close();
                // A sound server needs a moment to start again.
                (_triedAt, _wait) = (Stopwatch.GetTimestamp(), FirstWait);
                break;
        }
    }

    public void Dispose() => Disconnect();

    private static bool HasDevice()
    {
        int count;
        SDL_free(SDL_GetAudioPlaybackDevices(&count));
        return count > 0;
    }

    private void Connect()
    {
        _triedAt = Stopwatch.GetTimestamp();
        if (SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO))
            Open();
    }

    private void Disconnect()
    {
        Close();
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
    }

    private void Open()
    {
        var format = new SDL_AudioSpec { format = SDL_AUDIO_F32, channels = 2, freq = AudioClip.Rate };
        Mixer = new Mixer();
        _stream = SDL_OpenAudioDeviceStream(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, &format, null, 0);
        if (_stream is null || !SDL_ResumeAudioStreamDevice(_stream))
        {
            Close();
            return;
        }
        _isOpen = true;
        _feeder = new Thread(Feed) { IsBackground = true, Priority = ThreadPriority.AboveNormal };
        _feeder.Start();
    }

    private void Close()
    {
        _isOpen = false;
        _feeder?.Join();
        _feeder = null;
        if (_stream is not null)
            SDL_DestroyAudioStream(_stream);
        _stream = null;
        Mixer = null;
    }

    private void Feed()
    {
        while (_isOpen)
        {
            while (_isOpen && SDL_GetAudioStreamQueued(_stream) < BytesAhead)
            {
                Mixer!.Mix(_buffer);
                fixed (float* start = _buffer)
                    SDL_PutAudioStreamData(_stream, (nint)start, _buffer.Length * sizeof(float));
            }
            SDL_Delay(5);
        }
    }
}
