namespace GameLogic;

/// <summary>The players of the battle, their revivals, and the pause.</summary>
public sealed partial class BattleSys
{
    public int GetPlayerCnt() => m_listRunData.Count;

    public bool IsMulti() => m_listRunData.Count > 1;

    internal IEnumerable<PlayerCreateParam> GetPlayerParams() => m_listRunData.Select(run => run.GetPlayerParam());

    /// <param name="roleID">0: this player.</param>
    public BattleRunData? GetRunData(ulong roleID) =>
        m_listRunData.Find(run => roleID == 0 ? ActorHelper.IsSelfRoleId(run.GetRoleID()) : run.GetRoleID() == roleID);

    public void SetAttrKvData(CSNotifyLevelAttrKvData resData)
    {
        foreach (var entry in resData.PlayerData.Take(resData.PlayerCnt))
        {
            if (GetRunData(entry.RoleID) is not { } run)
            {
                DLogger.EditorFatal("找不到{0}的关卡数据", entry.RoleID);
                continue;
            }
            run.SetAttrKvData(entry);
            if (entry.AttrItemNum != 0)
                LogicVisual.SyncPlayerAttr(entry.RoleID, run.GetInitAttr());
            if (
                entry.ActorRunData
                is { Hp: not 0 }
                    or { AutoReliveNum: not 0 }
                    or { NoDeathCount: not 0 }
                    or { Shield: not 0 }
                    or { AutoReliveHpRate: not 0 }
                    or { ShieldNew: not 0 }
                    or { NoDeathCountNew: not 0 }
                    or { NeedLearnBuffID: not 0 }
            )
                LogicVisual.SyncPlayerData(entry.RoleID, entry.ActorRunData);
        }
    }

    public void LearnSkill(CSNotifyLearnSkill resData)
    {
        if (GetRunData(resData.RoleID) is not { } run)
            return;
        foreach (int skill in resData.SkillList.Take(resData.SkillCount))
        {
            run.AddSkill(skill, false);
            LogicVisual.SyncPlayerSkill(resData.RoleID, (uint)skill);
        }
    }

    /// <summary>A skill learnt within the battle.</summary>
    public void LearnSkill(BattleCore.LearnSkillParam param)
    {
        if (GetRunData(param.RoleId) is not { } run)
            return;
        foreach (int skill in param.SkillList)
            run.AddSkill(skill, param.IsInit);
    }

    // ---- reviving
    public bool CanRelive() => IsPvp || !IsMHZB && GetLeftReliveCnt() > 0;

    public int GetReliveCnt() => GetRunData(0)?.ReliveCnt ?? 0;

    public int GetLeftReliveCnt() => GetRunData(0) is { } run ? (int)(MostRelives - run.ReliveCnt) : 0;

    float MostRelives =>
        CurChapterType switch
        {
            ChapterType.CHAPTER_TYPE_MIJING => MiJingConfigMgr.Instance.GetMiJingParam(MiJingFuncID.MiJingMaxReliveTime),
            ChapterType.CHAPTER_TYPE_FOREVER => ForeverConfigMgr.Instance.GetParam(ForeverFuncID.ForeverMaxReliveTime),
            _ => m_curChapterCfg?.MaxReliveCount ?? 0,
        };

    public void TryRelive(CmdReliveType reliveType)
    {
        // in duels only paid revivals raise the next price
        if (reliveType != CmdReliveType.PVP_FREE_TYPE && GetRunData(0) is { } run)
            run.ReliveCnt++;
        BattleCoreSys.Instance.RelivePlayer(reliveType);
        AudioSys.GameMgr.PlayUISoundEffect(SysEffectSoundID.SysSoundPlayerRevive);
        GameEvent.Get<IBattleUI>().CloseReliveUI();
    }

    // ---- the pause
    /// <summary>While a window holds the battle. With others in it time goes on.</summary>
    public bool IsPause { get; private set; }

    void RefreshPause()
    {
        bool pause = IsInBattle() && (Replay?.IsHeld ?? Ui.BattlePaused && !IsMulti());
        if (pause == IsPause)
            return;
        IsPause = pause;
        Engine.Time.Scale = pause ? 0 : 1;
    }
}
