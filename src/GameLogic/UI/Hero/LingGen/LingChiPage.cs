namespace GameLogic;

/// <summary>What the spirit pool holds and makes, and what a wider one costs.</summary>
public sealed partial class LingChiPage : ChildPageBase
{
    const float TipTime = 0.65f;

    bool m_full;

    static LingGenSysMgr Roots => LingGenSysMgr.Instance;
    static LingGenCfgMgr Tables => LingGenCfgMgr.Instance;

    protected override void RegisterEvent()
    {
        RefreshOn(
            ILingGenUI_Event.UpdateLingGenData,
            ILingGenUI_Event.UpdataLingQi,
            IActorLogicEvent_Event.OnMainPlayerEquipChange,
            IActorLogicEvent_Event.OnMainPlayerLevelChange
        );
        On(ILingGenUI_Event.HandLingQi, come =>
        {
            if (come > 0)
                RunSteps(Tell(come));
        });
    }

    public override void Refresh()
    {
        int level = Roots.GetLingChiLevel();
        if (Tables.GetLingChiLevelConfig(level) is not { } pool)
            return;
        bool most = Roots.IsLingChiMaxLevel(level),
            can = Roots.IsCanUpLingChi(level);
        m_textTitle.Set(pool.Name);
        m_textSpeed.Set(ID_LABEL_LING_LINGQI_GET_SPEED, Every(Tables.GetLingChiGenTimeIntervel()), pool.GenLingQi);
        m_full = Roots.GetLingQiCount() >= pool.MaxLingQi;
        m_textCost.Set($"{Roots.GetLingQiCount()}/{pool.MaxLingQi}");
        m_costs.Fill(Tables.GetLingChiUpCailiaos(level), (cell, item) => cell.Set(item.ID, item.Num));
        m_textNeeds.Show(!most);
        m_textMost.Show(most);
        m_btnUpLv.Show(!most);
        m_btnUpLv.Gray(!can);
        m_dot.Show(can);
    }

    static string Every(int seconds) =>
        seconds % 60 == 0 ? seconds / 60 + UiCaptions.Translate("分钟| minutes") : seconds + UiCaptions.Translate("秒| seconds");

    /// <summary>The bar shows how near the next energy is; a full pool waits for nothing.</summary>
    protected override void OnUpdate() =>
        m_imgProgress.Fill = m_full
            ? 1
            : Ui.Ratio(TimeUtil.GetServerSeconds() - Roots.GetGenLingQiTime(), Tables.GetLingChiGenTimeIntervel());

    IEnumerable<float> Tell(int come)
    {
        m_textGetLingQi.Set($"+{come}");
        m_goTip.Show(true);
        yield return TipTime;
        m_goTip.Show(false);
    }

    void OnClickUpLvBtn()
    {
        int level = Roots.GetLingChiLevel();
        if (
            Tables.GetLingChiLevelConfig(level) is { } pool
            && !Ui.Refuse(!(Game.Me?.Level >= pool.RoleLevel), ID_LABEL_WUXUE_NEED_ROLE_LV, pool.RoleLevel)
            && Tables
                .GetLingChiUpCailiaos(level)
                .TrueForAll(item => ActorHelper.CheckItemEnough(item.ID, (uint)item.Num, ShowQuickBuy: true, showTip: true))
        )
            LingGenNetMgr.Instance.PlayerUpLingChiReq();
    }
}
