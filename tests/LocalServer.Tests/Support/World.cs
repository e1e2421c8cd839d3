using System.Collections.Concurrent;
using System.Text.Json;
using System.Text.RegularExpressions;

namespace LocalServer.Tests;

/// <summary>A server with a folder of its own, which can be started again on what it has kept.</summary>
sealed partial class World : IDisposable
{
    readonly bool m_developer,
        m_guide;
    readonly ConcurrentBag<Client> m_clients = [];
    bool m_runs;
    readonly string m_data = Directory.CreateTempSubdirectory("world").FullName;

    public static readonly string Content = FindContent();

    public World(bool developer = false, bool guide = false)
    {
        (m_developer, m_guide) = (developer, guide);
        Server = Start();
    }

    public Server Server { get; private set; }

    static string FindContent()
    {
        var folder = new DirectoryInfo(AppContext.BaseDirectory);
        while (!File.Exists(Path.Combine(folder.FullName, "Game.slnx")))
            folder = folder.Parent ?? throw new DirectoryNotFoundException("Game.slnx");
        return Path.Combine(folder.FullName, "artifacts/content");
    }

    Server Start()
    {
        var server = new Server(new Options(0, m_data, Content, English: true, Developers: m_developer ? "dev" : "", m_guide));
        server.Start();
        m_runs = true;
        return server;
    }

    void End()
    {
        if (m_runs)
            Server.Dispose();
        m_runs = false;
    }

    /// <param name="meanwhile">What happens to the save while no server runs.</param>
    public void Restart(Action<string>? meanwhile = null)
    {
        End();
        meanwhile?.Invoke(Path.Combine(m_data, "world.db"));
        Server = Start();
    }

    /// <summary>For shared fights, in which time passes so much faster than for people.</summary>
    public async Task<List<Client>> Enter(double speed, params string[] names)
    {
        Server.Rooms.Speed = speed;
        new Host(() => Server.Rooms.Now).Register();
        var clients = new List<Client>();
        foreach (string name in names)
            clients.Add(await Enter(name));
        return clients;
    }

    sealed class Host(Func<double> now) : BattleCore.BattleFileDriver(Content)
    {
        public override double GetEngineRealTime() => now();
    }

    public async Task<string> Get(string path)
    {
        using var http = new HttpClient();
        return await http.GetStringAsync(Server.Secret.Sign(new(Server.Address + path)));
    }

    public async Task<(uint Uin, string Key)> Authenticate(string name, string password = "")
    {
        using var json = System.Text.Json.JsonDocument.Parse(await Get($"/auth?uuid={name}&passwd={password}"));
        return json.RootElement.GetProperty("ret").GetInt32() != 0
            ? default
            : (json.RootElement.GetProperty("uin").GetUInt32(), json.RootElement.GetProperty("loginkey").GetString()!);
    }

    /// <summary>It ends with the world at the latest.</summary>
    public Client Connect()
    {
        var client = new Client(Server);
        m_clients.Add(client);
        return client;
    }

    /// <summary>What the server keeps for who plays there.</summary>
    public Players.Role RoleOf(Client client) => Server.Accounts.RoleById(client.Role.BaseData.RoleID)!;

    /// <summary>Through the login, with a new role if there is none.</summary>
    public async Task<Client> Enter(string name)
    {
        var (uin, key) = await Authenticate(name);
        var client = Connect();
        client.Uin = uin;
        var login = client.Ask<CSActLoginRes>(new CSActLoginReq { Uin = uin, LoginKey = key });
        ulong role = login.UinInfo.RoleID;
        if (role == 0)
            role = client.Ask<CSRoleCreateRes>(new CSRoleCreateReq { BodyType = 1, RoleName = name }).RoleID;
        client.Role = client.Ask<CSRoleLoginRes>(new CSRoleLoginReq { RoleID = role }).RoleData;
        return client;
    }

    /// <summary>As after a lost connection, or at midnight. The server may still be busy with what the role has asked last.</summary>
    public void EnterAgain(Players.Role role)
    {
        var player = Server.Sessions.Of(role.Uin);
        lock (player.Lock)
            Server.Game.Enter(player);
    }

    /// <summary>Who has played for so many days and has all functions open: no first days are in the way.</summary>
    public Players.Role OldHand(Client client, int days = 60)
    {
        var role = RoleOf(client);
        role.CreateTime -= (uint)days * Clock.DaySeconds;
        role.HasEverything = true;
        EnterAgain(role);
        return role;
    }

    /// <summary>Of all that is paid with, as much as anybody could need.</summary>
    public void Fill(Players.Role role)
    {
        const uint much = 1_000_000;
        role.LastStaminaTime = Clock.Now;
        foreach (var goods in Server.Tables.Rows<GoodsConfig>())
            role.Items[(uint)goods.ItemID] = 999;
        foreach (var money in Enum.GetValues<CurrencyType>())
            role.Earn(money, much - Math.Min(much, role.Held(money)));
    }

    /// <summary>Others act while he is busy; what he does himself comes after that.</summary>
    public void WhileBusy(Players.Role role, Action others, Action? own = null)
    {
        lock (Server.PlayerOf(role.Id)!.Lock)
        {
            var thread = new Thread(() => others());
            thread.Start();
            thread.Join();
            own?.Invoke();
        }
    }

    /// <summary>The disk holds him as he is.</summary>
    public async Task Keep(Players.Role role)
    {
        Server.Accounts.Save(role);
        Assert.True(await Players.Store.End()!);
    }

    /// <summary>After a full disk: whatever has waited for it is written.</summary>
    public void MakeRoom()
    {
        Server.Faults.Do("well");
        Assert.True(SpinWait.SpinUntil(() => !Server.Accounts.Refuses, 10000));
    }

    /// <summary>Goes on while he plays.</summary>
    [GeneratedRegex(
        """
            "(seconds here|LastLogoutTime)":\d+|,
            """
    )]
    private static partial Regex Time();

    /// <summary>All that is kept of a role.</summary>
    public static string Kept(Players.Role role) => JsonSerializer.Serialize(role, Players.SaveFile.Json);

    /// <summary>The same, to be compared.</summary>
    public static string State(Players.Role role) => WithoutTimes(Kept(role));

    /// <summary>He is again as he was.</summary>
    public static void Restore(Players.Role role, string kept)
    {
        lock (role.Guard!)
            role.Become(JsonSerializer.Deserialize<Players.Role>(kept, Players.SaveFile.Json)!);
    }

    public static string WithoutTimes(string state) => Time().Replace(state, "");

    public void Dispose()
    {
        foreach (var client in m_clients)
            client.Dispose();
        End();
        Directory.Delete(m_data, recursive: true);
        Shared.IsWhole(Server);
    }
}
