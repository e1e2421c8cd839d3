namespace GameLogic;

/// <summary>The hero of a window, lit from behind.</summary>
public sealed partial class FigureStage : UIWindowWidget
{
    const float Unit = 160,
        Depth = 300,
        Yaw = -152,
        Lean = 4,
        Before = 6,
        UsualHeight = 600,
        Largest = 1.2f,
        PoseTime = 1.6f;

    uint m_model;

    /// <summary>What it says when it is tapped.</summary>
    internal SysEffectSoundID Voice { get; set; } = SysEffectSoundID.SysSoundBtnClick;

    protected override void OnCreate()
    {
        m_figure.TurnBy(Root);
        Root.Click(ShowOff, () => AudioSys.GameMgr.PlayUISoundEffect(Voice));
        if (OwnerWindow?.Mood is not { Stage: not 0 } mood)
            return;
        SetEffect(m_tfBack, mood.Stage);
        SetEffect(m_tfFront, mood.Stage + 1)?.UnscaleUpdate(Before);
    }

    /// <summary>Tall screens show it larger.</summary>
    protected override void OnUpdate()
    {
        float size = Math.Clamp(Root.Rect.H / UsualHeight, 1, Largest);
        if (m_goGround.LocalScale.X != size)
            m_goGround.LocalScale = new(size, size, size);
    }

    /// <param name="model">Its UIScale in the table says how large it stands here.</param>
    /// <param name="rank">A word in the colour of its quality.</param>
    /// <param name="size">Somebody huge needs less than 1 to fit in.</param>
    /// <param name="lift">Somebody who flies stands higher.</param>
    public void Set(uint model, string name, string rank, ColorQuality quality, long fight, float size = 1, float lift = 0)
    {
        Describe(name, rank, quality, fight);
        if (m_model == model)
            return;
        m_title.Show(false);
        m_figure.UpdateMonsterModel(model);
        Stand(model, size * (ModelConfigMgr.Instance.GetModelConfig(model)?.UIScale ?? 1), lift);
    }

    /// <summary>Something that plays on its ground in place of a figure.</summary>
    internal void ShowScene<T>()
        where T : UIWindowWidget, new()
    {
        m_goDais.Show(false);
        m_figure.Show(false);
        CreateWidgetByType<T>(m_goGround);
    }

    internal void Describe(string name, string rank, ColorQuality quality, long fight)
    {
        (OwnerWindow as SceneWindow)?.SetTitle(name);
        m_textRank.Set(rank);
        m_imgRank.Show(rank != "");
        m_imgRank.SetQuality("tag", quality);
        m_textFight.Set(fight);
    }

    void Stand(uint model, float size, float lift = 0)
    {
        if (m_model == model)
            return;
        m_model = model;
        m_figure.ChangeScale(size * Unit);
        m_figure.ChangeLocalPos(new(0, lift, Depth));
        m_figure.ChangeRota(Lean, Yaw, 0);
    }

    /// <summary>Round ways to something else; the first half stands on the left. At most six.</summary>
    public void SetWays(params Way[] ways)
    {
        int left = (ways.Length + 1) / 2;
        m_left.Fill(ways[..left], (entrance, way) => entrance.Set(way));
        m_right.Fill(ways[left..], (entrance, way) => entrance.Set(way));
    }

    /// <summary>It has grown: it shows off under a shower of light.</summary>
    public void Cheer()
    {
        SetEffect(m_tfCheer, 0u);
        SetEffect(m_tfCheer, CommonEffectID.EffectLevelUp2);
        ShowOff();
    }

    void ShowOff() => RunSteps(Pose());

    IEnumerable<float> Pose()
    {
        m_figure.SetBool(AnimatorParamDefine.Show, true);
        yield return PoseTime;
        m_figure.SetBool(AnimatorParamDefine.Show, false);
    }
}
