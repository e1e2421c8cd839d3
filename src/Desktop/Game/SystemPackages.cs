using System.Runtime.InteropServices;

namespace Desktop.Game;

/// <summary>Libraries that a packed game takes from Linux. Without them .NET ends the program in words that help nobody.</summary>
static class SystemPackages
{
    static readonly (string Package, string[] Files)[] needed =
    [
        ("libfontconfig1", ["libfontconfig.so.1"]),
        ("libssl3", ["libssl.so.3", "libssl.so.1.1"]),
    ];

    public static string[] Missing =>
        OperatingSystem.IsLinux()
            ? [.. needed.Where(one => !one.Files.Any(file => NativeLibrary.TryLoad(file, out _))).Select(one => one.Package)]
            : [];
}
