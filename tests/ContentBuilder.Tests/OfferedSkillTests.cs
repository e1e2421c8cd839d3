using BattleCore;
using BattleRun;

namespace ContentBuilder.Tests;

[Collection(nameof(BattleContent))]
public sealed class OfferedSkillTests(BattleContent content)
{
    /// <summary>Nobody strikes the hero there, and all his hits count alike: what he is offered must change the run all the same.</summary>
    [Fact]
    public void EverySkillOfTotemBumpChangesTheRun()
    {
        const int totemBump = 9001;
        Assert.True(Directory.Exists(content.Folder));
        uint[] offered =
        [
            .. ResBinUtil
                .ReadResBin<RandomSkillConfig>()!
                .FindAll(row => row.ChapterID == totemBump)
                .Select(row => (uint)row.RandomSkillLibraryId)
                .Distinct(),
        ];
        Assert.NotEmpty(offered);
        int[] seeds = [1, 2, 3, 4, 5, 6, 7, 8];
        double[] plain = [.. seeds.Select(seed => Run(0, seed))];
        uint[] idle = [.. offered.Where(skill => seeds.Zip(plain).All(run => Run(skill, run.First) == run.Second))];
        Assert.Empty(idle);
    }

    /// <summary>Where everybody has come to, over the whole run.</summary>
    static double Run(uint skill, int seed)
    {
        const uint level = 109001;
        const int frames = 40 * 30;
        var hero = BattleStage.MakeHero(Chapter.ReedBlade, 1000000, 100);
        if (skill != 0)
            hero.AddSkill(skill);
        var param = new StartLevelParam
        {
            LevelType = LevelLogicType.PengPengTuTengType,
            m_levelID = level,
            m_mapID = level,
            m_progress = 1,
        };
        param.AddPlayerCreateParam(hero);
        using var battle = BattleRunner.Start(param, seed)!;
        var player = new Player(battle, learns: false);
        double places = 0;
        while (battle.Frame < frames && !battle.IsFinished)
        {
            player.Play();
            battle.RunFrame();
            foreach (var foe in battle.Battle.Context.actorMgr.GetAllActorsBySide(ActorEntitySide.SideDef))
                if (!foe.IsDied)
                    places += (double)foe.Position.z;
        }
        return places;
    }
}
