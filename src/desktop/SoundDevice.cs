using System.Diagnostics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Orvane.Engine;
using SDL;
using static SDL.SDL3;

namespace Orvane.Desktop;

/// <summary>
/// The system's default audio output, which may appear late or fail for a while. It pulls samples from the mixer on the audio thread.
/// </summary>
internal sealed unsafe class SoundDevice : IDisposable
{
    private static readonly TimeSpan FirstWait = TimeSpan.FromSeconds(2);
    private static readonly TimeSpan LongestWait = TimeSpan.FromMinutes(1);

    private readonly float[] _buffer = new float[4096];
    private readonly GCHandle _self;
    private SDL_AudioStream* _stream;
    private long _triedAt;
    private TimeSpan _wait = FirstWait;

    public SoundDevice()
    {
        _self = GCHandle.Alloc(this);
        Connect();
    }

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
        _self.Free();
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
        // Set before the first callback.
        Mixer = new Mixer();
        _stream = SDL_OpenAudioDeviceStream(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, &format, &Feed, GCHandle.ToIntPtr(_self));
        if (_stream is null || !SDL_ResumeAudioStreamDevice(_stream))
            Close();
    }

    private void Close()
    {
        if (_stream is not null)
            SDL_DestroyAudioStream(_stream);
        _stream = null;
        Mixer = null;
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Feed(nint self, SDL_AudioStream* stream, int wanted, int total)
    {
        var device = (SoundDevice)GCHandle.FromIntPtr(self).Target!;
        for (var left = wanted / sizeof(float); left > 0;)
        {
            var samples = device._buffer.AsSpan(0, Math.Min(left, device._buffer.Length));
            device.Mixer!.Mix(samples);
            fixed (float* start = samples)
                SDL_PutAudioStreamData(stream, (nint)start, samples.Length * sizeof(float));
            left -= samples.Length;
        }
    }
}
