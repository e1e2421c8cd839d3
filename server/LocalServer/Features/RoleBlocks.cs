using LocalServer.Players;

namespace LocalServer.Features;

/// <summary>A role as the client sees it. Each block is complete.</summary>
static class RoleBlocks
{
    const int FightValue = 100, Head = 1001, HeadFrame = 2001, ChatFrame = 3001;
    const uint ReedBlade = 110001, FogCape = 120001;

    public static CSRoleData All(Role role) => new()
    {
        HaveBaseData = 1, BaseData = Base(role),
        HaveBagData = 1, BagData = new CSBagData { IsAll = 1 },
        HaveEquipData = 1, EquipData = Equip(),
        HaveLevelData = 1, LevelData = Level(role),
        HaveAttrData = 1, AttrData = new CSActorAttrData(),
    };

    public static CSNotifyRoleDataDirty PushBase(Role role) => new() { RoleData = new() { HaveBaseData = 1, BaseData = Base(role) } };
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
        return new() { IsOpen = 1, EquipCnt = 2, EquipList = [Piece(1, 110001), Piece(2, 120001)], FightVal = FightValue };
    }

    static CSLevelData Level(Role role) => new()
    {
        UnlockCount = 1,
        UnlockList = [new() { ChapterType = 1, Difficult = 1, ChapterID = 1 }],
    };
}
