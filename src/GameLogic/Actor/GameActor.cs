namespace GameLogic;

/// <summary>The figure of an actor.</summary>
public partial class GameActor;
