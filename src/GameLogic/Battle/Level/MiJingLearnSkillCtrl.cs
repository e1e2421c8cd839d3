namespace GameLogic;

/// <summary>Skills in a realm. The fight waits for whoever chooses.</summary>
public sealed class MiJingLearnSkillCtrl : SkillOfferQueue
{
    public MiJingLearnSkillCtrl()
    {
        GameEvent.AddListener(IMiJingUI_Event.OnLvUpRandomSkillUIClose, OnWindowClosed);
        GameEvent.AddListener(IBattleLogic_Event.OnSendRandomSkillCmd, (_, _) =>
        {
            if (IsInLevel)
                GameEvent.Get<IMiJingUI>().StopPauseBattle(true);
        });
    }

    protected override void Open(LevelEventParam offer) =>
        Ui.Open<PvpLevelUpRandomSkillUI>(window =>
        {
            window.Init(
                new()
                {
                    EventGID = offer.GID,
                    SkillCount = offer.skillCount,
                    SkillList = [.. offer.SkillList],
                }
            );
            // nobody reads three cards in the middle of a wave
            GameEvent.Get<IMiJingUI>().NeedPauseBattle(true);
        });
}
