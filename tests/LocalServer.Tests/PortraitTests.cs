namespace LocalServer.Tests;

[Collection("world")]
public class PortraitTests
{
    const uint Lantern = 1002, RedFrame = 2002, Title = 4001, Bell = 200101;
    const int NotEnough = 4, Locked = 7, TakenAlready = 8;

    [Fact]
    public async Task Portraits_are_bought_once_worn_and_seen_by_others()
    {
        using var world = new World();
        using var client = await world.Enter("vain");
        var role = world.Server.Accounts.RoleById(client.Role.BaseData.RoleID)!;
        int Ask<R>(IRequest<R> request) where R : class, IMessage<R>, IResult, new() => client.Ask<R>(request).Result.Ret;

        role.Diamond = 60;
        Assert.Equal(Locked, Ask(new CSSetHeadReq { HeadID = Lantern, Sex = 1 }));
        Assert.Equal((0, TakenAlready, NotEnough), (Ask(new CSUnlockHeadReq { HeadID = Lantern }), Ask(new CSUnlockHeadReq { HeadID = Lantern }), Ask(new CSUnlockHeadFrameReq { HeadFrameID = RedFrame })));
        Assert.Equal((0u, 0), (role.Diamond, Ask(new CSSetHeadReq { HeadID = Lantern, Sex = 1 })));
        Assert.Equal(Lantern, client.Ask<CSGetHeadInfoRes>(new CSGetHeadInfoReq()).HeadID);

        role.Items[Bell] = 5;
        Assert.Equal((0, 0), (Ask(new CSTitleActivateReq { TitleID = Title }), Ask(new CSTitleWearReq { TitleID = Title })));
        using var other = await world.Enter("admirer");
        Assert.Equal(Lantern, other.Ask<CSFriendSearchRes>(new CSFriendSearchReq { Name = "vain" }).SearchList[0].RoleBaseData.Head);
        world.Restart();
        using var again = await world.Enter("vain");
        Assert.Equal((Lantern, Title), ((uint)again.Role.BaseData.Head, again.Role.BaseData.TitleID));
    }
}
