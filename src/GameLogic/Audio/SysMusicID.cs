namespace GameLogic;

/// <summary>The music of the game's places, by its numbers in the sound table.</summary>
public enum SysMusicID
{
    Login = 1,
    Hub = 2,
    Battle = 3,
    Boss = 4,
    Trial = 5,
    BossSecondForm = 6,
    Water = 11,
    Bronze = 12,
    Heights = 13,
    Ink = 14,
    Courtyard = 15,
    Festival = 16,
    Quiet = 17,
    Market = 18,
    Island = 19,
    BeastTideWatch = SysEffectSoundID.SysSoundYJSCPageHomeBg,
    BeastTide = SysEffectSoundID.SysSoundYJSCBattleBg,
    BeastTideBoss = SysEffectSoundID.SysSoundYJSCBossBattleBg,
}
