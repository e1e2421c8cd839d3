using LocalServer.Network;

namespace LocalServer.Features;

static class Feature
{
    /// <summary>Each feature says which requests it answers.</summary>
    public static readonly Action<Router>[] All =
    [
        Chapters.Register,
        Developers.Register,
        Equipment.Register,
        Faces.Register,
        Friends.Register,
        Functions.Register,
        Items.Register,
        Login.Register,
        Mail.Register,
        Names.Register,
        Portraits.Register,
        Transformations.Register,
        TreasureTower.Register,
        Wardrobe.Register,
    ];
}
