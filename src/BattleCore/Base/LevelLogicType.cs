/*
 * Lists the kinds of level a battle can be started with; a StartLevelParam left unset carries
 * BaseType.
 */
namespace BattleCore;

public enum LevelLogicType
{
    BaseType = 0,
    SkillEditorType = 1,
    NormalLevelType = 2,
    PVPLevelType = 3,
    MiJingLevelType = 4,
    GuardBlitzLevelType = 5,
    PengPengTuTengType = 6,
    ElementTeamType = 7,
    IslandAdventure = 8,
    ForeverLevel = 9,
    TanSheType = 10,
    YiJieShouChao = 11,
    MHZBType = 12,
    LeagueBossType = 13,
}
