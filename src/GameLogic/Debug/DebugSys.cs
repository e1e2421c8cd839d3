namespace GameLogic;

/// <summary>How fast the game runs, for developers.</summary>
public sealed class DebugSys : BaseLogicSys<DebugSys>
{
    bool m_wanted;

    public override bool OnInit()
    {
        m_wanted = BaseConfigInfo.showFps;
        return true;
    }

    /// <summary>Once open it stays.</summary>
    public void OpenFpsPannel() => m_wanted = true;

    public override void OnUpdate()
    {
        if (!m_wanted || UISys.Mgr.CanvasTrans == null)
            return;
        m_wanted = false;
        Ui.Open<FpsPanelUI>();
    }
}

/// <summary>Frames a second, memory, pools, and how fast the battle goes. A finger can put it elsewhere.</summary>
public sealed partial class FpsPanelUI : UIWindow
{
    const float Each = 0.5f,
        Slow = 20;

    static readonly Color s_good = new(0.8f, 0.8f, 0.8f, 1),
        s_bad = new(1, 0.3f, 0.25f, 1);

    int m_frames;

    public override bool IsFixedUI() => true;

    public override bool IsCanClear() => false;

    public override bool IsOnlySeen => true;

    protected override void OnCreate()
    {
        Vector2 at = default;
        m_goPanel
            .Need<PointerEvents>()
            .Add(PointerKind.Drag, pointer =>
            {
                at += pointer.Delta * (Root.Rect.H / Screen.Height);
                m_goPanel.MoveTo(at.X, at.Y);
            });
        RunSteps(Count());
    }

    protected override void OnUpdate() => m_frames++;

    IEnumerable<float> Count()
    {
        while (true)
        {
            m_frames = 0;
            double since = GameTime.realtimeSinceStartup;
            yield return Each;
            float rate = m_frames / (float)Math.Max(0.01, GameTime.realtimeSinceStartup - since);
            m_textFps.Set(
                $"{rate:0.0}Q({App.FrameRate})M(C{GC.GetTotalMemory(false) >> 20})"
                    + $"GP({DResources.GetGoPoolObjectCount()}-{DResources.GetCacheResourceCount()}-{DResources.GetDelayFreeObjectCount()})"
                    + (AssetBundleLoader.Instance is { } bundles ? $"A({bundles.Pool.Count})" : "")
                    + $"B:{BattleCoreSys.Instance.Pace}"
            );
            m_textFps.Color = rate > Slow ? s_good : s_bad;
        }
    }
}
