namespace net;

/// <summary>Rankings, with the meaning of SpecParam.</summary>
public enum CSRankIDCommonList
{
    RANKID_PLAYER_LEVEL = 101, // not read
    RANKID_PLAYER_FIGHT = 102, // not read
    RANKID_PLAYER_HUNT = 103, // not read
    RANKID_PLAYER_GUANKA_EASY = 104, // [0] chapter id, [1] level number
    RANKID_PLAYER_GUANKA_HARD = 105, // [0] chapter id, [1] level number
    RANKID_PLAYER_XY = 106, // [0] level
    RANKID_CARD_SCORE = 107, // [0] ranked value
    RANKID_WORLD_BOSS = 108, // damage = [0] * RecordMaxDamage + [1]
    RANKID_PLAYER_HORSE = 109, // [0] ranked value
    RANKID_PVP_SCORE = 110, // [0] ranked value, [1] world id
    RANKID_PLAYER_CONSUME_ACT = 111, // [0] amount consumed
    RANKID_PLAYER_MIJING = 112, // [0] ranked value
    RANKID_PLAYER_CROSS_SVR_CONSUME_ACT = 113, // [0] amount consumed
    RANKID_PLAYER_SPIRIT = 114, // [0] ranked value
    RANKID_PLAYER_GUARD_BLITZ = 115, // [0] ranked value
    RANKID_PLAYER_CHARGE_ACT = 116, // not read
    RANKID_PLAYER_CROSS_SVR_CHARGE_ACT = 117, // not read
    RANKID_PLAYER_SUMMON = 118, // [0] ranked value
    RANKID_PLAYER_PENPENGTUTENG = 119, // [0] ranked value
    RANKID_PLAYER_SKY_TOWER = 120, // [0] ranked value
    RANKID_PLAYER_CHAOS_TOWER = 121, // [0] ranked value
    RANKID_PLAYER_LAND_TOWER = 122, // [0] ranked value
    RANKID_PLAYER_OCEAN_TOWER = 123, // [0] ranked value
    RANKID_MHZB_RANK = 124, // [0] 1 = robot, [1] its rank
    RANKID_LEAGUE_BOSS_RANK = 125, // guilds; [0] damage
    RANKID_LEAGUE_FIGHT_RANK = 126, // guilds; [0] fight value
}
