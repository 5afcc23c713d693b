using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Orvane.Engine;
using SDL;
using static SDL.SDL3;

namespace Orvane.Desktop;

/// <summary>The default audio output. It pulls samples from the mixer on the audio thread.</summary>
internal sealed unsafe class SoundDevice : IDisposable
{
    private readonly float[] _buffer = new float[4096];
    private GCHandle _self;
    private SDL_AudioStream* _stream;

    private SoundDevice() => _self = GCHandle.Alloc(this);

    public Mixer Mixer { get; } = new();

    /// <summary>Returns null if the machine has no audio output.</summary>
    public static SoundDevice? TryOpen()
    {
        if (!SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO))
            return null;
        var device = new SoundDevice();
        var format = new SDL_AudioSpec { format = SDL_AUDIO_F32, channels = 2, freq = AudioClip.Rate };
        device._stream = SDL_OpenAudioDeviceStream(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, &format, &Feed, GCHandle.ToIntPtr(device._self));
        if (device._stream is not null && SDL_ResumeAudioStreamDevice(device._stream))
            return device;
        device.Dispose();
        return null;
    }

    public void Dispose()
    {
        if (_stream is not null)
            SDL_DestroyAudioStream(_stream);
        _stream = null;
        if (_self.IsAllocated)
            _self.Free();
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Feed(nint self, SDL_AudioStream* stream, int wanted, int total)
    {
        var device = (SoundDevice)GCHandle.FromIntPtr(self).Target!;
        for (var left = wanted / sizeof(float); left > 0;)
        {
            var samples = device._buffer.AsSpan(0, Math.Min(left, device._buffer.Length));
            device.Mixer.Mix(samples);
            fixed (float* start = samples)
                SDL_PutAudioStreamData(stream, (nint)start, samples.Length * sizeof(float));
            left -= samples.Length;
        }
    }
}
