using LocalServer.Features;

namespace LocalServer.Tests;

public class NameTests
{
    static int Rename(Client client, string name) => client.Ask<CSRoleRenameRes>(new CSRoleRenameReq { RoleName = name }).Result.Ret;

    [Fact]
    public async Task The_first_new_name_is_free_the_next_costs_a_card_and_a_day_has_few()
    {
        using var world = new World();
        using var client = await world.Enter("old");
        using var other = await world.Enter("other");
        var role = world.RoleOf(client);
        string before = role.Name;
        Assert.Equal((int)Refusal.NameTaken, Rename(client, world.RoleOf(other).Name));
        Assert.Equal((int)Refusal.NameTaken, Rename(client, world.Server.People.Residents[0].Name.ToLowerInvariant()));
        Assert.Equal((int)Refusal.NameTaken, Rename(client, "Ｍo.ss"));
        Assert.Equal((0, "Lampwright"), (Rename(client, "Lampwright"), role.Name));
        Assert.Equal(0, Rename(other, before)); // it is free again
        Assert.Equal((int)Refusal.NotEnough, Rename(client, "Ferryman"));
        role.Add(200304, 5);
        Assert.Equal((int)Refusal.NameTaken, Rename(client, before));
        Assert.Equal(5, role.Items[200304]);
        Assert.Equal((0, 0, 3), (Rename(client, "Ferryman"), Rename(client, "ferryman"), role.Items[200304]));
        Assert.Equal((int)Refusal.NoneLeft, Rename(client, "Reedcutter"));

        // at midnight the game hears that there are new ones
        role.Counts.Day--;
        world.Server.PlayerOf(role.Id)!.Day--;
        client.Send(new CSHeatBeatReq());
        Assert.Equal(0, client.Until<CSNotifyRoleDataDirty>().RoleData.BaseData.DailyRoleRenameCount);
    }

    [Theory]
    [
        InlineData("System"),
        InlineData("ＧＭ"),
        InlineData("G.M 01"),
        InlineData("Official News"),
        InlineData("系 统"),
        InlineData("客服小白"),
        InlineData("🐼🐼")
    ]
    [InlineData("a\u202eb"), InlineData("a\u200bb"), InlineData("<b>x</b>"), InlineData("[laugh]"), InlineData("a\nb"), InlineData("")]
    public async Task Names_of_the_house_and_names_that_deceive_are_refused(string name)
    {
        using var world = new World();
        using var client = await world.Enter("sly");
        Assert.Equal((int)Refusal.NameNotAllowed, Rename(client, name));
    }

    [Fact]
    public async Task A_new_body_is_given_once_and_again_for_a_mirror()
    {
        using var world = new World();
        using var client = await world.Enter("new");
        var role = world.RoleOf(client);
        byte other = (byte)(3 - role.BodyType);
        int Become(byte body, byte free = 1) =>
            client.Ask<CSRoleModifyBodyTypeRes>(new CSRoleModifyBodyTypeReq { BodyType = body, IsUseFreeTime = free }).Result.Ret;
        Assert.Equal(NotAllowed, Become(role.BodyType));
        Assert.Equal((0, other), (Become(other), role.BodyType));
        byte first = (byte)(3 - other);
        Assert.Equal(NotAllowed, Become(first));
        Assert.Equal((int)Refusal.NotEnough, Become(first, free: 0));
        role.Add(200305, 1);
        Assert.Equal((0, first, 0), (Become(first, free: 0), role.BodyType, role.Items.GetValueOrDefault(200305u)));
    }
}
