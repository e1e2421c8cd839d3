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

    /// <summary>Of another player.</summary>
    public static PlayerHeadInfo Of(CSRoleBaseShowData role) => new()
    {
        HeadID = ResBinUtil.Make64Key(role.Head, role.HeadSex), IsCustom = role.Head == 0, HeadFrameiD = role.HeadFrame, IconUrl = role.HeadURL,
    };
}
