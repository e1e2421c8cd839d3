namespace GameLogic;

/// <summary>A window in a fight that waits until something is taken.</summary>
interface ISkillChoice
{
    void Choose(int index);
}

/// <summary>The three cards leave the foot of the screen to what must be read meanwhile.</summary>
static class SkillCards
{
    public static bool Lie =>
        UISys.Mgr.CheckWindowValid<NewLevelUpRandomSkillUI>(true) || UISys.Mgr.CheckWindowValid<PvpLevelUpRandomSkillUI>(true);
}

/// <summary>A reel of cards runs and stops at the three that the player may choose from.</summary>
public sealed partial class NewLevelUpRandomSkillUI : UIWindow, ISkillChoice
{
    const int Offered = 3,
        CardCount = 20;
    const float RollSeconds = 1,
        CardStep = 170;

    CSLevelEventData? m_offer;
    uint m_loopSound;
    bool m_answered;

    /// <summary>Who goes back would go without his skill.</summary>
    public override bool IsFixedUI() => true;

    public override bool IsSpecUI() => true;

    public override bool HoldsNews => true;

    protected override void RegisterEvent() => On(IBattleUI_Event.OnLearnSkillSuccess, () => Close(UiSounds.Chosen));

    protected override void OnCreate()
    {
        GameEvent.Get<IBattleLogic>().BreakTouchMove();
        Own(Ui.PauseBattle());
        m_scroll.Vertical = false;
    }

    protected override void OnDestroy() => StopSound();

    public void Init(CSLevelEventData eventData)
    {
        if (eventData.SkillCount != Offered || BattleSys.Instance.GetLevelMgr().Status == LevelStatus.StatusWaitExitHome)
        {
            Close();
            BattleSys.Instance.GetLevelMgr().EventMgr.DropChoice();
            return;
        }
        m_offer = eventData;
        m_textTitle.Set(Title);
        m_cards.Fill(CardCount, (card, i) =>
        {
            card.RefreshData(i < Offered ? eventData.SkillList[i] : BattleSys.Instance.GetRunData(0)?.GetRandomSkillID() ?? 0);
            card.Click(i < Offered ? () => Choose(i) : null);
        });
        Roll();
    }

    static TextDefine Title =>
        BattleSys.Instance switch
        {
            { IsZevevOvavCheng: true } => ID_LABEL_XY_SELECT_SKILL,
            var battle when battle.Has(ModeTraits.EndlessWaves) => ID_LABEL_MIJJING_SELECT_SKILL,
            var battle => battle.GetRunData(0) is { m_heroLv: > 1 } ? ID_LABEL_HAS_LEVELUP_TO : ID_LABEL_CHOOSE_NEW_ABILITY,
        };

    void Roll()
    {
        StopSound();
        m_loopSound = AudioSys.GameMgr.PlayUISoundEffect(SysEffectSoundID.SysSoundSelectSkill2);
        var reel = m_scroll.Content!;
        Tween
            .Value(Root, CardStep * (CardCount - Offered), 0, RollSeconds, y => reel.MoveTo(0, y))
            .Ease(Engine.Ease.OutQuad)
            .Real()
            .Then(StopSound);
    }

    void StopSound() => UiSounds.Stop(ref m_loopSound);

    /// <summary>One answer is enough; a refused one closes the choice.</summary>
    public void Choose(int index)
    {
        if (m_answered || m_offer == null)
            return;
        m_answered = true;
        if (!BattleCoreSys.Instance.HasOffered(m_offer.EventGID, m_offer.SkillList[index]))
        {
            LevelNetMsgMgr.Instance.SelectLevelEventReq(m_offer.EventGID, index, () => m_answered = false);
            return;
        }
        BattleCoreSys.Instance.SelectRandomSkill(m_offer.EventGID, m_offer.SkillList[index]);
        GameEvent.Get<IBattleUI>().OnLearnSkillSuccess();
        BattleSys.Instance.OnSelectLevelEvent();
    }
}
