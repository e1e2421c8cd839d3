/*
 * Shows each offer from the base queue in the skill window, with its own copy of the skill list,
 * and pauses the battle. The sent answer lifts that pause; the closing of the window only lets the
 * queue go on.
 */
namespace GameLogic;

/// <summary>Skill choice in a realm; it pauses the fight.</summary>
public sealed class MiJingLearnSkillCtrl : SkillOfferQueue
{
    public MiJingLearnSkillCtrl()
    {
        GameEvent.AddListener(IMiJingUI_Event.OnLvUpRandomSkillUIClose, OnWindowClosed);
        GameEvent.AddListener(IBattleLogic_Event.OnSendRandomSkillCmd, (_, _) =>
        {
            // An answer outside a level must not touch the pause.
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
            // the wave pauses while cards are shown
            GameEvent.Get<IMiJingUI>().NeedPauseBattle(true);
        });
}
