namespace GameLogic;

/// <summary>After a battle of several players: how much each of them did.</summary>
public partial class BattleResultUIMulti : BattleResultUI
{
    protected override void OnInit(CSFinChapterRes resData)
    {
        var players = resData
            .PlayerStatDataList.Take(resData.PlayerCount)
            .OrderByDescending(player => ActorHelper.IsSelfRoleId(player.RoleID))
            .ToList();
        ulong most = players.Select(BattleResultPlayerItem.Damage).DefaultIfEmpty().Max();
        m_players.Fill(players, (row, player) => row.Init(player, most));
    }
}

public sealed partial class BattleResultPlayerItem : UIWindowWidget
{
    static readonly Color s_own = UICommonCfg.ParseColor("ffd76a"),
        s_others = UICommonCfg.ParseColor("fffbe6");

    ulong m_roleID;
    uint m_world;

    /// <summary>The server counts it in units, so that it never runs over.</summary>
    public static ulong Damage(CSFinChapterStatDataEntry player) =>
        player.TotalDamage + (ulong)player.MaxDamageCount * (ulong)ParamConfigMgr.Instance.GetIntParam(FuncIdDef.RecordMaxDamage);

    public void Init(CSFinChapterStatDataEntry player, ulong maxDamage)
    {
        (m_roleID, m_world) = (player.RoleID, (uint)player.WorldID);
        bool own = ActorHelper.IsSelfRoleId(player.RoleID);
        m_head.SetValue(
            PlayerHeadInfo.Of((uint)player.Head, player.HeadSex, player.HeadFrame, player.HeadURL),
            (RoleBodyType)player.BodyType
        );
        m_textName.Set(Ui.SafeName(player.RoleName));
        m_textDamage.Set(Damage(player).ToString());
        m_imgDamage.Fill = Ui.Ratio(Damage(player), maxDamage);
        m_textName.Color = own ? s_own : s_others;
        m_btnAddFriend.Show(!own && !FriendMgr.Instance.IsFriend(player.RoleID));
    }

    void OnClickAddFriendBtn() => FriendNetMsgMgr.Instance.FriendAddReq(m_roleID, m_world);
}

/// <summary>After a fight for points: how many, and how many it has ever been today.</summary>
public abstract partial class ScoreResultUI : BattleResultUI
{
    protected override bool HasEnd => false;

    /// <summary>Of this run, and of today.</summary>
    protected abstract (int Score, int Best) Points(CSFinChapterRes resData);

    /// <summary>Everybody falls in the end. Who has never come so far today has won something.</summary>
    protected override bool IsWon(CSFinChapterRes resData) => IsRecord(resData);

    bool IsRecord(CSFinChapterRes resData) => Points(resData) is { Score: > 0 } points && points.Score == points.Best;

    protected override void OnInit(CSFinChapterRes resData)
    {
        var (score, best) = Points(resData);
        m_stages.Root.Show(false);
        m_goRecord.Show(IsRecord(resData));
        m_textCurNandu.Set(score);
        m_textTodayMax.Set(best);
    }
}
