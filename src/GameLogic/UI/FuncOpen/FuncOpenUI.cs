namespace GameLogic;

/// <summary>A function that has just opened. After a while, or at a tap, its icon flies to the tab where it is found.</summary>
public sealed partial class FuncOpenUI : UIWindow
{
    uint m_loopSoundId;
    FuncOpenConfig? m_cfgCache;
    bool m_flying;
    float m_stays;

    static float ToRead => ParamConfigMgr.Instance.GetFloatParam(FuncIdDef.FuncOpenTipsTime);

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
        if (FuncOpenCfgMgr.Instance.GetFuncOpenCfg((uint)type) is not { } row)
            return;
        Tell(row);
        RunSteps(FlyLater());
    }

    void Tell(FuncOpenConfig row)
    {
        m_cfgCache = row;
        m_textName.Set(row.FuncName);
        m_textDesc.Set(row.OpenTipsDesc);
        m_imgIcon.Set(row.FuncOpenIcon);
        m_stays += ToRead;
    }

    /// <summary>What has opened together with it. A tap on one of them tells about it, and each gives a little more time.</summary>
    public void ShowOthers(IEnumerable<FuncType> others)
    {
        const int most = 15;
        const float each = 0.3f;
        List<FuncOpenConfig> rows = [.. others.Select(type => FuncOpenCfgMgr.Instance.GetFuncOpenCfg((uint)type)).OfType<FuncOpenConfig>()];
        m_goOthers.Show(true);
        m_others.Fill(rows.Take(most), (way, row) => way.Set(new(row.FuncOpenIcon, row.FuncName, () => Tell(row))));
        m_stays += each * Math.Min(rows.Count, most);
        int more = rows.Count - most;
        m_textMore.SetOrHide(more > 0 ? UiCaptions.Translate($"还有{more}扇|and {more} more") : null);
    }

    IEnumerable<float> FlyLater()
    {
        while (m_stays > 0)
        {
            float now = m_stays;
            m_stays = 0;
            yield return now;
        }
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
