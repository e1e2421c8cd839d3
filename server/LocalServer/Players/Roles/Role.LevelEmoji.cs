namespace LocalServer.Players;

// The faces that the role pulls in battles.
sealed partial class Role
{
    /// <summary>Bought or traded; others come by themselves.</summary>
    public HashSet<int> Faces { get; set; } = [];

    /// <summary>Slot and face.</summary>
    public Dictionary<int, int> FaceWheel { get; set; } =
        new()
        {
            [0] = 1,
            [1] = 2,
            [2] = 3,
        };
    public bool FacesHidden { get; set; }
}
