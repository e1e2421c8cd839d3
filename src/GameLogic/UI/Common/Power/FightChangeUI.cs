namespace GameLogic;

/// <summary>The role has grown stronger: what it is now, and by how much.</summary>
public sealed partial class FightChangeUI : UIWindow
{
    const float Seconds = 2,
        Read = 0.7f;

    bool m_closing;
    ulong m_before,
        m_now;
    UIWindow? m_over;

    public override bool IsOnlySeen => true;

    protected override void OnCreate()
    {
        m_goNode.LetTouchesThrough();
        m_textTitle.Show(!FuncMaskConfigMgr.Instance.GetFuncMaskState(FuncMaskIdDef.FightTip));
    }

    /// <summary>It covers the power that it changes; without one it lies where other news do.</summary>
    protected override void OnFirstVisible()
    {
        Place();
        UiMotion.Rise(m_goNode);
    }

    void Place()
    {
        const float half = 34;
        m_over = NewsRoom.InUse;
        var at = NewsRoom.Power(Root) ?? new(0, Root.Rect.H / 2 - NewsRoom.OverCounters - half, 0);
        m_goNode.MoveTo(at.X, at.Y);
    }

    /// <summary>A second rise shows its own numbers in what is left of the first one's time.</summary>
    public void ShowFight(ulong oldFight, ulong newFight)
    {
        (m_before, m_now) = (oldFight, newFight);
        m_textCur.Set((long)newFight);
        m_textAdd.Set("+" + Ui.Number((long)(newFight - oldFight)));
        AudioSys.GameMgr.PlayUISoundEffect(SysEffectSoundID.SysSoundPowerUp);
        if (m_closing)
            return;
        m_closing = true;
        RunSteps(CloseAfter());
    }

    /// <summary>Greater news may come: it makes room, and is told again after that if nobody can have read it.</summary>
    IEnumerable<float> CloseAfter()
    {
        const float each = 0.1f;
        float passed = 0;
        for (; passed < Seconds && PowerNews.MayShow; passed += each)
        {
            yield return each;
            if (m_over != NewsRoom.InUse)
                Place(); // another window has come to the front, or the last one has gone
        }
        if (passed < Read)
            PowerNews.Tell(m_before, m_now);
        UIMgr?.CloseWindow(this);
    }
}
