namespace GameLogic;

/// <summary>What can be joined into something better.</summary>
public enum ComposeType
{
    None = 0,
    StoneCompose = 1,
    DanYaoCompose = 2,
    HorseSkillCompose = 3,
    StarStoneCompose = 4,
    MagicStoneCompose = 5,
}
