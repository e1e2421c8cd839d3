using System.Net;
using Desktop.Game;
using ProtoBase;

namespace Game.Tests;

public sealed class ServerProcessTests : IDisposable
{
    readonly string m_data = Directory.CreateTempSubdirectory("beside").FullName;

    ServerProcess Start(string word) =>
        new(
            Path.GetFullPath(Path.Combine(AppContext.BaseDirectory, "../../LocalServer/release/LocalServer.dll")),
            word,
            Path.GetFullPath(Path.Combine(AppContext.BaseDirectory, "../../../content")),
            "",
            m_data,
            english: true,
            developer: false,
            guide: false,
            updates: null
        );

    /// <summary>Another user of the machine sees ports and command lines, another program of the player is given the word.</summary>
    [Fact]
    public async Task Only_who_was_given_the_word_is_answered_also_by_the_next_server()
    {
        string word = WorldSecret.NewWord();
        using var server = Start(word);
        using var http = new HttpClient();
        for (int life = 0; life < 2; life++)
        {
            Assert.True(SpinWait.SpinUntil(() => !server.IsAway, TimeSpan.FromSeconds(30)));
            var asked = new Uri(server.Address + "/dir?uin=1");
            using var stranger = await http.GetAsync(asked);
            using var friend = await http.GetAsync(new WorldSecret(word).Sign(asked));
            Assert.Equal((HttpStatusCode.Forbidden, HttpStatusCode.OK), (stranger.StatusCode, friend.StatusCode));
            if (OperatingSystem.IsLinux())
                Assert.DoesNotContain(word, CommandLineOf(m_data));
            if (life == 0)
                server.Say("kill");
        }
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
