namespace GameLogic;

/// <summary>Fights for points against the clock: how long they last, and what they have been worth.</summary>
public partial class BattleGuardBlitzPage : UIWindowWidget
{
    int m_shown = -1;

    protected override void RegisterEvent() => On(IShouWeiShanJiUI_Event.ShowGuardBlitzScoreChange, score => m_textScore.Set(score));

    /// <summary>At its end the battle's window ends the fight.</summary>
    protected override void OnUpdate()
    {
        var battle = BattleSys.Instance;
        int left = Math.Max(0, (int)MathF.Ceiling((battle.GetCurLevelBaseCfg()?.TimeLimit ?? 0) - battle.GetBattleTime()));
        if (left == m_shown)
            return;
        m_shown = left;
        m_textTime.Set(TimeUtil.GetFormatTimeAuto(left, " : "));
    }
}

public sealed partial class BattlePPTuTengPage : BattleGuardBlitzPage
{
    long m_shownHp = -1;

    protected override void RegisterEvent() => On(IPPTuTengUI_Event.RefreshBattlePPTTScore, score => m_textScore.Set(score));

    protected override void OnCreate() => m_goHp.Show(true);

    /// <summary>On the line no bar hangs over the hero.</summary>
    protected override void OnUpdate()
    {
        base.OnUpdate();
        if (BattleSys.Instance.GetMainPlayerEntity() is not { } hero)
            return;
        long hp = (long)hero.ActorData.HP;
        if (hp == m_shownHp)
            return;
        m_shownHp = hp;
        m_textHp.Set(hp);
    }
}
