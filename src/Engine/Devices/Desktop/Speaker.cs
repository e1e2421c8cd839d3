using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Engine;

/// <summary>
/// Feeds the sound device. Looking for one takes a while, so it happens beside the start; without one the game is silent.
/// </summary>
static unsafe partial class Speaker
{
    const int Rate = 48000;

    public static readonly Voices Voices = new(Rate);
    static Task<bool>? opening;

    public static void Open() => opening ??= Task.Run(Start);

    public static void Close()
    {
        if (opening is null || !opening.Result)
            return;
        Raylib.CloseAudioDevice();
        opening = null;
    }

    [LibraryImport("libasound.so.2")]
    private static partial int snd_lib_error_set_handler(delegate* unmanaged[Cdecl]<nint, int, nint, int, nint, void> handler);

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Ignore(nint file, int line, nint function, int error, nint format) { }

    /// <summary>Without a sound card the system's library writes pages of complaints; one line of ours says it all.</summary>
    static void Hush()
    {
        if (!OperatingSystem.IsLinux())
            return;
        try
        {
            snd_lib_error_set_handler(&Ignore);
        }
        catch (Exception e) when (e is DllNotFoundException or EntryPointNotFoundException) { }
    }

    static bool Start()
    {
        Hush();
        Raylib.SetTraceLogLevel(TraceLogLevel.Error);
        Raylib.InitAudioDevice();
        if (!Raylib.IsAudioDeviceReady())
        {
            Log.Info("No sound device was found: the game is silent.");
            return false;
        }
        var stream = Raylib.LoadAudioStream(Rate, 32, 2);
        Raylib.SetAudioStreamVolume(stream, 1 / 0.6875f); // a stream in the middle comes out at that much
        Raylib.SetAudioStreamCallback(stream, &Feed);
        Raylib.PlayAudioStream(stream);
        return true;
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Feed(void* buffer, uint frames) => Voices.Mix(new((float*)buffer, (int)frames * 2));
}
