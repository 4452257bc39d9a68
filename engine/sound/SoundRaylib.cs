using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;
using Clip = Raylib_cs.Sound;

namespace engine.sound;

/// <summary>The machine's loudspeakers. Short sounds are kept decoded, long ones and loops are read as they play.</summary>
public sealed unsafe class SoundRaylib : ISoundDevice
{
    private const float LongestKept = 10;
    private readonly Dictionary<Sound, List<Slot>> kept = [];
    private readonly List<LongVoice> streams = [];

    private SoundRaylib() { }

    /// <summary>Opens the device; without one the game is silent, and says so once.</summary>
    public static ISoundDevice Open()
    {
        if (OperatingSystem.IsLinux()) KeepAlsaQuiet();
        Raylib.InitAudioDevice();
        if (!Raylib.IsAudioDeviceReady())
        {
            Log.Warning("There is no sound device: the game stays silent.");
            return new SoundNone();
        }
        Raylib.SetAudioStreamBufferSizeDefault(16 * 1024); // a third of a second: a slow frame leaves no gap
        return new SoundRaylib();
    }

    public float Volume { set => Raylib.SetMasterVolume(value); }

    public IVoice? Start(Sound sound, float volume, bool loop)
    {
        if (loop || sound.Length > LongestKept)
        {
            var stream = LongVoice.Open(sound, volume, loop);
            if (stream is not null)
                streams.Add(stream);
            return stream;
        }
        if (!kept.TryGetValue(sound, out var slots))
            kept[sound] = slots = [];
        return Slot.Take(sound, slots) is { } slot ? new ShortVoice(slot, volume) : null;
    }

    public void Free(Sound sound)
    {
        if (!kept.Remove(sound, out var slots)) return;
        foreach (var slot in slots) slot.User?.Stop();
        Slot.Free(slots);
    }

    public void Update()
    {
        for (var i = streams.Count - 1; i >= 0; i--)
            if (!streams[i].Feed())
                streams.RemoveAt(i);
    }

    public void Dispose()
    {
        foreach (var stream in streams)
            stream.Close();
        foreach (var slots in kept.Values)
            Slot.Free(slots);
        streams.Clear();
        kept.Clear();
        Raylib.CloseAudioDevice();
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

    /// <summary>
    /// Decoded samples on their way to the loudspeakers. The first slot of a sound owns the samples, the others
    /// share them, so that a sound can overlap itself; a silent slot is used again.
    /// </summary>
    private sealed class Slot(Clip clip)
    {
        public Clip Clip { get; } = clip;
        public ShortVoice? User;

        public bool IsFree => User is not { IsPaused: true } && !Raylib.IsSoundPlaying(Clip);

        public static Slot? Take(Sound sound, List<Slot> slots)
        {
            if (slots.Find(slot => slot.IsFree) is { } free)
                return free;
            var clip = slots.Count == 0 ? Raylib.LoadSound(sound.Path) : Raylib.LoadSoundAlias(slots[0].Clip);
            if (!Raylib.IsSoundValid(clip))
                return null;
            var slot = new Slot(clip);
            slots.Add(slot);
            return slot;
        }

        public static void Free(List<Slot> slots)
        {
            for (var i = slots.Count - 1; i > 0; i--)
                Raylib.UnloadSoundAlias(slots[i].Clip);
            if (slots.Count > 0)
                Raylib.UnloadSound(slots[0].Clip);
        }
    }

    /// <summary>One use of a slot. It has no say any more once somebody else took the slot over.</summary>
    private sealed class ShortVoice : IVoice
    {
        private readonly Slot slot;

        public ShortVoice(Slot slot, float volume)
        {
            this.slot = slot;
            slot.User = this;
            Volume = volume;
            Raylib.PlaySound(slot.Clip);
        }

        public bool IsPaused { get; private set; }

        public float Volume { set { if (slot.User == this) Raylib.SetSoundVolume(slot.Clip, value); } }

        public bool Paused
        {
            set
            {
                if (slot.User != this || value == IsPaused) return;
                IsPaused = value;
                if (value) Raylib.PauseSound(slot.Clip);
                else Raylib.ResumeSound(slot.Clip);
            }
        }

        public void Stop()
        {
            if (slot.User != this) return;
            Raylib.StopSound(slot.Clip);
            slot.User = null;
        }
    }

    private sealed class LongVoice(Music music) : IVoice
    {
        private bool open = true, paused;

        public static LongVoice? Open(Sound sound, float volume, bool loop)
        {
            var music = Raylib.LoadMusicStream(sound.Path);
            if (!Raylib.IsMusicValid(music))
                return null;
            music.Looping = loop;
            Raylib.SetMusicVolume(music, volume);
            Raylib.PlayMusicStream(music);
            return new LongVoice(music);
        }

        /// <summary>Reads on; false once it has ended.</summary>
        public bool Feed()
        {
            if (open && !paused)
            {
                Raylib.UpdateMusicStream(music);
                if (!Raylib.IsMusicStreamPlaying(music))
                    Close();
            }
            return open;
        }

        public float Volume { set { if (open) Raylib.SetMusicVolume(music, value); } }

        public bool Paused
        {
            set
            {
                paused = value;
                if (!open) return;
                if (value) Raylib.PauseMusicStream(music);
                else Raylib.ResumeMusicStream(music);
            }
        }

        public void Stop() => Close();

        public void Close()
        {
            if (open)
                Raylib.UnloadMusicStream(music);
            open = false;
        }
    }
}
