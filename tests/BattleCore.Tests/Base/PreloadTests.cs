/*
 * Checks which models, buffs and prefabs BattleCacheHelper gathers by following table rows from a
 * monster to its skills, their display data and the monsters these summon. The constructor lays
 * out a small set of linked rows, and a test may replace a table before it collects. SetRows
 * replaces the whole table, so the constructor's rows of that type are then gone.
 */
using Xunit;

namespace BattleCore.Tests.Base;

public class PreloadTests
{
    private readonly TestHost m_host = TestHost.Register();
    private readonly BattleCacheMetaData m_found = new();

    public PreloadTests()
    {
        TestTables.ForgetAll();
        BattleCacheHelper.BeginCollect();
        // Skill 5 summons monsters 1 and 2, which both have skill 5, so the search runs in a
        // circle and has to stop at what it has seen. Buff 9 has a different source type and must
        // stay out of the result.
        var disp = new SkillDispData
        {
            m_allElemSummonNpc = [new SkillElemSummonNpc { m_npcResID = 1 }, new SkillElemSummonNpc { m_npcResID = 2 }],
            m_allElemBuff =
            [
                new SkillElemBuff { m_buffId = 8 },
                new SkillElemBuff { m_buffId = 9, m_buffIdSourceType = (SKillBuffIdSourceType)1 },
            ],
            m_allElemBullet = [new SkillElemBullet()],
        };
        disp.m_allElemBullet[0].m_bulletData.m_bulletEffect.m_prefabPath = "Effect/a";
        m_host.SkillDisps["SkillDisp/5"] = disp;
        m_host.SetRows(
            new SkillBaseConfg
            {
                SkillID = 5,
                SkillDispID = 5,
                BuffID = [7, 0, 0, 7],
            }
        );
        m_host.SetRows(
            new MonsterCfg
            {
                MonsterID = 1,
                ModelID = 11,
                Skills = [5, 0, 0, 0],
            },
            new MonsterCfg
            {
                MonsterID = 2,
                ModelID = 12,
                Skills = [5, 5, 0, 0],
            }
        );
    }

    [Fact]
    public void SkillsLeadToWhatTheyShowAndWhomTheySummon()
    {
        BattleCacheHelper.CollectMonster(m_found, 1);
        Assert.Equal([11u, 12u], m_found.m_modelIdList);
        // Buff 7 stands twice in the row but is kept once, the zeros are skipped, and 8 comes from
        // the display data.
        Assert.Equal([7, 8], m_found.m_buffList);
        Assert.Equal(["Effect/a"], m_found.m_prefabList);
    }

    [Fact]
    public void WhatABossDoesInLaterFormsIsReadyToo()
    {
        m_host.SetRows(
            new MonsterCfg
            {
                MonsterID = 3,
                ModelID = 13,
                Skills = [0, 0, 0, 0],
                AttachSkill = 6,
            }
        );
        m_host.SetRows(
            new MonsterTransformConfig
            {
                MonsterID = 3,
                Skills = [5, 0, 0, 0],
                ActiveSkill = 7,
            }
        );
        // No SkillDispID here, so the buffs come from BuffID alone: skill 5 is reached through the
        // transform's Skills, 6 through AttachSkill and 7 through ActiveSkill.
        m_host.SetRows(
            new SkillBaseConfg { SkillID = 5, BuffID = [1, 0, 0, 0] },
            new SkillBaseConfg { SkillID = 6, BuffID = [2, 0, 0, 0] },
            new SkillBaseConfg { SkillID = 7, BuffID = [3, 0, 0, 0] }
        );
        BattleCacheHelper.CollectMonster(m_found, 3);
        Assert.Equal([1, 2, 3], m_found.m_buffList.Order());
    }

    /// <summary>
    /// Without a param the difficulty is 1, which leads to library 3, monster 1 and model 11.
    /// Difficulty 2 leads to library 4, monster 2 and model 12. The shared skill brings in the
    /// other monster as well, so just the first model is compared.
    /// </summary>
    [Theory]
    [InlineData(null, 11u)]
    [InlineData(2, 12u)]
    public void AModeBringsTheMonstersOfItsDifficulty(int? difficult, uint model)
    {
        m_host.SetRows(
            new GuardBlitzMonsterConfig { Difficult = 1, MonsterLibraryID = 3 },
            new GuardBlitzMonsterConfig { Difficult = 2, MonsterLibraryID = 4 }
        );
        m_host.SetRows(
            new GuardBlitzMonsterLibraryConfig { MonsterLibraryID = 3, MonsterID = 1 },
            new GuardBlitzMonsterLibraryConfig { MonsterLibraryID = 4, MonsterID = 2 }
        );
        BattleCacheHelper.CollectSpecialModeMonsterMeta(
            m_found,
            new StartLevelParam
            {
                LevelType = LevelLogicType.GuardBlitzLevelType,
                m_guardBlitzParam = difficult == null ? null : new GuardBlitzStartParam { Difficult = difficult.Value },
            }
        );
        Assert.Equal(model, m_found.m_modelIdList[0]);
    }
}
