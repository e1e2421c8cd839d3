using System.Text.Json.Nodes;
using LocalServer.Players;
using Microsoft.Data.Sqlite;

namespace LocalServer.Tests;

/// <summary>What is kept stays readable: for later versions, and after damage.</summary>
public class SaveTests
{
    static string Fixture => StoredExampleTests.Read("role");

    static void Change(string file, string sql, params (string, object)[] values)
    {
        using var save = SaveFile.Connect(file);
        using var command = SaveFile.Command(save, sql, values);
        command.ExecuteNonQuery();
    }

    /// <summary>As if another build had written it, in that version.</summary>
    static Action<string> Holds(string state, int version) =>
        file => Change(file, $"UPDATE role SET state = $state; PRAGMA user_version={version}; PRAGMA application_id=1", ("$state", state));

    [Fact]
    public async Task A_role_of_an_older_version_keeps_all_it_had()
    {
        using var world = new World();
        (await world.Enter("old")).Dispose();
        // it names all that was ever stored: whoever renames or removes a property adds a step to Migrations
        world.Restart(Holds(Fixture, 2));
        var role = world.Server.Accounts.RoleOf(1001)!;
        Assert.Equal(("Old Reed", 34, 30u, true), (role.Name, role.Level, role.Mount.Level, role.Mount.IsUsed));

        world.Restart(
            Holds(
                """
                {"Id":1000001, "Uin":1001, "Name":"Elder", "Level":12, "Mount":{"Level":5, "IsRidden":true}, "Forgotten":1,
                 "Run":{"Chapter":2, "Hp":70, "Mp":3, "Skills":[5]}}
                """,
                0
            )
        );
        role = world.Server.Accounts.RoleOf(1001)!;
        Assert.Equal(("Elder", 5u, true), (role.Name, role.Mount.Level, role.Mount.IsUsed));
        Assert.Equal((70, 3, 5u), (role.Run!.StartHp, role.Run.StartMp, role.Run.StartSkills[0]));
        world.Restart();
        Assert.True(world.Server.Accounts.RoleOf(1001)!.Mount.IsUsed);
    }

    [Fact]
    public async Task Who_had_paid_for_places_in_his_bag_gets_his_money_back_once()
    {
        using var world = new World();
        (await world.Enter("packer")).Dispose();
        world.Restart(
            Holds(
                """
                {"Id":1000001, "Uin":1001, "Name":"Packer", "Level":12, "Diamond":5, "BagPurchases":12, "BagGifts":10, "Items":{"200306":1, "200101":4},
                 "Sacred":{"Purchases":1}}
                """,
                2
            )
        );
        world.Restart();
        var role = world.Server.Accounts.RoleOf(1001)!;
        Assert.Equal([200101u], role.Items.Keys);
        Assert.Equal([1100 + 2 * 200 + 20, 3 * 2000], Assert.Single(role.Letters).Value.Gifts.Select(gift => gift.AwardItemCnt));
        using var client = await world.Enter("packer");
        Assert.Equal(0, client.Ask<CSMailGetAttachRes>(new CSMailGetAttachReq { MailID = role.Letters.Keys.First() }).Result.Ret);
        Assert.Equal(5u + 1520, world.RoleOf(client).Diamond);
    }

    /// <summary>The last version that is older did send, and knows so by the first days.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public async Task Events_of_an_older_version_send_what_they_owe_only_if_it_sent_letters_itself(bool hasSent)
    {
        const int thirdWednesday = 16,
            monthly = 120,
            urns = 26;
        const ulong leftovers = 5030;
        CycleDay.Begin(thirdWednesday);
        using var world = new World();
        using (var client = await world.Enter("veteran"))
        {
            var old = world.OldHand(client);
            old.Letters.Clear();
            if (!hasSent)
                old.Counts.Forget("brave road settled");
            old.Runs[urns].Forget("kind of urns"); // it did not say which
            old.Did(Players.Deed.SpendDiamonds, 30000);
            world.Server.Accounts.Save(old);
        }
        Clock.Ahead += 3 * Clock.DaySeconds;
        world.Restart(file => Change(file, "PRAGMA user_version=3; PRAGMA application_id=1"));
        using var again = await world.Enter("veteran");
        again.Ask<CSHeatBeatRes>(new CSHeatBeatReq());
        var role = world.RoleOf(again);
        Assert.Equal(hasSent, role.Letters.ContainsKey(leftovers));
        Assert.Equal((1, 0), (role.Runs[urns].Ever("leftovers sent"), role.Runs[monthly].Ever("leftovers sent")));
    }

    [Fact]
    public async Task What_this_version_does_not_know_stops_the_start_and_stays()
    {
        using var world = new World();
        (await world.Enter("new")).Dispose();
        string state = """{"Id":1000001, "Uin":1001, "Name":"Newer", "Airship":{"Level":9}}""",
            file = "";
        Assert.Contains("Airship", Assert.Throws<ShutException>(() => world.Restart(Holds(state, Migrations.Latest))).Message);
        var newer = Assert.Throws<ShutException>(() =>
            world.Restart(save => Change(file = save, $"PRAGMA user_version={Migrations.Latest + 1}"))
        );
        Assert.Contains("更新", newer.Words(english: false));
        // so does what players share
        string book =
            $"UPDATE role SET state = $state; PRAGMA user_version={Migrations.Latest}; INSERT INTO shared VALUES ('tower pairs 2', ";
        string known = """{"Id":1000001, "Uin":1001, "Name":"Newer"}""";
        Assert.Contains(
            "Prize",
            Assert
                .Throws<ShutException>(() => world.Restart(save => Change(save, book + """'{"Floor":3, "Prize":1}')""", ("$state", known))))
                .Message
        );
        Change(file, "UPDATE role SET state = $state", ("$state", state));
        using var kept = SaveFile.Connect(file);
        using var command = SaveFile.Command(kept, "SELECT state FROM role");
        Assert.Equal(state, command.ExecuteScalar());
    }

    [Fact]
    public void Steps_rename_in_depth_and_in_all_counts()
    {
        var role = JsonNode.Parse(Fixture)!;
        foreach (
            var step in (Action<string, JsonNode>[])
                [
                    Migrations.Rename("Mount", "Horse"),
                    Migrations.Rename("Pieces.Star", "Shine"),
                    Migrations.Rename("Runs.*.Since", "From"),
                    Migrations.RenameCount("partners ", "companions "),
                    Migrations.RenameCount("a", "b"),
                ]
        )
            step("role", role);
        Assert.Equal(30, (int)role["Horse"]!["Level"]!);
        Assert.Null(role["Mount"]);
        Assert.NotNull(role["Pieces"]![0]!["Shine"]);
        Assert.NotNull(role["Runs"]!["0"]!["From"]);
        Assert.Equal(7, (int)role["Counts"]!["Of"]!["companions led"]!);
        Assert.NotNull(role["Runs"]!["0"]!["OfDay"]!["b"]);
        Assert.NotNull(role["Runs"]!["0"]!["Last"]!["Of"]!["b"]);

        var leagues = JsonNode.Parse(StoredExampleTests.Read("books"))!["leagues"]!;
        Migrations.Rename("Members.*.Score", "Points", "leagues")("leagues", leagues);
        Assert.NotNull(leagues[0]!["Members"]!["0"]!["Points"]);
    }

    public static TheoryData<string> Damages => ["half", "noise", "empty", "role", "shared", "type"];

    /// <summary>One that cannot be opened, and one of which a row is spoilt.</summary>
    static void Damage(string file, string how)
    {
        switch (how)
        {
            case "half":
                using (var open = File.OpenWrite(file))
                    open.SetLength(open.Length / 2);
                break;
            case "noise":
                byte[] noise = new byte[50000];
                new Random(3).NextBytes(noise);
                File.WriteAllBytes(file, noise);
                break;
            case "empty":
                File.WriteAllBytes(file, []);
                break;
            case "role":
                Change(file, "UPDATE role SET state = substr(state, 1, 300) || '#' || substr(state, 302) WHERE uin = 1001");
                break;
            case "shared":
                Change(file, "UPDATE shared SET state = '[{' WHERE key = 'leagues'");
                break;
            case "type":
                Change(file, """UPDATE shared SET state = '[{"Members":5}]' WHERE key = 'leagues'""");
                break;
        }
    }

    [Theory]
    [MemberData(nameof(Damages))]
    public async Task A_damaged_save_is_set_aside_and_the_world_goes_on(string how)
    {
        using var world = new World();
        foreach (string name in (string[])["first", "second"])
            using (var client = await world.Enter(name))
                world.RoleOf(client).Gold = 700;
        world.Server.Leagues.Save();
        foreach (var role in world.Server.Accounts.Roles())
            world.Server.Accounts.Save(role);
        world.Restart(); // keeps this as the last good state
        Assert.False(world.Server.Accounts.IsMended);
        using (var client = await world.Enter("second"))
        {
            world.RoleOf(client).Gold = 900;
            world.Server.Accounts.Save(world.RoleOf(client));
        }

        string folder = world.Server.Options.Data;
        world.Restart(file => Damage(file, how));

        Assert.True(world.Server.Accounts.IsMended);
        Assert.Single(Directory.GetFiles(folder, "*.damaged-*"));
        using (var client = await world.Enter("first"))
            Assert.Equal(700u, world.RoleOf(client).Gold);
        using (var client = await world.Enter("second"))
            Assert.Equal(how is "role" or "shared" or "type" ? 900u : 700u, world.RoleOf(client).Gold);
        world.Restart();
        Assert.False(world.Server.Accounts.IsMended);
    }

    [Fact]
    public async Task Without_a_backup_all_other_rows_are_kept()
    {
        using var world = new World();
        foreach (string name in (string[])["first", "second"])
            (await world.Enter(name)).Dispose();
        world.Restart(file =>
        {
            File.Delete(Path.ChangeExtension(file, ".backup.db"));
            Damage(file, "role");
        });
        Assert.Null(world.Server.Accounts.RoleOf(1001));
        Assert.Equal("second", world.Server.Accounts.RoleOf(1002)!.Name);
        using var again = await world.Enter("first"); // the account has outlived its role
        Assert.Equal(1001u, again.Uin);
    }

    /// <summary>It would have no password for him.</summary>
    [Fact]
    public async Task A_hero_who_has_lost_his_account_waits_for_no_stranger_but_for_who_plays_alone()
    {
        using var world = new World();
        (await world.Enter("alone")).Dispose();
        world.Restart(file => Change(file, "DELETE FROM account"));
        using (var back = await world.Enter("again"))
            Assert.Equal("alone", world.RoleOf(back).Name);
        (await world.Enter("second")).Dispose();
        foreach (string lost in (string[])["DELETE FROM account WHERE name = 'second'", "DELETE FROM account"])
        {
            world.Restart(file => Change(file, lost));
            using var stranger = await world.Enter("stranger" + lost.Length);
            Assert.Equal("stranger" + lost.Length, world.RoleOf(stranger).Name);
        }
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public async Task A_damaged_book_that_nobody_has_whole_begins_anew(bool hasBackup)
    {
        using var world = new World();
        using (var client = await world.Enter("first"))
            world.Server.Accounts.Share("arena", new ArenaBook { Week = 7 });
        string aside = "";
        world.Restart(file =>
        {
            string backup = Path.ChangeExtension(file, ".backup.db");
            aside = Path.GetDirectoryName(file)!;
            // an older version took both for sound
            const string spoil = """INSERT OR REPLACE INTO shared VALUES ('urns', '{"Now":5}'); PRAGMA application_id=1""";
            Change(file, spoil);
            File.Delete(backup);
            if (!hasBackup)
                return;
            File.Copy(file, backup);
            Change(file, "UPDATE role SET state = '{'");
        });
        Assert.True(world.Server.Accounts.IsMended);
        Assert.Single(Directory.GetFiles(aside, "*.damaged-*"));
        Assert.Null(world.Server.Accounts.Shared<UrnBook>("urns"));
        Assert.Equal(7, world.Server.Accounts.Shared<ArenaBook>("arena")!.Week);
        Assert.Equal("first", world.Server.Accounts.RoleOf(1001)!.Name);
    }

    [Fact]
    public void A_book_that_is_damaged_later_does_not_stop_play()
    {
        using var world = new World();
        world.Restart(file => Change(file, """INSERT INTO shared VALUES ('urns', '{"Now":5}')"""));
        var accounts = world.Server.Accounts;
        Assert.Null(accounts.Shared<UrnBook>("urns"));
        accounts.Share("urns", new UrnBook { Since = 3 });
        string file = "";
        world.Restart(save => file = save);
        Assert.Equal(3u, world.Server.Accounts.Shared<UrnBook>("urns")!.Since);
        using var kept = SaveFile.Connect(file);
        using var command = SaveFile.Command(kept, "SELECT state FROM shared WHERE key = 'urns damaged'");
        Assert.Equal("""{"Now":5}""", command.ExecuteScalar());
    }

    [Fact]
    public async Task Nobody_else_on_the_computer_can_look_into_the_save()
    {
        if (OperatingSystem.IsWindows())
            return; // profiles are private there
        const UnixFileMode others = (UnixFileMode)0b111_111;
        using var world = new World();
        (await world.Enter("first")).Dispose();
        string folder = world.Server.Options.Data;
        File.SetUnixFileMode(folder, File.GetUnixFileMode(folder) | others); // as older versions had made it
        world.Restart();
        Assert.Equal(0, (int)(File.GetUnixFileMode(folder) & others));

        string fresh = Path.Combine(folder, "new", "server");
        OwnFolder.Create(fresh);
        Assert.Equal(0, (int)(File.GetUnixFileMode(fresh) & others));
    }

    [Fact]
    public void A_game_of_which_a_part_is_missing_does_not_blame_the_save()
    {
        string folder = Directory.CreateTempSubdirectory("bare").FullName;
        var fault = Assert.Throws<FileNotFoundException>(() => new Server(new Options(0, folder, Content: folder, English: true)));
        Assert.Null(ShutException.Of(fault, folder));
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public async Task A_second_server_leaves_the_world_alone()
    {
        using var world = new World();
        using var client = await world.Enter("first");
        var second = Assert.Throws<ShutException>(() => new Server(world.Server.Options));
        Assert.Contains("open already", second.Words(english: true));
        Assert.Equal(0, client.Try(new CSBuyShopItemReq { ShopID = 101 }));
        world.Restart(); // the lock goes with its server
    }

    [Fact]
    public async Task What_the_disk_refuses_is_refused_with_words_and_undone()
    {
        using var world = new World();
        using var client = await world.Enter("poor");
        client.Uin = 1001;
        var role = world.RoleOf(client);
        var purchase = new CSBuyShopItemReq { ShopID = 101 };
        role.Gold = 10000;
        Assert.Equal(0, client.Try(purchase));
        var (gold, items) = (role.Gold, role.Items.Values.Sum());

        world.Server.Faults.Do("full");
        // the first finds out, all others are told before anything happens
        for (int i = 0; i < 3; i++)
        {
            int refusal = client.Try(purchase);
            Assert.Contains("disk", world.Server.Tables.Rows<TextConfig>().Single(row => row.ID == refusal).Content);
            Assert.Equal((gold, items), (role.Gold, role.Items.Values.Sum()));
        }
        Assert.Equal(5, client.Ask<CSHeatBeatRes>(new CSHeatBeatReq { HeatEchoTime = 5 }).HeatEchoTime);
        Assert.Equal(default, await world.Authenticate("newcomer")); // answered, not left waiting

        world.MakeRoom();
        Assert.Equal(0, client.Try(purchase));
        Assert.Equal(items + items, role.Items.Values.Sum());
        world.Restart();
        Assert.Equal(items + items, world.Server.Accounts.RoleOf(1001)!.Items.Values.Sum());
    }

    /// <summary>Each alone: one that waits for the disk takes all others of its request along.</summary>
    [Theory]
    [InlineData("boss", 5103, 6103)]
    [InlineData("trial", 5259)]
    [InlineData("urns", 5327)]
    [InlineData("chests", 5258)]
    [InlineData("maze", 5266)]
    public async Task Prizes_that_come_at_midnight_wait_for_the_disk(string from, params int[] letters)
    {
        const int prize = 124321,
            ofTheDay = 5030,
            ofTheArena = 5253;
        CycleDay.Begin(0);
        using var world = new World();
        using var client = await world.Enter("winner");
        var role = world.OldHand(client);
        role.Letters.Clear();
        var league = world.Server.Leagues.Add("Lamps", role.Id);
        league.Members[role.Id] = new();
        (league.Trial.Since, league.MazeWeek) = (Clock.ThisWeek, Clock.ThisWeek);
        switch (from)
        {
            case "boss":
                world.Server.Boss.Now.Harm[role.Id] = 1;
                break;
            case "trial":
                league.Trial.Strike(role.Id, role.Name, 1);
                break;
            case "urns":
                world.Server.Accounts.Share("urns", new UrnBook { Owed = { [role.Id] = [prize] } });
                break;
            case "chests":
                league.OpenedInWeek = 1000;
                break;
            case "maze":
                var maze = new Maze { Walkers = [new() { Role = role.Id, Owed = [prize] }] };
                Features.MazeFloors.Open(maze, world.Server.Tables, 1);
                league.Mazes = [maze];
                break;
        }
        role.Counts.Add("island", 1000); // pays by the day
        await world.Keep(role);

        world.Server.Faults.Do("full");
        Clock.Ahead += 7 * Clock.DaySeconds;
        client.Ask<CSHeatBeatRes>(new CSHeatBeatReq());
        client.Ask<CSHeatBeatRes>(new CSHeatBeatReq());
        world.MakeRoom();
        client.Ask<CSHeatBeatRes>(new CSHeatBeatReq());
        world.Restart();

        Assert.Equal(
            letters.Append(ofTheDay).Append(ofTheArena).Order(),
            world.Server.Accounts.RoleById(role.Id)!.Letters.Keys.Select(letter => (int)letter).Order()
        );
    }

    /// <summary>A book of several people keeps its part of a change: what it has given or taken must stand in the role, too.</summary>
    [Fact]
    public async Task What_a_role_shares_with_others_is_neither_lost_nor_done_twice_on_a_full_disk()
    {
        const int worldBoss = 3001,
            chisel = 229102,
            withChisels = 124321;
        CycleDay.Begin(0);
        using var world = new World();
        using var client = await world.Enter("sharer");
        var (role, people) = (world.OldHand(client), world.Server.People);

        uint stamina = role.Stamina;
        lock (people.Lock)
            people.Of(role.Id).Gifts[people.Residents[0].Id] = 1;
        await TwiceOnAFullDisk(new CSFriendGetTiLiReq { IsOneClick = 1 });
        Assert.Equal(stamina + 2, role.Stamina);

        var boss = world.Server.Boss.Now;
        role.Counts.Add("boss fights");
        role.Run = new()
        {
            Chapter = worldBoss,
            Difficulty = 1,
            Damage = 7,
            IsOver = true,
        };
        await TwiceOnAFullDisk(new CSFinChapterReq());
        Assert.Equal((7, null), (boss.Harm[role.Id], role.Run));

        var league = world.Server.Leagues.Add("Lamps", role.Id);
        league.Members[role.Id] = new();
        var maze = new Maze { Walkers = [new() { Role = role.Id, Owed = [withChisels] }] };
        Features.MazeFloors.Open(maze, world.Server.Tables, 1);
        (league.Mazes, league.MazeWeek) = ([maze], Clock.ThisWeek);
        Clock.Ahead += Clock.DaySeconds;
        await TwiceOnAFullDisk(new CSHeatBeatReq());
        Assert.Equal(2, role.Items[chisel]);

        async Task TwiceOnAFullDisk(IMessage request)
        {
            await world.Keep(role);
            world.Server.Faults.Do("full");
            client.Ask<IMessage>(request);
            client.Ask<IMessage>(request);
            world.MakeRoom();
            client.Ask<IMessage>(request);
        }
    }

    sealed class FullDisk : StringWriter
    {
        public override void Write(string? value) => throw new IOException("No space left on device");
    }

    [Fact]
    public void The_world_goes_on_when_nobody_can_be_told_that_its_disk_is_full()
    {
        using var errors = new CalmErrors(new FullDisk());
        errors.WriteLine("the world is not kept: {0}", "full");
    }

    /// <summary>A server that is killed between the two has written neither.</summary>
    [Fact]
    public async Task Goods_and_price_are_written_together()
    {
        string folder = Directory.CreateTempSubdirectory("store").FullName;
        using (var store = new Store(Path.Combine(folder, "world.db")))
        {
            const string count = "SELECT (SELECT count(*) FROM shared) + (SELECT count(*) FROM role)";
            Store.Begin(asker: 7);
            store.Put("goods", "lamp");
            Thread.Sleep(100);
            Assert.Equal([0L], store.Row(count)!);
            store.Put(new Role { Id = 1, Uin = 7 });
            Assert.True(await Store.End()!);
            Assert.Equal([2L], store.Row(count)!);
        }
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public async Task A_request_that_never_ends_keeps_nobody_else_from_the_disk()
    {
        string folder = Directory.CreateTempSubdirectory("store").FullName;
        var store = new Store(Path.Combine(folder, "world.db"));
        using ManualResetEventSlim hasShared = new(),
            isClosed = new();
        Exception? fault = null;
        var stuck = new Thread(() =>
        {
            Store.Begin(asker: 7);
            store.Put("goods", "lamp");
            hasShared.Set();
            isClosed.Wait();
            fault = Record.Exception(() =>
            {
                Store.End();
            });
        });
        stuck.Start();
        hasShared.Wait();
        Assert.True(
            await Task.Run(() =>
            {
                Store.Begin(asker: 8);
                store.Put(new Role { Id = 1, Uin = 8 });
                return Store.End()!;
            })
        );
        store.Dispose();
        isClosed.Set();
        stuck.Join();
        Assert.Null(fault);
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public async Task A_hero_whom_the_disk_refuses_was_never_born()
    {
        using var world = new World();
        var (uin, key) = await world.Authenticate("early");
        using var client = world.Connect();
        client.Ask<CSActLoginRes>(new CSActLoginReq { Uin = uin, LoginKey = key });
        world.Server.Faults.Do("full");
        var create = new CSRoleCreateReq { BodyType = 1, RoleName = "Early" };
        Assert.NotEqual(0, client.Ask<CSRoleCreateRes>(create).Result.Ret);
        Assert.Null(world.Server.Accounts.RoleOf(uin));
        world.Server.Faults.Do("well");
        Assert.Equal(0, client.Ask<CSRoleCreateRes>(create).Result.Ret);
    }

    [Fact]
    public async Task A_clock_that_was_ahead_for_a_moment_costs_nothing_afterwards()
    {
        using var world = new World();
        using var client = await world.Enter("early");
        var role = world.RoleOf(client);
        (role.Stamina, role.OpenChapter, role.IdleSince) = (5, 2, Clock.Now);
        client.Ask<CSHeatBeatRes>(new CSHeatBeatReq());

        Clock.Ahead = 30 * Clock.DaySeconds;
        client.Ask<CSHeatBeatRes>(new CSHeatBeatReq());
        (role.Stamina, role.IdleSince) = (5, Clock.Now);
        role.Counts.Add("gift");
        role.FreeBoxes[1] = Clock.Now;
        Clock.Ahead = 0;
        client.Ask<CSHeatBeatRes>(new CSHeatBeatReq());
        Assert.InRange(role.IdleSince, 1u, Clock.Now);
        Assert.InRange(role.FreeBoxes[1], 1u, Clock.Now);
        Assert.Equal(1, role.Counts.Today("gift"));

        Clock.Ahead = Clock.DaySeconds;
        client.Ask<CSHeatBeatRes>(new CSHeatBeatReq());
        Assert.InRange(role.Stamina, 50u, 1000u);
        Assert.Equal(0, role.Counts.Today("gift"));
    }
}
