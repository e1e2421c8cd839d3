/*
 * Keeps secrets in the operating system's own store, with one `IKeyStore` for each platform. The
 * Linux one runs the `secret-tool` program, the Windows one calls the credential functions of
 * advapi32, and the macOS one calls the keychain functions of the Security framework. They find an
 * entry by service and key, give null when the lookup fails, and delete when the value to write is
 * null. The two native ones pass secrets as UTF-8 bytes and release the system's memory once it
 * has been copied into a string.
 */
using System.ComponentModel;
using System.Diagnostics;
using System.Runtime.InteropServices;
using System.Text;

namespace Engine;

/// <summary>The operating system's store for secrets.</summary>
interface IKeyStore
{
    string? Read(string service, string key);

    /// <summary>null deletes. False when it has not been kept.</summary>
    bool Write(string service, string key, string? value);
}

/// <summary>The desktop's key store, through its own tool, where that is installed.</summary>
sealed class LinuxKeys : IKeyStore
{
    public string? Read(string service, string key) => Tool(null, "lookup", "service", service, "key", key);

    /// <summary>
    /// `Tool` gives the output, perhaps empty, on exit code 0 and null otherwise, so the null test
    /// means success.
    /// </summary>
    public bool Write(string service, string key, string? value) =>
        value is null
            ? Tool(null, "clear", "service", service, "key", key) is not null
            : Tool(value, "store", "--label", service, "service", service, "key", key) is not null;

    /// <summary>The secret goes through the pipe, never through the arguments, which others can read.</summary>
    static string? Tool(string? input, params string[] arguments)
    {
        try
        {
            using var tool = Process.Start(
                new ProcessStartInfo("secret-tool", arguments)
                {
                    RedirectStandardInput = true,
                    RedirectStandardOutput = true,
                    RedirectStandardError = true,
                }
            );
            if (tool is null)
                return null;
            if (input is not null)
                tool.StandardInput.Write(input);
            // The end of the input tells the tool that the secret is complete; without it a store
            // would go on waiting.
            tool.StandardInput.Close();
            // Reading starts before the wait, so a tool with much output cannot block on a full
            // pipe.
            var output = tool.StandardOutput.ReadToEndAsync();
            // The caller is blocked meanwhile, so a tool that hangs is killed after three seconds
            // and counts as failed.
            if (!tool.WaitForExit(3000))
            {
                tool.Kill();
                return null;
            }
            return tool.ExitCode == 0 ? output.Result : null;
        }
        catch (Exception e) when (e is Win32Exception or IOException or InvalidOperationException)
        {
            // `Process.Start` throws a `Win32Exception` when the tool is not installed, which
            // counts as no answer.
            return null;
        }
    }
}

/// <summary>The credentials of the signed-in user.</summary>
sealed unsafe partial class WindowsKeys : IKeyStore
{
    const uint Generic = 1,
        ThisMachine = 2;

    /// <summary>
    /// Laid out as the native structure: the order and width of the fields must stay, or the system
    /// reads the wrong offsets.
    /// </summary>
    struct Credential
    {
        public uint Flags,
            Type;
        public char* Target,
            Comment;
        public uint WrittenLow,
            WrittenHigh,
            Size;
        public byte* Secret;
        public uint Persist,
            AttributeCount;
        public void* Attributes;
        public char* Alias,
            User;
    }

    [LibraryImport("advapi32", EntryPoint = "CredReadW", StringMarshalling = StringMarshalling.Utf16)]
    private static partial int CredRead(string target, uint type, uint flags, out Credential* credential);

    [LibraryImport("advapi32", EntryPoint = "CredWriteW")]
    private static partial int CredWrite(Credential* credential, uint flags);

    [LibraryImport("advapi32", EntryPoint = "CredDeleteW", StringMarshalling = StringMarshalling.Utf16)]
    private static partial int CredDelete(string target, uint type, uint flags);

    [LibraryImport("advapi32")]
    private static partial void CredFree(void* credential);

    /// <summary>
    /// The service "Game" and the key "token" give "Game/token".
    /// </summary>
    static string Target(string service, string key) => $"{service}/{key}";

    public string? Read(string service, string key)
    {
        // Zero means failure, a missing entry included. Only after success is there memory to hand
        // to `CredFree`.
        if (CredRead(Target(service, key), Generic, 0, out var found) == 0)
            return null;
        var secret = Encoding.UTF8.GetString(found->Secret, (int)found->Size);
        CredFree(found);
        return secret;
    }

    public bool Write(string service, string key, string? value)
    {
        if (value is null)
            return CredDelete(Target(service, key), Generic, 0) != 0;
        var secret = Encoding.UTF8.GetBytes(value);
        // Pins the strings and bytes, so the collector cannot move them during the call. The
        // pointers in `credential` are valid only inside this block. An empty secret pins as a
        // null pointer, which goes with a size of 0.
        fixed (
            char* target = Target(service, key),
                user = key
        )
        fixed (byte* bytes = secret)
        {
            var credential = new Credential
            {
                Type = Generic,
                Target = target,
                User = user,
                Secret = bytes,
                Size = (uint)secret.Length,
                Persist = ThisMachine,
            };
            return CredWrite(&credential, 0) != 0;
        }
    }
}

/// <summary>The user's keychain.</summary>
sealed unsafe partial class MacKeys : IKeyStore
{
    const string Security = "/System/Library/Frameworks/Security.framework/Security",
        Foundation = "/System/Library/Frameworks/CoreFoundation.framework/CoreFoundation";

    [LibraryImport(Security, StringMarshalling = StringMarshalling.Utf8)]
    private static partial int SecKeychainFindGenericPassword(
        nint keychain,
        uint serviceLength,
        string service,
        uint accountLength,
        string account,
        out uint length,
        out byte* secret,
        out nint item
    );

    [LibraryImport(Security, StringMarshalling = StringMarshalling.Utf8)]
    private static partial int SecKeychainAddGenericPassword(
        nint keychain,
        uint serviceLength,
        string service,
        uint accountLength,
        string account,
        uint length,
        byte[] secret,
        nint item
    );

    [LibraryImport(Security)]
    private static partial int SecKeychainItemFreeContent(nint attributes, void* secret);

    [LibraryImport(Security)]
    private static partial int SecKeychainItemDelete(nint item);

    [LibraryImport(Foundation)]
    private static partial void CFRelease(nint item);

    /// <summary>
    /// The keychain counts UTF-8 bytes, not characters: "é" is one character but counts 2.
    /// </summary>
    static uint Length(string text) => (uint)Encoding.UTF8.GetByteCount(text);

    public string? Read(string service, string key) => Find(service, key, delete: false);

    static string? Find(string service, string key, bool delete)
    {
        if (SecKeychainFindGenericPassword(0, Length(service), service, Length(key), key, out var length, out var bytes, out var item) != 0)
            return null;
        // Copied before the next line frees the buffer.
        var secret = Encoding.UTF8.GetString(bytes, (int)length);
        _ = SecKeychainItemFreeContent(0, bytes);
        if (delete)
            _ = SecKeychainItemDelete(item);
        // The reference is still ours after a delete, so it is released on both ways.
        CFRelease(item);
        return secret;
    }

    public bool Write(string service, string key, string? value)
    {
        // The keychain refuses to add a second entry for the same service and account, so the old
        // one goes first. For null that is the whole job, and the answer is true only if there was
        // an entry.
        var old = Find(service, key, delete: true);
        if (value is null)
            return old is not null;
        var secret = Encoding.UTF8.GetBytes(value);
        return SecKeychainAddGenericPassword(0, Length(service), service, Length(key), key, (uint)secret.Length, secret, 0) == 0;
    }
}
