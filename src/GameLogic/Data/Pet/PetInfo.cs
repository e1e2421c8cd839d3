namespace GameLogic;

/// <summary>One pet.</summary>
public sealed partial class PetInfo;
