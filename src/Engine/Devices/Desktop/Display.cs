using System.Diagnostics.CodeAnalysis;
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

    [LibraryImport("user32", StringMarshalling = StringMarshalling.Utf16)]
    private static partial int MessageBoxW(nint window, string text, string title, uint kind);

    /// <summary>
    /// Ends the program where there is nothing to draw on. Nothing of the game
    /// can say so: no console is seen on Windows, and no language is known yet.
    /// </summary>
    [DoesNotReturn]
    public static void Refuse(string title, string why)
    {
        const int noDisplay = 3;
        const uint error = 0x10;
        Console.Error.WriteLine(why);
        if (OperatingSystem.IsWindows())
            MessageBoxW(0, why, title, error);
        Environment.Exit(noDisplay);
    }

    /// <summary>
    /// Software drawing takes and returns a picture of the screen in each frame; the C library gives it back to the system every time,
    /// unless told to keep it. What is larger, the pages of pictures, must go back, or the heap is full of their holes after an hour;
    /// so it is with a heap for each worker.
    /// </summary>
    public static void KeepMemory()
    {
        const int TrimThreshold = -1,
            MapThreshold = -3,
            MostHeaps = -8;
        if (!OperatingSystem.IsLinux())
            return;
        try
        {
            mallopt(TrimThreshold, 256 << 20);
            mallopt(MapThreshold, Math.Max(4 << 20, 5 * Screen.Width * Screen.Height));
            mallopt(MostHeaps, 2);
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
                return "No display was found. Start the game from a desktop session; "
                    + "without one, install the package xvfb and start it with 'xvfb-run -a'.";
            // stays open: a virtual display starts anew when its last visitor leaves, and would refuse the window meanwhile
            if (glXQueryExtension(display, out _, out _) == 0)
                return "The display cannot draw with OpenGL (GLX). Install the packages libgl1 and libgl1-mesa-dri.";
            glXGetFBConfigs(display, 0, out _);
            return null;
        }
        catch (DllNotFoundException e)
        {
            return "A library for windows is missing. Install the packages libx11-6, "
                + $"libgl1 and libgl1-mesa-dri. ({e.Message.Split('\n')[0]})";
        }
    }
}
