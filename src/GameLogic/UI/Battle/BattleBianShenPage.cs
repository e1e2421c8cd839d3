namespace GameLogic;

/// <summary>Changes the hero into something else, and shows how long that lasts.</summary>
public sealed partial class BattleBianShenPage : UIWindowWidget
{
    const uint RunningEffect = 107;

    uint m_bianShenType;
    float m_recoverTime,
        m_maxTime;
    int m_shownSeconds;

    static BianShenConfigMgr Tables => BianShenConfigMgr.Instance;

    void OnClickLeftBtn()
    {
        if (m_bianShenType == 0)
            return;
        BattleCoreSys.Instance.UseBianShen(m_bianShenType);
        AudioSys.GameMgr.PlayUISoundEffect(SysEffectSoundID.SysSoundBattleClickBianShen);
    }

    static string IconOf(BianShenBaseConfig row) => SkillConfigMgr.Instance.GetSkillBaseConfig(row.SkillID)?.SkillIcon ?? row.FightIcon;

    /// <summary>The first form that can still be taken; without one the last, in grey; nothing for whoever wears none.</summary>
    public void RefreshUI()
    {
        if (BattleSys.Instance.GetMainPlayerEntity() is not { ActorData: var data })
            return;
        var forms = data.BianShenEntrys;
        var form = Array.Find(forms, entry => entry is { m_bianShenType: not 0, m_leftBianShenCount: > 0 })
            ?? Array.FindLast(forms, entry => entry is { m_bianShenType: not 0 });
        var row = form == null ? null : Tables.GetBianShenBaseConfig((uint)form.m_bianShenType);
        bool ready = row != null && form!.m_leftBianShenCount > 0;
        m_bianShenType = ready ? row!.BianShenType : 0;
        m_btnLeft.Show(row != null); // who has no other form has nothing to press
        if (row != null)
            m_imgIcon.Set(IconOf(row));
        m_imgIcon.Gray(!ready);
        var (used, needed) = (data.TotalUseZhaoShiNum, forms[0]?.m_maxTotalUseZhaoShiNum ?? 0);
        m_textNeedNum.SetOrHide(
            row is { IsShowCalZhaoShi: not 0 } && used != 0 && needed != 0
                ? Ui.GetText(ID_LABEL_BIANSHEN_NEED_ZHAOSHI_NUM, used, needed)
                : null
        );
    }

    public void BianShenStart(uint bianShenType)
    {
        uint star = Game.Me?.BianShenData.GetBianShenInfo(bianShenType)?.StarLv ?? 1;
        var row = Tables.GetBianShenBaseConfig(bianShenType);
        m_recoverTime = m_maxTime = (row?.BianShenTime ?? 0) + (Tables.GetBianShenUpStarLvConfig(bianShenType, star)?.BianShenAddTime ?? 0);
        m_shownSeconds = -1;
        m_goTimeNode.Show(m_maxTime > 0);
        if (row != null)
            m_imgSkill.Set(IconOf(row));
        SetEffect(m_tfEffect, RunningEffect);
    }

    public void BianShenEnd()
    {
        m_recoverTime = 0;
        m_goTimeNode.Show(false);
        SetEffect(m_tfEffect, 0u);
    }

    protected override void OnUpdate()
    {
        if (m_recoverTime <= 0)
            return;
        m_recoverTime -= GameTime.deltaTime;
        if (m_recoverTime <= 0)
        {
            BianShenEnd();
            return;
        }
        m_imgTime.Fill = Ui.Ratio(m_recoverTime, m_maxTime);
        int seconds = (int)MathF.Ceiling(m_recoverTime);
        if (seconds == m_shownSeconds)
            return;
        m_shownSeconds = seconds;
        m_textTime.Set(ID_LABEL_BIANSHEN_TIME, seconds);
    }
}
