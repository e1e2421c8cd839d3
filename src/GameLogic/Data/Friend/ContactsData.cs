namespace GameLogic;

/// <summary>Another player, in short.</summary>
public sealed partial class ContactsData;
