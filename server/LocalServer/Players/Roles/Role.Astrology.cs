namespace LocalServer.Players;

// What events have drawn for the role.
sealed partial class Role
{
    /// <summary>The last ones, newest last.</summary>
    public List<StarRead> StarsRead { get; set; } = [];
}

/// <param name="At">When.</param>
sealed record StarRead(uint At, uint Star);
