using System.ComponentModel;
using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>A device that reaches the system's clipboard.</summary>
interface IClipboard
{
    string Clipboard { get; set; }
}

public static class Device
{
    const string IdKey = "device.id";
    static string copied = "";

    /// <summary>Made once and stored.</summary>
    public static string Id
    {
        get
        {
            if (Prefs.Get(IdKey) is { } known)
                return known;
            var made = Guid.NewGuid().ToString("N");
            Prefs.Set(IdKey, made);
            Prefs.Save();
            return made;
        }
    }

    public static string Model => $"{RuntimeInformation.OSArchitecture} desktop";
    public static string System => RuntimeInformation.OSDescription;

    /// <summary>Always a local network.</summary>
    public static int Network => 2;

    public static string Clipboard
    {
        get => Devices.Current is IClipboard device ? device.Clipboard : copied;
        set
        {
            copied = value;
            if (Devices.Current is IClipboard device)
                device.Clipboard = value;
        }
    }

    /// <summary>What was asked for last. Only a game with a window really opens it.</summary>
    internal static string? Opened { get; private set; }

    /// <summary>In the system's browser; only whole http and https addresses.</summary>
    public static bool Open(string url)
    {
        if (!Uri.TryCreate(url, UriKind.Absolute, out var address) || address.Scheme is not ("http" or "https"))
            return false;
        Opened = address.AbsoluteUri;
        if (App.Options.Mode != AppMode.Window)
            return true;
        try
        {
            Process.Start(new ProcessStartInfo(address.AbsoluteUri) { UseShellExecute = true })?.Dispose();
            return true;
        }
        catch (Exception e) when (e is Win32Exception or FileNotFoundException)
        {
            Log.Warning("no browser opens: " + e.Message);
            return false;
        }
    }
}
