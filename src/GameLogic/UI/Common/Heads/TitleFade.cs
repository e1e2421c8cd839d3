namespace GameLogic;

/// <summary>A title comes and goes, at the pace that the table sets.</summary>
sealed class TitleFade(Node title) : IDisposable
{
    static readonly Phase s_shown = new(TitleParam.TITLE_PARAM_SHOW_TIME, TitleParam.TITLE_PARAM_INTERVAL_INVISIBILITY_TIME, 0);
    static readonly Phase s_hidden = new(TitleParam.TITLE_PARAM_INTERVAL_TIME, TitleParam.TITLE_PARAM_INTERVAL_SHOW_TIME, 1);

    /// <summary>How long it stays, how long the change after it takes, and to which alpha.</summary>
    sealed record Phase(TitleParam Stays, TitleParam Changes, float To);

    readonly Group m_group = title.Need<Group>();
    Phase m_phase = s_shown;
    Tween? m_tween;
    bool m_fading;
    float m_left = Seconds(s_shown.Stays);

    static int Seconds(TitleParam param) => HeadConfigMgr.Instance.GetRoleTitleParamValue(param);

    public void Update(float seconds)
    {
        if (m_fading || (m_left -= seconds) >= 0)
            return;
        m_fading = true;
        m_tween = Tween
            .Fade(m_group, m_phase.To, Seconds(m_phase.Changes))
            .Then(() =>
            {
                m_fading = false;
                m_phase = m_phase == s_shown ? s_hidden : s_shown;
                m_left = Seconds(m_phase.Stays);
            });
    }

    /// <summary>The next title begins in full view.</summary>
    public void Dispose()
    {
        m_tween?.Stop();
        m_group.Alpha = 1;
    }
}
