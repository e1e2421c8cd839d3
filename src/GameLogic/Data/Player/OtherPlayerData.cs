namespace GameLogic;

/// <summary>Another player's role as the server described it.</summary>
public sealed partial class OtherPlayerData;
