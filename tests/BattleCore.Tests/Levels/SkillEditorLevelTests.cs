using BattleCore.Tests.Skills;
using Xunit;

namespace BattleCore.Tests.Levels;

/// <summary>The level in which skills are looked at, and the lines that help there.</summary>
public sealed class SkillEditorLevelTests : IDisposable
{
    private readonly Arena m_arena = new((Arena.MainSkill, Arena.Cast(1)));
    private readonly BattleRuntimeInput m_input = new();
    private readonly BattleStep m_step = new();
    private readonly List<string> m_said = [];
    private readonly Battle m_battle;

    public SkillEditorLevelTests()
    {
        BattleGmMgr.IsOpen = true;
        m_battle = BattleCoreMgr.CreateBattle(BattleCoreMgr.CreateContext(30, 7, 0))!;
        m_battle.GmMgr.Said = m_said.Add;
        var start = new StartLevelParam
        {
            LevelType = LevelLogicType.SkillEditorType,
            SkillEditorParam = new() { casterResID = 1, targetResID = 1 },
        };
        Assert.True(m_battle.StartLevel(start, m_input, m_step));
    }

    private List<ActorEntity> Targets => m_battle.Context.actorMgr.GetAllActorsBySide(ActorEntitySide.SideDef);
    private ActorEntity Caster => m_battle.Context.actorMgr.GetAllActorsBySide(ActorEntitySide.SideAtk)[0];

    public void Dispose()
    {
        BattleGmMgr.IsOpen = false;
        BattleCoreMgr.DestroyBattle(m_battle);
        m_arena.Dispose();
    }

    [Fact]
    public void WhoeverFallsStandsThereAgain()
    {
        uint[] first = [.. Targets.Select(target => target.ActorID)];
        Assert.Equal(5, first.Length);
        Assert.Equal("5 fallen", Ask("smash"));
        for (int i = 0; i < 300 && Targets.Exists(target => first.Contains(target.ActorID)); i++)
            m_step.StepNext();
        m_step.StepNext();
        Assert.Equal(5, Targets.Count(target => !target.IsDied));
    }

    [Theory]
    [InlineData("playskill 1", "plays 1")]
    [InlineData("playskill 77", "no skill 77")]
    [InlineData("playskill", "usage: playskill ID")]
    [InlineData("playskill much", "usage: playskill ID")]
    [InlineData("setshield 30", "shield: 30")]
    [InlineData("seebuff", "no buffs")]
    [InlineData("learnskill 5", "no skill 5 to learn")]
    public void EachLineAnswers(string line, string answer) => Assert.Equal(answer, Ask(line));

    [Fact]
    public void ASlowSkillTakesLonger()
    {
        int Frames()
        {
            Ask("playskill 1");
            int frames = 0;
            for (; Caster.SkillCaster!.CurrSkillId != 0; frames++)
                m_step.StepNext();
            return frames;
        }
        int usual = Frames();
        Ask("setskillspeed 50");
        Assert.InRange(Frames(), usual * 2 - 3, usual * 2 + 3);
    }

    private string Ask(string line)
    {
        m_said.Clear();
        m_input.SendGmCmd(line, Caster);
        m_step.StepNext();
        return Assert.Single(m_said);
    }
}
