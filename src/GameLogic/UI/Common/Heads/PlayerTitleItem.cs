namespace GameLogic;

/// <summary>A title as a badge; hidden without one.</summary>
public sealed partial class PlayerTitleItem
{
    TitleFade? m_fade;

    /// <summary>What the player wears.</summary>
    public bool InitSelfTitle(bool showEffect) =>
        InitTitle(HeadDataMgr.Instance.WearTitleID is not 0 and var worn ? worn : Game.Me?.HeadInfo.TitleID ?? 0, showEffect);

    /// <summary>False: there is no such title. Others wear titles that the player himself may not have heard of.</summary>
    /// <param name="showEffect">It comes and goes from now on.</param>
    public bool InitTitle(uint titleID, bool showEffect)
    {
        var title = HeadConfigMgr.Instance.GetRoleTitleCfg(titleID);
        Show(title != null);
        if (title == null)
        {
            StopFade();
            return false;
        }
        m_imgTitle.Set(title.Icon);
        m_textTitle.Set(title.TitleName);
        SetEffect(m_tfEffectNode, (uint)title.RouteID);
        if (showEffect)
            m_fade ??= new(Root);
        return true;
    }

    void StopFade()
    {
        m_fade?.Dispose();
        m_fade = null;
    }

    protected override void OnUpdate()
    {
        if (m_fade == null)
            base.OnUpdate();
        else
            m_fade.Update(GameTime.deltaTime);
    }

    protected override void OnDestroy() => StopFade();
}
