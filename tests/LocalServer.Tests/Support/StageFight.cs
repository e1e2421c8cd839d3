using BattleCore;
using BattleReplay;

namespace LocalServer.Tests;

/// <summary>Fights the stage that a server has sent, and reports it like the game.</summary>
static class StageFight
{
    /// <summary>Of the rules: reports of another one are refused.</summary>
    public const int Version = 3;

    const int Fps = 30;
    const uint LastFrame = 18000;

    /// <param name="form">What the hero becomes in its second second.</param>
    /// <param name="alone">Champions get none of their help.</param>
    /// <param name="cheat">What a forger does to the hero before the fight.</param>
    /// <param name="seconds">He leaves then; 0: he wins.</param>
    /// <param name="type">The rules of the fight.</param>
    /// <param name="idle">He neither moves nor answers, until it is over or he lies there.</param>
    public static CSLevelFinStageClientData Win(
        CSLevelNotifyEnterStage stage,
        int version = Version,
        Action<PlayerCreateParam>? cheat = null,
        uint form = 0,
        int seconds = 0,
        bool alone = false,
        LevelLogicType type = LevelLogicType.NormalLevelType,
        bool idle = false
    )
    {
        var hero = BattleHelper.GetPlayerCreateParamFromCSPlayerData(stage.PlayerData[0].PlayerData);
        cheat?.Invoke(hero);
        var start = BattleHelper.CreateBattleParam(BattleModes.Begin(stage, ChapterType.CHAPTER_TYPE_NORMAL), [hero]);
        (start.LevelType, start.m_needRecordInputSet) = (type, true);
        if (alone)
            start.m_customBossParam = null;
        var offers = new Offers();
        using var battle = BattleRunner.Start(start, stage.RandSeed, Fps, stage.MonsterWeakenHpRatio, offers.Watch)!;
        var player = new BattleRun.Player(battle);
        bool Falls() => idle && battle.Battle.Context.actorMgr.GetPlayerEntityList().TrueForAll(hero => hero.IsDied);
        // the game stops a fight whose time is over
        long last = LevelCfgMgr.Instance.GetLevelBaseCfg((uint)stage.LevelID) is { TimeLimit: > 0 } level
            ? (level.TimeLimit + 1) * Fps
            : LastFrame;
        while (!battle.IsFinished && battle.Frame < (seconds > 0 ? seconds * Fps : last) && !Falls())
        {
            if (!idle)
            {
                player.Play();
                offers.Answer(battle);
            }
            else
                BattleRun.Player.Choose(battle); // even who only stands there is asked what he wants to learn
            if (form != 0 && battle.Frame == 2 * Fps)
                battle.Input!.SendBianShenCmd(battle.Battle.Context.actorMgr.GetPlayerEntityList()[0], form);
            battle.RunFrame();
        }
        Assert.True(battle.IsFinished || seconds > 0 || last < LastFrame || Falls(), $"level {stage.LevelID} goes on and on");
        var data = new CSLevelFinStageClientData { BattleVersion = version };
        Assert.True(BattleRecord.Fill(battle.Battle, start, data));
        return data;
    }

    /// <summary>Some battles offer skills by themselves: he takes the first.</summary>
    internal sealed class Offers : IEntityVisual
    {
        readonly Queue<LevelEventParam> m_open = [];
        Entity? m_level;

        public void Watch(BattleContext context) =>
            context.visualFactory.RegVisualFactory(
                (int)EntityTypeDefine.BattleLevelLogic,
                (_, level) =>
                {
                    m_level = level;
                    return this;
                },
                (_, _) => { }
            );

        public void OnEntityEvent(int eventId)
        {
            if (eventId == (int)EntityVisualEvent.LEVEL_START_LEVEL_EVENT)
                m_open.Enqueue((LevelEventParam)m_level!.EventParam.GetCurrentParam(eventId)!);
        }

        public void Answer(BattleRunner battle)
        {
            if (m_open.TryDequeue(out var offer))
                battle.Input!.SendSelectRandomSkillCmd(
                    battle.Battle.Context.actorMgr.GetPlayerEntityList()[0],
                    offer.GID,
                    offer.SkillList[0]
                );
        }
    }
}
