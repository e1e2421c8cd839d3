namespace LocalServer.Tests;

public class GuideTests
{
    [Fact]
    public async Task Only_who_is_new_where_the_guide_is_on_has_it_before_him()
    {
        using var world = new World(guide: true);
        using var novice = await world.Enter("novice");
        Assert.Equal(0, novice.Role.BaseData.IsFinGuide);
        novice.Send(new CSFinGuideReq());
        Assert.Equal(1, novice.Until<CSNotifyRoleDataDirty>().RoleData.BaseData.IsFinGuide);
        Assert.Equal(0, novice.Until<CSFinGuideRes>().Result.Ret);
        Assert.Equal(Locked, novice.Start(0)); // no stage of the server's

        world.Restart();
        using var later = await world.Enter("novice");
        Assert.Equal(1, later.Role.BaseData.IsFinGuide);
    }
}
