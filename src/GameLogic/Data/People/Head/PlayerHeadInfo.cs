namespace GameLogic;

/// <summary>Portrait, frames and title of a player.</summary>
public sealed class PlayerHeadInfo
{
    public ulong HeadID;
    public int HeadFrameiD,
        ChatFrameID;

    /// <summary>The portrait is a picture of the player's own.</summary>
    public bool IsCustom;
    public string IconUrl = "";
    public uint TitleID;

    /// <summary>Of another player, who shows a picture of his own where he has chosen no portrait.</summary>
    public static PlayerHeadInfo Of(uint head, uint sex, int frame, string photo = "") =>
        new()
        {
            HeadID = ResBinUtil.Make64Key(head, sex),
            IsCustom = head == 0,
            HeadFrameiD = frame,
            IconUrl = photo,
        };
}
