namespace GameLogic;

/// <summary>The spirit pool and the five roots around it; pages for the pool and for the roots' souls.</summary>
public sealed partial class LingGenSysUI() : SceneWindow(Mood.Moon, GoldAndDiamonds)
{
    static LingGenSysMgr Roots => LingGenSysMgr.Instance;

    protected override void RegisterEvent()
    {
        RefreshOn(
            ILingGenUI_Event.UpdateLingGenData,
            ILingGenUI_Event.UpdataLingQi,
            ISoulLogic_Event.OnSoulDataChange,
            IActorLogicEvent_Event.OnMainPlayerLevelChange,
            IActorLogicEvent_Event.OnMainPlayerEquipChange
        );
        On(ILingGenUI_Event.LingGenLvUpSuccess, type =>
        {
            m_stage.Feed(type - 1, LingChiItem.Look(type));
            AudioSys.GameMgr.PlayUISoundEffect(SysEffectSoundID.SysSoundRootUp);
        });
    }

    protected override void OnCreate()
    {
        SetTabs(
            m_goPages,
            0,
            new Tab<LingChiPage>(0, ID_LABEL_LING_LINGCHI_TAB, Red: Roots.IsNeedRed, Icon: "water"),
            new Tab<LingGenPage>(1, ID_LABEL_LING_LINGGEN_TAB, Red: Roots.CheckSoulPageRedPoint, Icon: "soul-red")
        );
        m_stage.SetMiddle("spirit-pool", CommonEffectID.EffectLingChi);
    }

    public override void Refresh()
    {
        m_stage.m_ring.Fill(Roots.GetLingChiFiveEleEntries().OrderBy(root => root.FiveEleType), LingChiItem.Draw);
        Pages!.RefreshDots();
    }
}

/// <summary>The souls that the roots have been fed.</summary>
public sealed class LingGenPage() : SoulPage(ResSoulType.SOUL_RES_LINGGEN)
{
    protected override void RegisterEvent() =>
        RefreshOn(ISoulLogic_Event.OnSoulDataChange, ILingGenUI_Event.UpdateLingGenData, IActorLogicEvent_Event.OnMainPlayerEquipChange);
}
