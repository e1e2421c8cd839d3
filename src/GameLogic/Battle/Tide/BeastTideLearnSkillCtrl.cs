namespace GameLogic;

/// <summary>Skills against hordes. Others may be asked for, some times a night.</summary>
public sealed class BeastTideLearnSkillCtrl : SkillOfferQueue
{
    public BeastTideLearnSkillCtrl()
    {
        GameEvent.AddListener(IBattleUI_Event.OnLvUpRandomSkillUIClose, OnWindowClosed);
        GameEvent.AddListener(IBattleLogic_Event.OnSendReRandomSkillCmd, gid =>
            Answer(gid, () => BattleCoreSys.Instance.ReRandomSkill(gid))
        );
    }

    public override void OnStartLevel()
    {
        base.OnStartLevel();
        MonsterTideDataMgr.Instance.ResetRerandomSkillCount();
    }

    protected override bool IsHeld => UISys.Mgr.CheckWindowValid<BeastTideSkillPauseUI>(false);

    protected override void Open(LevelEventParam offer) => GameEvent.Get<IBattleUI>().OnShowBeastTideRandomSKillUI(offer);
}
