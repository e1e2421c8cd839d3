namespace GameLogic;

/// <summary>Holds the battle and shows what the player has learnt in it.</summary>
public sealed partial class PauseUI() : StallWindow(Mood.Moonrise)
{
    float m_openTime;
    int m_shownLeft = -1;

    public override bool HoldsNews => true;

    /// <summary>Nobody waits for anybody on the islands of the arena.</summary>
    static bool GoesOn => BattleSys.Instance.IsMHZB;

    static SystemSaveData Saved => ClientSaveData.Instance.GetSaveData<SystemSaveData>();

    protected override void OnCreate()
    {
        if (GoesOn)
            SetTitle(UiCaptions.Translate("战况|The Fight"));
        else
            Own(Ui.PauseBattle());
        m_textChallengeLeftTime.Show(GoesOn);
        m_openTime = GameTime.unscaledTime;
        m_toggleMusic.SetSilently(Saved[SystemSetting.Music] == 1);
        m_toggleMusic.Changed.Add(on =>
        {
            Saved[SystemSetting.Music] = on ? 1 : 0;
            Saved.Save();
            AudioSys.GameMgr.StopOrStartAllBgm(!on);
        });
        UiMotion.Breathe(m_btnContinue.Node);
    }

    protected override void OnDestroy()
    {
        if (!GoesOn && !BattleSys.Instance.IsMulti())
            BattleCoreSys.Instance.PauseTime += (uint)(GameTime.unscaledTime - m_openTime);
    }

    protected override void OnUpdate()
    {
        if (!GoesOn)
            return;
        int left = (int)
            MathF.Ceiling(Math.Max(0, (BattleSys.Instance.GetCurLevelBaseCfg()?.TimeLimit ?? 0) - BattleSys.Instance.GetBattleTime()));
        if (left == m_shownLeft)
            return;
        m_shownLeft = left;
        m_textChallengeLeftTime.Set(ID_LABEL_MHZB_CHALLENGE_LEFT_TIME_TIP, TimeUtil.GetFormatTimeAuto(left, " : "));
    }

    public override void Refresh()
    {
        int monk = ParamConfigMgr.Instance.GetIntParam(FuncIdDef.MonkFixSkillID),
            evil = ParamConfigMgr.Instance.GetIntParam(FuncIdDef.EvilFixSkillID);
        var shown = (BattleSys.Instance.GetRunData(0)?.GetSkillList() ?? [])
            .Where(id => id != monk && id != evil && SkillConfigMgr.Instance.GetRandomSkillLibraryConfigById(id)?.IsShowInSkillUI == 1)
            .ToList();
        var lost = LostSkills();
        m_skills.Fill(shown, (item, id) => item.Init((int)id, lost.Remove((int)id)));
        m_textNone.Show(shown.Count == 0);
        m_textMapID.SetOrHide(
            GameRuntime.IsDeveloper ? UiCaptions.Translate("地图|Map") + $" {BattleSys.Instance.GetLevelMgr().GetCurMapId()}" : null
        );
        m_fiveElem.Show(BattleSys.Instance.IsHellLevel);
        if (m_fiveElem.Visible)
            m_fiveElem.Init();
    }

    /// <summary>Whoever falls in a duel may lose a level, and what it has taught him until he has it again.</summary>
    static List<int> LostSkills()
    {
        var battle = BattleSys.Instance;
        if (
            !battle.IsPvp
            || battle.GetRunData(0) is not { } run
            || battle.LogicVisual.GetBattleLogicData()?.m_battlePvpLevelData.GetPlayerBattleInfo(run.GetRoleID()) is not { } info
        )
            return [];
        return [.. info.LvUpSkillRecoreList.Where(line => line.LearnLevel > run.m_heroLv).Select(line => line.SkillID)];
    }

    void OnClickContinueBtn() => Close();

    void OnClickHomePageBtn() => GiveUp(this);

    /// <summary>What is lost by it is read first.</summary>
    public static void GiveUp(UIWindow pause)
    {
        void Leave()
        {
            pause.Close();
            BattleSys.Instance.StopBattle(true);
        }
        if (Loss is { } loss)
            Ui.Confirm(loss, Leave);
        else
            Leave();
    }

    /// <summary>What somebody loses who leaves the fight now; null: nothing.</summary>
    public static string? Loss =>
        BattleSys.Instance switch
        {
            { IsHellLevel: true } => UiCaptions.Translate(
                "现在离开，幽府令不退还，下次要从第一关打起。|Leave now, and the Dusk Pass is spent. Next time you begin at the first stage."
            ),
            { IsNomal: true } => UiCaptions.Translate(
                "现在离开，下次要从第一关打起。|Leave now, and next time you begin at the first stage."
            ),
            { IsPvp: true } => UiCaptions.Translate(
                "现在离开就是最后一名，稍后才能再战。|Leave now, and you come last and have to wait before the next duel."
            ),
            { IsYiJieShouChao: true } => UiCaptions.Translate(
                "现在离开，骨哨不退还，奖励只剩三分之一。|Leave now, and the Bone Whistles are spent for a third of the prize."
            ),
            var battle when battle.Has(ModeTraits.TakesTry) => Ui.GetText(ID_LABEL_WORLD_BOSS_LEAVE_BATTLE),
            _ => null,
        };
}

public sealed partial class PauseUISkillItem : UIWindowWidget
{
    public void Init(int skillID, bool lost)
    {
        m_skill.RefreshData(skillID, true);
        m_skill.SetIconGray(lost);
        m_textName.Set(SkillConfigMgr.Instance.GetRandomSkillLibraryConfigById((uint)skillID)?.Name ?? "");
    }
}
