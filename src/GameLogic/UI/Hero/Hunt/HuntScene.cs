using static GameLogic.HuntFunctionType;

namespace GameLogic;

/// <summary>The hero hunts by himself among what strolls about. What a hunt has met comes first, and shows what it was worth.</summary>
public sealed partial class HuntScene : UIWindowWidget
{
    const uint Shot = 202201,
        Hit = 202202,
        Arrival = 202203;
    const int MostMet = 10;
    const float HeroSize = 105,
        Depth = 300,
        Far = 620,
        Step = 40,
        Flight = 0.32f,
        Walk = 1.1f,
        Look = 0.2f,
        Breast = 55,
        CaptionTime = 0.5f;

    static readonly TextDefine[] s_captions = [ID_LABEL_HUNT_AUTO_1, ID_LABEL_HUNT_AUTO_2, ID_LABEL_HUNT_AUTO_3, ID_LABEL_HUNT_AUTO_4];
    static readonly Vector2 s_middle = new(0, 92);
    static readonly Vector2[] s_homes = [new(-180, 72), new(184, 88), new(-84, 212), new(108, 204), new(-206, 176)];

    readonly Queue<byte> m_met = [];
    HuntQuarry[] m_quarry = [];
    Vector2 m_at = s_middle,
        m_to = s_middle,
        m_shotAt,
        m_shotTo;
    float m_nextArrival,
        m_nextCaption;
    int m_caption;
    bool m_hunts;

    static HuntConfigMgr Tables => HuntConfigMgr.Instance;

    static float Setting(HuntFunctionType what) => Tables.GetHuntFunctionConfig(what)?.Value ?? 1;

    /// <summary>What is farther away is smaller, and stands behind.</summary>
    internal static void Place(Node who, Node figure, Vector2 at, float size)
    {
        float scale = size * (1 - (at.Y - s_middle.Y) / Far);
        who.MoveTo(at.X, at.Y);
        who.LocalScale = new(scale, scale, scale);
        figure.LocalPosition = new(0, 0, Depth - at.Y);
    }

    internal static Vector2 Toward(Vector2 from, Vector2 to, float step) =>
        Vector2.Distance(from, to) is var way && way <= step ? to : from + (to - from) * (step / way);

    internal static float Turn(Vector2 from, Vector2 to) => to.X > from.X ? -230 : -130;

    protected override void RegisterEvent() => On(IHuntUI_Event.HuntHuntRes, () =>
        {
            foreach (byte level in HuntData.Instance.Met)
                m_met.Enqueue(level);
            while (m_met.Count > MostMet)
                m_met.Dequeue();
        });

    protected override void OnCreate()
    {
        m_textGain.Set("");
        m_hero.UpdateMainPlayerModel(showModelSceneEffect: false);
        m_hero.ChangeScale(HeroSize);
        m_quarry = [m_first, m_second, m_third, m_fourth, m_fifth];
        for (int i = 0; i < m_quarry.Length; i++)
            m_quarry[i].Settle(s_homes[i]);
        for (int i = 0; i < Setting(MON_MAX_NUM) - 1; i++)
            Arrive();
        PlaceHero();
    }

    protected override void OnUpdate()
    {
        float time = Time.RealDelta;
        if ((m_nextArrival -= time) <= 0)
        {
            m_nextArrival = Setting(MON_REFRESH_TIME);
            Arrive();
        }
        if ((m_nextCaption -= time) <= 0)
        {
            m_nextCaption = CaptionTime;
            m_textAuto.Set(s_captions[m_caption++ % s_captions.Length]);
        }
        foreach (var quarry in m_quarry)
            if (!quarry.IsHunted)
                quarry.Stroll(Step * time, time);
        if (m_at != m_to)
        {
            m_at = Toward(m_at, m_to, Setting(CHARA_MOV_SPD) * Step * time);
            PlaceHero();
        }
        if (m_shotAt != m_shotTo)
        {
            m_shotAt = Toward(m_shotAt, m_shotTo, Vector2.Distance(m_at, m_shotTo) / Flight * time);
            m_tfShot.MoveTo(m_shotAt.X, m_shotAt.Y + Breast);
        }
        if (!m_hunts)
            RunSteps(Hunt()); // it also ends when something covers the window
    }

    void PlaceHero() => Place(m_goHero, m_hero.GoModelRootTrans, m_at, Setting(CHARA_MODEL_SCALE));

    // ---- those that are hunted

    /// <summary>One more, as long as there is room; those that were met may always come.</summary>
    void Arrive()
    {
        if (Array.Find(m_quarry, one => one.Row == null) is not { } quarry)
            return;
        int ground = HuntData.Instance.MajorRow?.ChapterID ?? 0;
        var all = Tables.GetHuntMonsterListByChapter(ground);
        HuntMonsterConfig? row = null;
        if (m_met.TryDequeue(out byte level))
            row = all.Find(one => one.IsBoss != 0 && one.BossLevel == level);
        else if (
            Array.FindAll(m_quarry, one => one.Row != null).Length < Setting(MON_MAX_NUM)
            && all.FindAll(one => one.IsBoss == 0) is { Count: > 0 } common
        )
            row = common[Random.Shared.Next(common.Count)];
        if (row == null)
            return;
        quarry.Come(row);
        if (row.IsBoss != 0)
            Flash(m_tfArrival, Arrival, quarry.At);
    }

    // ---- the hunter

    HuntQuarry? Next() => Array.Find(m_quarry, one => one.Row?.IsBoss > 0) ?? Array.Find(m_quarry, one => one.Row != null);

    IEnumerable<float> Hunt()
    {
        m_hunts = true;
        HuntQuarry? quarry = null;
        try
        {
            while (true)
            {
                if ((quarry = Next()) is not { Row: { } row })
                {
                    yield return Look;
                    continue;
                }
                quarry.IsHunted = true;
                for (int left = Math.Max((byte)1, row.HP); left > 0; left--)
                {
                    quarry.m_figure.UpdateMonsterInfo(row.Model);
                    m_hero.ChangeRotaY(Turn(m_at, quarry.At));
                    m_hero.SetPlayerModel("Attack", 0, false);
                    (m_shotAt, m_shotTo) = (m_at, quarry.At);
                    SetEffect(m_tfShot, Shot);
                    yield return Flight;
                    SetEffect(m_tfShot, 0u);
                    Flash(m_tfHit, Hit, quarry.At);
                    if (left > 1)
                        quarry.m_figure.UpdateMonsterImpact(row.Model);
                    else
                        Fall(quarry, row);
                    m_hero.SetPlayerModel("Show", 0, false);
                    yield return Math.Max(Look, Setting(CHARA_ATK_SPD) - Flight);
                }
                quarry.Leave();
                m_textGain.Set("");
                m_to = s_middle + new Vector2(Random.Shared.Next(-60, 61), Random.Shared.Next(-30, 31));
                m_hero.ChangeRotaY(Turn(m_at, m_to));
                m_hero.SetPlayerModel("Move", 0, false);
                yield return Walk;
            }
        }
        finally
        {
            if (quarry != null)
                quarry.IsHunted = false;
            m_hunts = false;
        }
    }

    void Fall(HuntQuarry quarry, HuntMonsterConfig row)
    {
        quarry.m_figure.UpdateMonsterDeath(row.Model);
        if (row.IsBoss == 0 || HuntData.Instance.MajorRow is not { } major)
            return;
        m_textGain.MoveTo(m_at.X, m_at.Y + HeroSize * 2.3f);
        m_textGain.Set($"+{Tables.GetHuntBossConfig(ResBinUtil.Make64Key(major.Major, row.BossLevel))?.Progress}");
        UiMotion.Rise(m_textGain.Node);
    }

    void Flash(Node at, uint effect, Vector2 where)
    {
        at.MoveTo(where.X, where.Y + Breast);
        SetEffect(at, 0u);
        SetEffect(at, effect);
    }
}

/// <summary>Something that can be hunted; without a row its place is free.</summary>
public sealed partial class HuntQuarry : UIWindowWidget
{
    const float Size = 78,
        Close = 2;

    Vector2 m_home,
        m_to;
    float m_rest;

    internal HuntMonsterConfig? Row { get; private set; }
    internal Vector2 At { get; private set; }

    /// <summary>It stands and waits for what comes.</summary>
    internal bool IsHunted { get; set; }

    internal void Settle(Vector2 home)
    {
        m_home = home;
        m_figure.ChangeScale(Size);
        Leave();
    }

    internal void Come(HuntMonsterConfig row)
    {
        Row = row;
        At = m_home;
        m_to = Near;
        m_rest = 0;
        m_figure.CancelMonsterDeath(row.Model);
        m_figure.UpdateMonsterMove(row.Model);
        Place();
    }

    internal void Leave()
    {
        (Row, IsHunted) = (null, false);
        Root.LocalScale = default;
    }

    Vector2 Near => m_home + new Vector2(Random.Shared.Next(-32, 33), Random.Shared.Next(-14, 15));

    void Place()
    {
        HuntScene.Place(Root, m_figure.GoModelRootTrans, At, Row!.Scale);
        m_figure.GoModelRootTrans.LocalEuler = new(0, HuntScene.Turn(At, m_to), 0);
    }

    internal void Stroll(float step, float time)
    {
        if (Row is not { } row)
            return;
        if (Vector2.Distance(At, m_to) > Close)
        {
            At = HuntScene.Toward(At, m_to, row.Speed * step);
            Place();
            return;
        }
        if (m_rest == 0)
            m_figure.UpdateMonsterInfo(row.Model);
        if ((m_rest += time) < row.StopTime)
            return;
        (m_rest, m_to) = (0, Near);
        m_figure.UpdateMonsterMove(row.Model);
    }
}
