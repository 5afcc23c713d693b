using System.Diagnostics;
using System.Runtime.InteropServices;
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

    private const int BytesPerFrame = 2 * sizeof(float);

    // In frames. A garbage collection can take 34 ms while a screen opens, and Windows takes 10 ms of sound at a time.
    private const int ShortestQueue = AudioClip.Rate * 45 / 1000;
    private const int LongestQueue = AudioClip.Rate / 5;

    private readonly float[] _buffer = new float[LongestQueue * 2];
    private readonly SDL_Semaphore* _taken = SDL_CreateSemaphore(0);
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

    public void Dispose()
    {
        Disconnect();
        SDL_DestroySemaphore(_taken);
    }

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
        // SDL calls its own function whenever the device takes samples, with the semaphore as the first argument; the others are ignored.
        // The garbage collector would stop a callback in .NET, and the device with it.
        var signal = NativeLibrary.GetExport(NativeLibrary.Load("SDL3", typeof(SDL3).Assembly, null), nameof(SDL_SignalSemaphore));
        _stream = SDL_OpenAudioDeviceStream(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, &format,
            (delegate* unmanaged[Cdecl]<nint, SDL_AudioStream*, int, int, void>)signal, (nint)_taken);
        if (_stream is null || !SDL_ResumeAudioStreamDevice(_stream))
        {
            Close();
            return;
        }
        _isOpen = true;
        _feeder = new Thread(Feed) { IsBackground = true };
        _feeder.Start();
    }

    private void Close()
    {
        _isOpen = false;
        SDL_SignalSemaphore(_taken);
        _feeder?.Join();
        _feeder = null;
        if (_stream is not null)
            SDL_DestroyAudioStream(_stream);
        _stream = null;
        Mixer = null;
    }

    /// <summary>
    /// Refills the queue whenever the device has taken samples. The queue is twice as long as the most that was lately taken between two
    /// refills, so it adapts to devices with large buffers and to slow computers.
    /// </summary>
    private void Feed()
    {
        SDL_SetCurrentThreadPriority(SDL_ThreadPriority.SDL_THREAD_PRIORITY_HIGH);
        var (length, filled) = (LongestQueue / 2, 0);
        while (_isOpen)
        {
            var left = SDL_GetAudioStreamQueued(_stream) / BytesPerFrame;
            length = Math.Clamp(2 * (filled - left), Math.Max(length - 1, ShortestQueue), LongestQueue);
            if (left < length)
            {
                var samples = _buffer.AsSpan(0, (length - left) * 2);
                Mixer!.Mix(samples);
                fixed (float* start = samples)
                    SDL_PutAudioStreamData(_stream, (nint)start, samples.Length * sizeof(float));
            }
            filled = Math.Max(left, length);
            SDL_WaitSemaphore(_taken);
        }
    }
}
