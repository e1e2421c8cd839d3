namespace GameLogic;

/// <summary>Where spare stamina comes from, and how much of it the role can hold.</summary>
public sealed partial class GuaJiExplainUI() : StallWindow(Mood.Moonrise)
{
    public override void Refresh()
    {
        if (Game.Me is { } me && PlayerExpConfigMgr.Instance.GetPlayerExpConfigSafely(me.Level) is { } row)
            m_textExtraSTMA.Set(ID_LABEL_GUAJI_EXTRA_STMA, me.ExtraStma, row.ExtraSTMALimit);
    }
}
