namespace GameLogic;

/// <summary>Portrait, frames and title of a player.</summary>
public sealed class PlayerHeadInfo
{
    public ulong HeadID;
    public int HeadFrameiD, ChatFrameID;
    /// <summary>The portrait is a picture of the player's own.</summary>
    public bool IsCustom;
    public string IconUrl = "";
    public uint TitleID;
}
