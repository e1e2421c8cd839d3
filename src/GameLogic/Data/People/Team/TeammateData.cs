namespace GameLogic;

/// <summary>Another member of the player's team.</summary>
public sealed class TeammateData(CSBattleTeamPlayerEntry entry)
{
    public readonly ulong RoleId = entry.RoleBaseData.RoleID,
        FightVal = entry.RoleBaseData.FightVal;
    public readonly uint WorldID = entry.RoleBaseData.WorldID,
        Level = entry.RoleBaseData.Level;
    public readonly string RoleName = entry.RoleBaseData.RoleName;
    public readonly bool IsCaptain = entry.IsCaptain == 1;
    public readonly RoleBodyType BodyType = (RoleBodyType)entry.RoleBaseData.BodyType;
    public readonly PlayerHeadInfo HeadInfo = PlayerHeadInfo.Of(
        entry.RoleBaseData.Head,
        entry.RoleBaseData.HeadSex,
        entry.RoleBaseData.HeadFrame,
        entry.RoleBaseData.HeadURL
    );
    public readonly int ElemFloor = entry.RoleBaseData.ElementTeamMaxFloor,
        SealStage = entry.RoleBaseData.SealStage,
        SealID = entry.RoleBaseData.SealID;
}
