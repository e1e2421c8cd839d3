namespace GameLogic;

/// <summary>What the rules of a night against hordes tell the player, besides what all levels do.</summary>
public static class BeastTideVisual
{
    static BattleSys Sys => BattleSys.Instance;
    static IMonsterTideUI Ui => GameEvent.Get<IMonsterTideUI>();

    /// <summary>False: as in any other level.</summary>
    public static bool Hears(EntityVisualEvent eventId, object? param)
    {
        switch (eventId)
        {
            case EntityVisualEvent.LEVEL_START_LEVEL_EVENT when param is LevelEventParam offer:
                if (ActorHelper.IsSelfRoleId(offer.RoleId))
                    Sys.GetLevelMgr().BeastTideLearnSkillCtrl.OnLearnRandomSkillEvent(offer);
                return true;
            case EntityVisualEvent.LEVEL_PLAYER_LEARN_SKILL when param is BattleCore.LearnSkillParam learnt:
                Sys.GetRunData(learnt.RoleId)?.Learn(learnt.SkillList);
                Ui.OnBeastTideLearnSkill();
                return true;
            case EntityVisualEvent.LEVEL_BEAST_TIDE_REMOVE_SKILL when param is BattleCore.LearnSkillParam lost:
                Sys.GetRunData(lost.RoleId)?.Forget(lost.SkillList);
                Ui.OnBeastTideLearnSkill();
                return true;
            case EntityVisualEvent.LEVEL_BEAST_TIDE_EXP_CHANGE when param is BattleCore.ExpParam exp:
                if (ActorHelper.IsSelfRoleId(exp.roleId))
                    Ui.ShowBeastTideExpChange(exp);
                return true;
            case EntityVisualEvent.LEVEL_BEAST_TIDE_CUR_WAVE_TYPE when param is int type:
                bool boss = type == (int)BeastTideWaveType.BtBossWave;
                GameEvent.Get<IBattleLogic>().ShowBossHpBar(boss, boss);
                return true;
            case EntityVisualEvent.LEVEL_BEAST_TIDE_WAVE_WARNING when param is BattleCore.LevelWarningParam warning:
                Ui.ShowBeastTideWarningTipsUI(warning);
                return true;
            default:
                return false;
        }
    }
}
