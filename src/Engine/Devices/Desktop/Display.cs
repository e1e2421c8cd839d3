using System.Runtime.InteropServices;

namespace Engine;

/// <summary>The window library ends the process without a word where it finds no display; so look first, and say what is missing.</summary>
static partial class Display
{
    [LibraryImport("libX11.so.6", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint XOpenDisplay(string? name);

    [LibraryImport("libGL.so.1")]
    private static partial int glXQueryExtension(nint display, out int error, out int events);

    [LibraryImport("libGL.so.1")]
    private static partial nint glXGetFBConfigs(nint display, int screen, out int count);

    [LibraryImport("libc")]
    private static partial int mallopt(int what, int value);

    /// <summary>Software drawing takes and returns megabytes in each frame; the C library gives them back to the system every time, unless told to keep them.</summary>
    public static void KeepMemory()
    {
        const int TrimThreshold = -1,
            MapThreshold = -3;
        if (!OperatingSystem.IsLinux())
            return;
        try
        {
            mallopt(TrimThreshold, 256 << 20);
            mallopt(MapThreshold, 32 << 20);
        }
        catch (EntryPointNotFoundException) { } // another C library, other habits
    }

    /// <summary>Null when a window can be opened. Loads the driver, so that the window has less to wait for.</summary>
    public static string? Look()
    {
        if (!OperatingSystem.IsLinux())
            return null;
        try
        {
            var display = XOpenDisplay(null);
            if (display == 0)
                return "No display was found. Start the game from a desktop session; without one, install the package xvfb and start it with 'xvfb-run -a'.";
            // stays open: a virtual display starts anew when its last visitor leaves, and would refuse the window meanwhile
            if (glXQueryExtension(display, out _, out _) == 0)
                return "The display cannot draw with OpenGL (GLX). Install the packages libgl1 and libgl1-mesa-dri.";
            glXGetFBConfigs(display, 0, out _);
            return null;
        }
        catch (DllNotFoundException e)
        {
            return $"A library for windows is missing. Install the packages libx11-6, libgl1 and libgl1-mesa-dri. ({e.Message.Split('\n')[0]})";
        }
    }
}
