using System.Security.Cryptography;
using System.Text;

namespace ProtoBase;

/// <summary>How bundles are named and enciphered: the same for those who pack them and for those who open them.</summary>
public static class AssetBundleUtil
{
    public const string Extension = ".ab";

    /// <summary>Which bundle holds an asset, and which ones that one needs.</summary>
    public const string ResourcesFile = "resources.bytes",
        DependsFile = "deps.bytes";

    /// <summary>Bundles that stay open, one a line, and the files of enciphered ones.</summary>
    public const string NeverExpireFile = "never_expire.bytes",
        EnciphersFile = "enc_list.bytes";

    /// <summary>Files that a game may start without, the first to come first.</summary>
    public const string PriorityFile = "priority_list.bytes";

    /// <summary>"UI/Icons/Gold" is ui_icons_gold. A name without a folder is a key already.</summary>
    public static string GetPathHash(string path) =>
        path.AsSpan().IndexOfAny('/', '\\') < 0 ? path : path.Replace('/', '_').Replace('\\', '_').ToLowerInvariant();

    public static string GetAssetBundleFileName(string key) => key + Extension;

    /// <summary>A bundle or a list. Whatever else somebody names, a folder or a program, is none of ours.</summary>
    public static bool IsFileName(string name) =>
        (name.EndsWith(Extension, StringComparison.Ordinal) || name.EndsWith(".bytes", StringComparison.Ordinal))
        && name[0] != '.'
        && !name.AsSpan().ContainsAnyExcept(s_nameLetters);

    static readonly System.Buffers.SearchValues<char> s_nameLetters = System.Buffers.SearchValues.Create(
        "abcdefghijklmnopqrstuvwxyz0123456789_-."
    );

    public static string Md5Sum(ReadOnlySpan<byte> bytes) => Convert.ToHexStringLower(MD5.HashData(bytes));

    /// <summary>The words of a key as the settings write it.</summary>
    public static uint[] GetEncodeKey(string key) => FastXXTEA.ToUInt32Array(Encoding.UTF8.GetBytes(key), includeLength: false);

    /// <summary>In place.</summary>
    public static byte[] EncodeAb(byte[] bundle, string key) => FastXXTEA.DoxxV2(bundle, 0, bundle.Length, GetEncodeKey(key));

    public static byte[] DecodeAb(byte[] bundle, string key) => FastXXTEA.Dexx(bundle, GetEncodeKey(key));
}
