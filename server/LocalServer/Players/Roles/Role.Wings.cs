namespace LocalServer.Players;

sealed partial class Role
{
    public Climber Wings { get; set; } = new();
}
