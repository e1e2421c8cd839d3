using LocalServer.Network;

namespace LocalServer.Features;

static class Feature
{
    /// <summary>Each feature says which requests it answers.</summary>
    public static readonly Action<Router>[] All =
    [
        Achievements.Register,
        ActivityTasks.Register,
        Adverts.Register,
        Boxes.Register,
        BraveRoad.Register,
        Chapters.Register,
        Charges.Register,
        Developers.Register,
        Equipment.Register,
        Exchanges.Register,
        Faces.Register,
        Friends.Register,
        Functions.Register,
        GuideTasks.Register,
        Hell.Register,
        IdleAwards.Register,
        Items.Register,
        Login.Register,
        Mail.Register,
        Mounts.Register,
        Names.Register,
        Portraits.Register,
        Shares.Register,
        Shops.Register,
        SignIn.Register,
        Souls.Register,
        SpiritRoots.Register,
        Sweeps.Register,
        Talk.Register,
        Transformations.Register,
        TreasureTower.Register,
        Wardrobe.Register,
    ];
}
