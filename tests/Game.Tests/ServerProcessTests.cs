using System.Net;
using Desktop.Game;
using ProtoBase;

namespace Game.Tests;

public sealed class ServerProcessTests : IDisposable
{
    readonly string m_data = Directory.CreateTempSubdirectory("beside").FullName;

    ServerProcess Start(string word, string data, bool english = true) =>
        new(
            Path.GetFullPath(Path.Combine(AppContext.BaseDirectory, "../../LocalServer/release/LocalServer.dll")),
            word,
            Path.GetFullPath(Path.Combine(AppContext.BaseDirectory, "../../../content")),
            "",
            data,
            english,
            developer: false,
            guide: false,
            updates: null
        );

    /// <summary>Another user of the machine sees ports and command lines, another program of the player is given the word.</summary>
    [Fact]
    public async Task Only_who_was_given_the_word_is_answered_also_by_the_next_server()
    {
        string word = WorldSecret.NewWord();
        using var server = Start(word, m_data);
        using var http = new HttpClient();
        for (int life = 0; life < 2; life++)
        {
            Assert.True(SpinWait.SpinUntil(() => !server.IsAway, TimeSpan.FromSeconds(30)));
            var asked = new Uri(server.Address + "/dir?uin=1");
            Assert.True(asked.Port < 32768, "a connection of another program could take its port while it is away");
            using var stranger = await http.GetAsync(asked);
            using var friend = await http.GetAsync(new WorldSecret(word).Sign(asked));
            Assert.Equal((HttpStatusCode.Forbidden, HttpStatusCode.OK), (stranger.StatusCode, friend.StatusCode));
            if (OperatingSystem.IsLinux())
                Assert.DoesNotContain(word, CommandLineOf(m_data));
            if (life == 0)
                server.Say("kill");
        }
    }

    [Theory]
    [InlineData(true, "The folder of the save cannot be written")]
    [InlineData(false, "存档文件夹无法写入")]
    public void A_save_that_cannot_be_written_is_told_with_its_folder(bool english, string words)
    {
        string data = Path.Combine(m_data, "a file");
        File.WriteAllText(data, "");
        using var server = Start("x", data, english);
        Assert.True(SpinWait.SpinUntil(() => server.IsUp, TimeSpan.FromSeconds(30)));
        Assert.Null(server.Address);
        Assert.StartsWith(words, server.Notice);
        Assert.EndsWith(data, server.Notice);
    }

    static string CommandLineOf(string argument)
    {
        foreach (string process in Directory.GetDirectories("/proc").Where(name => char.IsDigit(name[^1])))
            try
            {
                if (File.ReadAllText(process + "/cmdline") is var line && line.Contains(argument))
                    return line;
            }
            catch (IOException) { } // it has just ended
        throw new InvalidOperationException("the server does not run");
    }

    public void Dispose() => Directory.Delete(m_data, recursive: true);
}
