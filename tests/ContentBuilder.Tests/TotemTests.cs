using BattleCore;

namespace ContentBuilder.Tests;

/// <summary>Totem Bump: nobody strikes the hero there, and all his hits count alike.</summary>
[Collection(nameof(BattleContent))]
public sealed class TotemTests(BattleContent content)
{
    const uint Level = 109001;
    const int Chapter = 9001,
        Attack = 100,
        Frames = 70 * 30;

    [Fact]
    public void EverySkillThatIsOfferedChangesTheRun()
    {
        Assert.True(Directory.Exists(content.Folder));
        uint[] offered =
        [
            .. ResBinUtil
                .ReadResBin<RandomSkillConfig>()!
                .FindAll(row => row.ChapterID == Chapter)
                .Select(row => (uint)row.RandomSkillLibraryId),
        ];
        Assert.NotEmpty(offered);
        var plain = Enumerable.Range(1, 4).Select(seed => Run(0, seed)).ToList();
        uint[] idle = [.. offered.Where(skill => Enumerable.Range(1, 4).All(seed => Run(skill, seed) == plain[seed - 1]))];
        Assert.Empty(idle);
    }

    /// <summary>Where everybody has come to, over the whole run.</summary>
    static double Run(uint skill, int seed)
    {
        var hero = BattleStage.MakeHero(110001, 100000, Attack);
        if (skill != 0)
            hero.AddSkill(skill);
        var param = new StartLevelParam
        {
            LevelType = LevelLogicType.PengPengTuTengType,
            m_levelID = Level,
            m_mapID = Level,
            m_progress = 1,
        };
        param.AddPlayerCreateParam(hero);
        using var battle = BattleRunner.Start(param, seed)!;
        var (eyes, sum) = (new Watcher(), 0.0);
        while (battle.Frame < Frames && !battle.IsFinished)
        {
            battle.RunFrame();
            var actors = battle.Battle.Context.actorMgr;
            if (battle.Frame % 6 != 0 || actors.GetPlayerEntityList() is not [var player, ..])
                continue;
            int way = eyes.Choose(battle.Battle.Context, player);
            battle.Input!.SetInputMoveCmd(player, way >= 0, (uint)Math.Max(0, way) * 36000 / Watcher.Directions);
            sum += actors.GetAllActorsBySide(ActorEntitySide.SideDef).FindAll(foe => !foe.IsDied).Sum(foe => (double)foe.Position.z);
        }
        return sum;
    }
}
