namespace LocalServer.Tests;

public class ShareTests
{
    static int Do(Client client, byte kind, byte op) => client.Try(new CSFbActOpReq { OpType = kind, Op = op });

    [Fact]
    public async Task A_deed_pays_once_after_it_is_done_and_only_where_somebody_can_do_it()
    {
        using (var world = new World())
        {
            using var player = await world.Enter("player");
            Assert.Equal((NotAllowed, NotAllowed), (Do(player, 1, 1), Do(player, 1, 2)));
        }
        using var lab = new World(developer: true);
        using var dev = await lab.Enter("dev");
        uint diamonds = lab.RoleOf(dev).Diamond;
        Assert.Equal((NotAllowed, 0, 0, 0, TakenAlready), (Do(dev, 1, 2), Do(dev, 1, 1), Do(dev, 1, 2), Do(dev, 1, 1), Do(dev, 1, 2)));
        Assert.Equal((diamonds + 50, NotAllowed, NotAllowed), (lab.RoleOf(dev).Diamond, Do(dev, 2, 2), Do(dev, 9, 1)));
    }
}
