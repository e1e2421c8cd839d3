using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Engine.Tests;

public class ServiceTests : EngineTest
{
    string Data => Path.Combine(Folder, "data");

    [Fact]
    public void Preferences_survive_a_restart_and_a_broken_file_is_kept_aside()
    {
        Prefs.Set("name", "墨玉");
        Prefs.Save();
        var id = Device.Id;
        Boot();
        Assert.Equal(("墨玉", id), (Prefs.Get("name"), Device.Id));
        Prefs.Set("name", null);
        Prefs.Save();
        Boot();
        Assert.Null(Prefs.Get("name"));
        Boot();
        File.WriteAllText(Path.Combine(Data, "prefs.json"), "{ broken");
        Assert.Null(Prefs.Get("name"));
        Prefs.Set("name", "new");
        Prefs.Save();
        Assert.Equal("{ broken", File.ReadAllText(Directory.GetFiles(Data, "prefs-unreadable-*").Single()));
    }

    [Fact]
    public void A_write_that_fails_keeps_the_old_file()
    {
        Prefs.Set("a", "old");
        Prefs.Save();
        var old = File.ReadAllBytes(Path.Combine(Data, "prefs.json"));
        Directory.CreateDirectory(Path.Combine(Data, "prefs.json.new"));
        Prefs.Set("a", "new");
        Prefs.Save();
        Assert.Equal(old, File.ReadAllBytes(Path.Combine(Data, "prefs.json")));
        Assert.Contains(Said, text => text.Contains("cannot write 'prefs.json'"));
        Assert.Equal("new", Prefs.Get("a"));
        Directory.Delete(Path.Combine(Data, "prefs.json.new"));
        Prefs.Save();
        Assert.NotEqual(old, File.ReadAllBytes(Path.Combine(Data, "prefs.json")));
    }

    sealed class FullDisk : StringWriter
    {
        public override void WriteLine(string? value) => throw new IOException("No space left on device");
    }

    [Fact]
    public void What_can_be_told_to_nobody_still_stands_in_the_log()
    {
        var before = Console.Error;
        try
        {
            Console.SetError(new FullDisk());
            Log.Info("told to nobody");
        }
        finally
        {
            Console.SetError(before);
        }
        using var log = new FileStream(Path.Combine(Data, "log.txt"), FileMode.Open, FileAccess.Read, FileShare.ReadWrite);
        Assert.Contains("told to nobody", new StreamReader(log).ReadToEnd());
    }

    [Theory]
    [InlineData("../out.txt")]
    [InlineData("a/../../out.txt")]
    [InlineData("/etc/out.txt")]
    [InlineData("../data2/out.txt")]
    public void Nothing_is_written_outside_the_data_folder(string file)
    {
        Assert.False(Files.Write(file, [1]));
        Assert.False(File.Exists(Path.GetFullPath(Path.Combine(Data, file))));
        Assert.Null(Files.Read(file));
    }

    [Fact]
    public void Files_come_back_as_written()
    {
        Assert.True(Files.Write("a/b.bin", [1, 2, 3]));
        Assert.Equal([1, 2, 3], Files.Read("a/b.bin"));
        Assert.Equal(["b.bin"], Files.List("a"));
        Put("StreamingAssets/x.bytes", "hi");
        Assert.Equal("hi", Encoding.UTF8.GetString(Assets.Stream("x.bytes")!));
    }

    [Fact]
    public void Answers_of_the_web_tell_their_fault()
    {
        using var listener = new TcpListener(IPAddress.Loopback, 0);
        listener.Start();
        var address = $"http://{listener.LocalEndpoint}/";
        Task.Run(async () =>
        {
            foreach (var head in new[] { "200 OK", "404 Not Found", "200 OK\r\nContent-Encoding: gzip" })
            {
                using var client = await listener.AcceptTcpClientAsync();
                var stream = client.GetStream();
                _ = await stream.ReadAtLeastAsync(new byte[4096], 1);
                await stream.WriteAsync(Encoding.ASCII.GetBytes($"HTTP/1.1 {head}\r\nContent-Length: 2\r\nConnection: close\r\n\r\nok"));
            }
            using var silent = await listener.AcceptTcpClientAsync(); // nobody else keeps its line open
            await Task.Delay(5000);
        });
        var good = Wait(Web.Get(address));
        Assert.Equal((200, "ok", null), (good.Status, good.Text, good.Error));
        var bad = Wait(Web.Post(address, new Dictionary<string, string> { ["a"] = "b" }));
        Assert.Equal((404, false, "ok"), (bad.Status, bad.NetworkError, bad.Text));
        Assert.NotNull(bad.Error);
        Assert.True(Wait(Web.Get(address)).NetworkError); // what says that it is packed, and is not
        Assert.True(Wait(Web.Get(address, 0.1f)).TimedOut);
        Assert.True(Wait(Web.Get("http://127.0.0.1:1/")).NetworkError);
        Assert.True(Wait(Web.Get("no address")).NetworkError);
        var file = Path.Combine(Folder, "f.txt");
        File.WriteAllText(file, "here");
        Assert.Equal("here", Wait(Web.Get(new Uri(file).AbsoluteUri)).Text);

        static WebRequest Wait(WebRequest request)
        {
            Assert.True(Dev.Until(() => request.Done));
            return request;
        }
    }

    [Theory]
    [InlineData("https://example.org/a?b=c", true)]
    [InlineData("file:///etc/passwd", false)]
    [InlineData("javascript:alert(1)", false)]
    [InlineData("/bin/sh", false)]
    public void Only_web_addresses_are_opened(string url, bool opens) => Assert.Equal(opens, Device.Open(url));
}
