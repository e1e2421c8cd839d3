using System.Net;
using System.Text.Json;

namespace LocalServer.Tests;

public sealed class ContentTests : IDisposable
{
    readonly string m_folder = Directory.CreateTempSubdirectory("updates").FullName;

    [Fact]
    public async Task A_program_hears_what_is_new_and_gets_only_bundles_and_lists()
    {
        string updates = Path.Combine(m_folder, "updates");
        Directory.CreateDirectory(Path.Combine(updates, "ab"));
        File.WriteAllBytes(Path.Combine(updates, "ab/root.bytes"), AssetMd5List.Write([], "1.7"));
        foreach (string file in new[] { "ab/ui.ab", "ab/secret.txt", "outside.ab" })
            File.WriteAllText(Path.Combine(updates, file), "x");
        using var server = new Server(new Options(0, Path.Combine(m_folder, "data"), World.Content, English: true, Updates: updates));
        server.Start();
        using var http = new HttpClient();
        Uri Signed(string path) => server.Secret.Sign(new(server.Address + path));

        foreach (
            var (told, update, version) in new[]
            {
                ("1.0.1.6", 1, "1.0.1.7"),
                ("1.0.1.7", 0, "1.0.1.7"),
                ("1.0", 1, "1.0.1.7"),
                ("1.0.1.7&repairClient=1", 4, "1.0.1.7"),
            }
        )
        {
            using var answer = JsonDocument.Parse(await http.GetStringAsync(Signed($"/version?ver={told}")));
            Assert.Equal(
                (update, version),
                (answer.RootElement.GetProperty("update").GetInt32(), answer.RootElement.GetProperty("version").GetString())
            );
        }
        Assert.Equal("x", await http.GetStringAsync(Signed("/content/ui.ab")));
        foreach (string name in new[] { "secret.txt", "..%2Foutside.ab", "%2E%2E/outside.ab", "none.ab", "" })
            Assert.Equal(HttpStatusCode.NotFound, (await http.GetAsync(Signed($"/content/{name}"))).StatusCode);
    }

    [Fact]
    public async Task Patience_pays_once()
    {
        using var world = new World();
        using var client = await world.Enter("porter");
        uint before = world.RoleOf(client).Diamond;
        Assert.NotEmpty(client.Ask<CSDownloadRackRewardRes>(new CSDownloadRackRewardReq()).BootyAwardList.AwardItem);
        uint after = world.RoleOf(client).Diamond;
        Assert.True(after > before);
        Assert.Equal(TakenAlready, client.Try(new CSDownloadRackRewardReq()));
        Assert.Equal(after, world.RoleOf(client).Diamond);
    }

    public void Dispose() => Directory.Delete(m_folder, recursive: true);
}
