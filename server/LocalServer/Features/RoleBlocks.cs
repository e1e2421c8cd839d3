using LocalServer.Players;

namespace LocalServer.Features;

/// <summary>A role as the client sees it. Each block is complete.</summary>
static class RoleBlocks
{
    public const int Head = 1001, HeadFrame = 2001, MaxMp = 100;
    const int FightValue = 100, ChatFrame = 3001, FirstBagGid = 1001;
    const uint ReedBlade = 110001, FogCape = 120001;

    public static CSRoleData All(Role role) => new()
    {
        HaveBaseData = 1, BaseData = Base(role),
        HaveBagData = 1, BagData = Bag(role),
        HaveEquipData = 1, EquipData = Equip(),
        HaveLevelData = 1, LevelData = Level(role),
        HaveAttrData = 1, AttrData = new CSActorAttrData(),
    };

    public static CSNotifyRoleDataDirty PushBase(Role role) => new() { RoleData = new() { HaveBaseData = 1, BaseData = Base(role) } };
    public static CSNotifyRoleDataDirty PushRewards(Role role) => new() { RoleData = new() { HaveBaseData = 1, BaseData = Base(role), HaveBagData = 1, BagData = Bag(role) } };
    public static CSNotifyRoleDataDirty PushLevel(Role role) => new() { RoleData = new() { HaveLevelData = 1, LevelData = Level(role) } };

    static CSRoleBaseData Base(Role r) => new()
    {
        RoleID = r.Id, RoleNO = 10001, WorldID = 1, RoleName = r.Name, Head = Head, HeadSex = r.BodyType, BodyType = r.BodyType,
        Level = r.Level, Exp = r.Exp, FightVal = FightValue, Diamond = r.Diamond, Gold = r.Gold, Stma = r.Stamina,
        CreateTime = r.CreateTime, LastAddStmaTime = r.LastStaminaTime, IsFinGuide = 1, HeadFrame = HeadFrame, ChatFrame = ChatFrame, Sign = r.Sign,
    };

    static CSEquipData Equip()
    {
        static CSItemData Piece(uint gid, uint id) => new()
        {
            ItemGID = gid, ItemID = id, StackCnt = 1, ItemType = 2,
            Detail = new() { EquipDetail = new() { Level = 1, Quality = 1, InitQuality = 1, Prefix = 1, InitPrefix = 1 } },
        };
        return new() { IsOpen = 1, EquipCnt = 2, EquipList = [Piece(1, ReedBlade), Piece(2, FogCape)], FightVal = FightValue };
    }

    static CSLevelData Level(Role role) => new()
    {
        UnlockCount = 1,
        UnlockList = [new() { ChapterType = 1, Difficult = 1, ChapterID = role.OpenChapter }],
        ChapterDataCount = role.Chapters.Count,
        ChapterDataList = [.. role.Chapters.Select(chapter => new CSChapterDataEntry
        {
            Chapter = new() { ChapterID = chapter.Key, Difficult = 1 }, MaxPassStage = chapter.Value.BestStage,
            BattleCount = chapter.Value.Battles, PassCount = chapter.Value.Wins,
        })],
    };

    static CSBagData Bag(Role role) => new()
    {
        IsAll = 1, ItemCnt = role.Items.Count,
        ItemData = [.. role.Items.Select((item, i) => new CSItemData { ItemGID = (uint)(FirstBagGid + i), ItemID = item.Key, StackCnt = (uint)item.Value, ItemType = 1, Detail = new() { GoodsDetail = new() } })],
    };

    // ---- in a battle
    public static long MaxHp(Role role) => 1000 + 100 * (role.Level - 1);

    public static CSActorBattleData Fighter(Role role, ChapterRun run) => new()
    {
        ActorLevel = run.HeroLevel, ActorExp = run.HeroExp, ReliveCnt = run.Relives, Gold = run.Gold,
        PlayerData = new()
        {
            BaseData = new() { RoleID = role.Id, RoleName = role.Name, BodyType = role.BodyType, WeaponID = ReedBlade, ClothID = FogCape, PlayerLevel = role.Level, WorldID = 1, Head = Head, HeadSex = role.BodyType, HeadFrame = HeadFrame },
            ActorRunData = new() { Hp = run.Hp, Mp = run.Mp },
            AttrData = new() { MaxHP = MaxHp(role), MaxMP = MaxMp, Damage = 50 + 10 * (role.Level - 1), MoveSpeed = 4L << 32 },
            SkillCount = run.Skills.Count, SkillList = [.. run.Skills],
        },
    };
}
