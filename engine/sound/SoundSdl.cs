using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace engine.sound;

/// <summary>
/// The machine's loudspeakers. A thread of its own looks after them, for a sound server may answer late, end, and start anew.
/// While there are none, everything goes on unheard.
/// </summary>
public sealed unsafe class SoundSdl : ISoundDevice
{
    private const float LongestKept = 10;
    private const int FirstSearch = 2, LongestSearch = 60;

    // A twentieth of a second: with less the music breaks up on a busy machine, more would be heard as a delay.
    private const string BufferedFrames = "2048";

    private const int LongestClosing = 1000, FadeSteps = 20;

    private static readonly TimeSpan watching = TimeSpan.FromSeconds(0.25);

    private readonly VoiceMix mix = new();
    private readonly Dictionary<Sound, Takes> kept = [];
    private readonly float[] buffer = new float[(int)(watching.TotalSeconds * VoiceMix.Rate) * VoiceMix.Channels];
    private readonly ManualResetEventSlim ended = new(false, spinCount: 0);
    private readonly Thread keeper;

    public SoundSdl()
    {
        keeper = new Thread(Keep) { IsBackground = true, Name = "Sound" };
        keeper.Start();
    }

    public float Volume { set => mix.Volume = value; }

    public IVoice Start(Sound sound, float volume, bool loop)
    {
        if (!kept.TryGetValue(sound, out var takes))
        {
            takes = new Takes(sound);
            if (sound.Length <= LongestKept) kept[sound] = takes;
        }
        return mix.Start(takes.Next(), volume, loop);
    }

    public void Free(Sound sound) => kept.Remove(sound);

    // A sound server that hangs must not hold the game open.
    public void Dispose()
    {
        ended.Set();
        for (var end = Environment.TickCount64 + LongestClosing; Environment.TickCount64 < end && !keeper.Join(watching / 10);) SDL_PumpEvents();
    }

    private static bool IsThere
    {
        get
        {
            using var all = SDL_GetAudioPlaybackDevices();
            return all is { Count: > 0 };
        }
    }

    private void Keep()
    {
        if (OperatingSystem.IsLinux()) KeepAlsaQuiet();
        var self = GCHandle.Alloc(this);
        for (var search = FirstSearch; !ended.IsSet; search = Math.Min(2 * search, LongestSearch))
        {
            SDL_AudioStream* stream = null;
            if (!OperatingSystem.IsLinux() || !PulseServer.Hangs())
            {
                SDL_RunOnMainThread(&Begin, 0, true);
                stream = Open(GCHandle.ToIntPtr(self));
            }
            if (stream != null)
            {
                while (IsThere && !ended.Wait(watching)) { }
                if (ended.IsSet) FadeOut();
                SDL_DestroyAudioStream(stream);
                search = FirstSearch;
            }
            else if (search == FirstSearch) Log.Warning("There is no sound device: the game stays silent until one comes.");
            SDL_RunOnMainThread(&End, 0, true);
            for (var left = search / watching.TotalSeconds; left > 0 && !ended.Wait(watching); left--) mix.Read(buffer);
        }
        self.Free();
    }

    // Ended in the middle of a wave the music would tick. What the sound server has taken is heard a little later.
    private void FadeOut()
    {
        var step = mix.Volume / FadeSteps;
        for (var left = FadeSteps; left-- > 0; Thread.Sleep(watching / FadeSteps)) mix.Volume = step * left;
        Thread.Sleep(watching);
    }

    // The library looks after sound devices while it fetches events, so this part of it comes and goes on the main thread, too.
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Begin(nint none)
    {
        SDL_SetHint(SDL_HINT_AUDIO_DEVICE_SAMPLE_FRAMES, BufferedFrames);

        // A sound server that is installed in part only would fill the terminal with what it lacks.
        SDL_setenv_unsafe("PIPEWIRE_DEBUG", "0", 0);
        SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void End(nint none)
    {
        if (SDL_WasInit(SDL_InitFlags.SDL_INIT_AUDIO) != 0) SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
    }

    private static SDL_AudioStream* Open(nint self)
    {
        var spec = new SDL_AudioSpec { format = SDL_AUDIO_F32, channels = VoiceMix.Channels, freq = VoiceMix.Rate };
        var stream = SDL_OpenAudioDeviceStream(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, &spec, &Feed, self);
        if (stream != null) SDL_ResumeAudioStreamDevice(stream);
        return stream;
    }

    /// <summary>The sound thread asks for more.</summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Feed(nint self, SDL_AudioStream* stream, int bytes, int total)
    {
        var device = (SoundSdl)GCHandle.FromIntPtr(self).Target!;
        while (bytes > 0)
        {
            var part = device.buffer.AsSpan(0, Math.Min(device.buffer.Length, bytes / sizeof(float)));
            device.mix.Read(part);
            fixed (float* data = part) SDL_PutAudioStreamData(stream, (nint)data, part.Length * sizeof(float));
            bytes -= part.Length * sizeof(float);
        }
    }

    /// <summary>Without a sound device the system's library would fill the terminal with its search for one.</summary>
    private static void KeepAlsaQuiet()
    {
        try
        {
            _ = snd_lib_error_set_handler(&Ignore);
        }
        catch (Exception error) when (error is DllNotFoundException or EntryPointNotFoundException)
        {
            // Then there is nothing to silence.
        }
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Ignore(byte* file, int line, byte* function, int error, byte* format) { }

    [DllImport("libasound.so.2")]
    private static extern int snd_lib_error_set_handler(delegate* unmanaged[Cdecl]<byte*, int, byte*, int, byte*, void> handler);

    /// <summary>The recordings of one sound, decoded on other threads. They take turns, so that it never comes twice the same.</summary>
    private sealed class Takes(Sound sound)
    {
        private readonly Task<Samples>?[] takes = new Task<Samples>?[sound.Takes.Count];
        private int next = -1;

        public Task<Samples> Next()
        {
            next = (next + 1) % takes.Length;
            var path = sound.Takes[next];
            return takes[next] ??= Task.Run(() => Samples.Read(path));
        }
    }
}
