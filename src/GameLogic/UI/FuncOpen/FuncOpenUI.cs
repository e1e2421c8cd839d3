namespace GameLogic;

/// <summary>A function that has just opened. After a while, or at a tap, its icon flies to the tab where it is found.</summary>
public sealed partial class FuncOpenUI : UIWindow
{
    uint m_loopSoundId;
    FuncOpenConfig? m_cfgCache;
    bool m_flying;

    public override bool HoldsNews => true;

    protected override void OnCreate()
    {
        AudioSys.GameMgr.PlayUISoundEffect(SysEffectSoundID.SysSoundFuncOpen);
        m_loopSoundId = AudioSys.GameMgr.PlayUISoundEffect(SysEffectSoundID.SysSoundFuncOpenLoop);
        m_goItem.LetTouchesThrough();
        UiMotion.Rise(m_goItem);
        SetEffect(m_tfLight, CommonEffectID.EffectCommonUISunshine);
    }

    public void InitUI(FuncType type)
    {
        m_cfgCache = FuncOpenCfgMgr.Instance.GetFuncOpenCfg((uint)type);
        if (m_cfgCache == null)
            return;
        m_textName.Set(m_cfgCache.FuncName);
        m_textDesc.Set(m_cfgCache.OpenTipsDesc);
        m_imgIcon.Set(m_cfgCache.FuncOpenIcon);
        RunSteps(FlyLater());
    }

    /// <summary>What has opened together with it.</summary>
    public void ShowOthers(IEnumerable<FuncType> others)
    {
        const int most = 15;
        List<FuncOpenConfig> rows = [.. others.Select(type => FuncOpenCfgMgr.Instance.GetFuncOpenCfg((uint)type)).OfType<FuncOpenConfig>()];
        m_goOthers.Show(true);
        m_others.Fill(rows.Take(most), (way, row) => way.Set(new(row.FuncOpenIcon, row.FuncName, BeginFly)));
        int more = rows.Count - most;
        m_textMore.SetOrHide(more > 0 ? UiCaptions.Translate($"还有{more}扇|and {more} more") : null);
    }

    IEnumerable<float> FlyLater()
    {
        yield return ParamConfigMgr.Instance.GetFloatParam(FuncIdDef.FuncOpenTipsTime);
        BeginFly();
    }

    void OnClickBkgBtn() => BeginFly();

    void BeginFly()
    {
        if (m_flying)
            return;
        if (FuncOpenMgr.Instance.GetTransform((FuncType)(m_cfgCache?.ParentFuncID ?? 0)) is not { Alive: true } target)
        {
            Ui.Close<FuncOpenUI>();
            return;
        }
        m_flying = true;
        m_btnBkg.Show(false);
        var way = Root.ToLocal(target.Position) - Root.ToLocal(m_goItem.Position);
        float scale = ParamConfigMgr.Instance.GetFloatParam(FuncIdDef.FuncOpenFlyScale);
        Tween
            .Run(m_goItem, ParamConfigMgr.Instance.GetFloatParam(FuncIdDef.FuncOpenFlyTime), t =>
            {
                m_goItem.MoveTo(way.X * t, way.Y * t);
                m_goItem.LocalScale = new(1 + (scale - 1) * t, 1 + (scale - 1) * t, 1);
            })
            .Real()
            .Then(Ui.Close<FuncOpenUI>);
    }

    protected override void OnDestroy()
    {
        UiSounds.Stop(ref m_loopSoundId);
        GameEvent.Get<IFuncOpenUI>().OnFuncOpenUIClose();
    }
}
