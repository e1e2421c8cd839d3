namespace BattleCore;

/// <summary>An attach point of a model, with an offset.</summary>
public class SkillDummyParam : DDataPropertyBase
{
    public DummyPoint m_pos = DummyPoint.DM_ACTOR_S_BREAST;
    public TSVector m_posOffset;
}

/// <summary>The attach points of a model; each name is also the name of the model's node.</summary>
public enum DummyPoint
{
    DM_NONE,
    DM_ACTOR_S_BREAST,
    DM_ACTOR_S_HEAD,
    DM_ACTOR_S_ROOT,
    DM_ACTOR_HEAD,
    DM_ACTOR_BREAST,
    DM_ACTOR_ROOT,
    DM_ACTOR_L_WEAPON,
    DM_ACTOR_R_WEAPON,
    DM_ACTOR_BIND,
    DM_HORSE_ACTOR,
    DM_ACTOR_WING,
    DM_ACTOR_CHIBANG,
    DM_ACTOR_L_FOOT,
    DM_ACTOR_R_FOOT,
    DM_ACTOR_L_HAND,
    DM_ACTOR_R_HAND,
    DM_ACTOR_HEAD_1,
    DM_ACTOR_L_FOOT_1,
    DM_HORSE_ROOT,
    DM_HORSE_HEAD,
    DM_HORSE_L_YANJING,
    DM_HORSE_R_YANJING,
    DM_HORSE_L_FOOT,
    DM_HORSE_R_FOOT,
    DM_HORSE_L_HAND,
    DM_HORSE_R_HAND,
    DM_HORSE_BOZI,
    DM_HORSE_WEIBA_A,
    DM_HORSE_WEIBA_B,
    DM_HORSE_BREAST,
    DM_ACTOR_WING_1,
    DM_ACTOR_WING_2,
    DM_ACTOR_WING_3,
    DM_ACTOR_WING_4,
    DM_ACTOR_WING_5,
    DM_ACTOR_WING_6,
    DM_ACTOR_WING_7,
    DM_ACTOR_WING_8,
    DM_ACTOR_WING_9,
    DM_ACTOR_WING_10,
    DM_ACTOR_FABAO_1,
    DM_ACTOR_FABAO_2,
    DM_ACTOR_FABAO_3,
    DM_ACTOR_FABAO_4,
    DM_ACTOR_FABAO_5,
    DM_ACTOR_FABAO_6,
    DM_ACTOR_HEAD_2,
    DM_ACTOR_HEAD_3,
    DM_ACTOR_HEAD_4,
    DM_ACTOR_HEAD_5,
    DM_ACTOR_HEAD_6,
    DM_ACTOR_HEAD_7,
    DM_ACTOR_HEAD_8,
    DM_ACTOR_HEAD_9,
    DM_ACTOR_HEAD_10,
    DM_MAX,
}

/// <summary>The attach points that the battle itself knows.</summary>
public enum SkillCoreDummyPoint
{
    DM_ACTOR_S_BREAST = 1,
}
