namespace GameLogic;

/// <summary>An invitation that the player has received and not answered yet.</summary>
public sealed class TeamInviteData(CSNotifyInviteBattle push)
{
    public readonly ulong RoleId = push.InviteRoleBaseData.RoleID;
    public readonly uint WorldID = push.InviteRoleBaseData.WorldID;
    public readonly int ChapterId = push.Chapter.ChapterID,
        Section = push.Chapter.Section,
        RedoubleCnt = push.RedoubleCnt,
        TeamSvrInstID = push.TeamSvrInstID;
    public readonly LevelDifficultType Difficult = (LevelDifficultType)push.Chapter.Difficult;
    public readonly CSRoleBaseShowData BaseShowData = push.InviteRoleBaseData;

    /// <summary>Refuses when the player does not.</summary>
    public GameTimer? m_timer;
}
