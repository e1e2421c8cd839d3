namespace GameLogic;

/// <summary>The spirit pool and the five roots around it; pages for the pool and for the roots' souls.</summary>
public sealed partial class LingGenSysUI() : SceneWindow(Mood.Moon, GoldAndDiamonds)
{
    const float Flight = 1;

    static LingGenSysMgr Roots => LingGenSysMgr.Instance;

    protected override void RegisterEvent()
    {
        RefreshOn(ILingGenUI_Event.UpdateLingGenData, ILingGenUI_Event.UpdataLingQi, ISoulLogic_Event.OnSoulDataChange, IActorLogicEvent_Event.OnMainPlayerLevelChange, IActorLogicEvent_Event.OnMainPlayerEquipChange);
        On(ILingGenUI_Event.LingGenLvUpSuccess, type => RunSteps(Feed(type)));
    }

    protected override void OnCreate()
    {
        SetTabs(m_goPages, 0,
            new Tab<LingChiPage>(0, ID_LABEL_LING_LINGCHI_TAB, Red: Roots.IsNeedRed, Icon: "water"),
            new Tab<LingGenPage>(1, ID_LABEL_LING_LINGGEN_TAB, Red: Roots.CheckSoulPageRedPoint, Icon: "soul-red"));
        SetEffect(m_tfLingChiEffectNode, CommonEffectID.EffectLingChi);
    }

    public override void Refresh()
    {
        m_items.Fill(Roots.GetLingChiFiveEleEntries().OrderBy(root => root.FiveEleType), (item, root) => item.Init(root));
        Pages!.RefreshDots();
    }

    /// <summary>Light flies from the pool to the root that has grown.</summary>
    IEnumerable<float> Feed(int type)
    {
        var look = RootLook.Of(type);
        m_tfFly.LocalEuler = new(0, 0, look.Angle);
        SetEffect(m_tfFly, 0u);
        SetEffect(m_tfFly, look.Fly);
        yield return Flight;
        foreach (var item in m_items) item.CreateHitEff(type);
    }
}

/// <summary>The souls that the roots have been fed.</summary>
public sealed partial class LingGenPage : HorseMainUISoulPage
{
    protected override ResSoulType Kind => ResSoulType.SOUL_RES_LINGGEN;

    protected override void RegisterEvent() => RefreshOn(ISoulLogic_Event.OnSoulDataChange, ILingGenUI_Event.UpdateLingGenData, IActorLogicEvent_Event.OnMainPlayerEquipChange, IActorLogicEvent_Event.OnMainPlayerLevelChange);
}
