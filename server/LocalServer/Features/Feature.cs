using LocalServer.Network;

namespace LocalServer.Features;

static class Feature
{
    /// <summary>Each feature says which requests it answers.</summary>
    public static readonly Action<Router>[] All = [Login.Register, Names.Register, Functions.Register, Chapters.Register, Faces.Register, Items.Register, Equipment.Register, Developers.Register];
}
