namespace BattleCore;

/// <summary>The connection to the server that hands on the frames of a shared battle.</summary>
public sealed partial class BattleClient;
