using BattleCore;

namespace LocalServer.Players;

/// <summary>What a role gets. Experience turns into levels, and each level brings a reward of its own.</summary>
static class Rewards
{
    /// <summary>As many as one list of awards can hold.</summary>
    public const int MostListed = 64;

    public static List<CSBootyAwardItem> Of(int bootyId) => [.. Rows(bootyId).Select(Award)];

    /// <summary>What was picked up on the way.</summary>
    public static void AddGold(List<CSBootyAwardItem> awards, int gold)
    {
        if (gold <= 0)
            return;
        if (awards.Find(award => award.AwardItemType == (int)BootyItemType.BOOTY_ITEM_TYPE_GOLD) is { } own)
            own.AwardItemCnt += gold;
        else
            awards.Add(new() { AwardItemType = (int)BootyItemType.BOOTY_ITEM_TYPE_GOLD, AwardItemCnt = gold });
    }

    /// <summary>Some of the rows, by weight: those of a surprise are not given all at once.</summary>
    public static List<CSBootyAwardItem> Draw(int bootyId) =>
        [.. Lot.Draw(Rows(bootyId), Rows(bootyId).Max(row => row.AwardCnt), row => (uint)row.RandParam).Select(Award)];

    static List<BattleCore.BootyConfig> Rows(int bootyId) => BootyCfgMgr.Instance.GetBootyConfigByBootyID(bootyId) ?? [];

    static CSBootyAwardItem Award(BattleCore.BootyConfig row) =>
        new()
        {
            AwardItemType = row.ItemType,
            AwardItemID = row.ItemID,
            AwardItemCnt = row.ItemCnt,
            AwardItemParam = [.. row.ItemParam],
        };

    public static void Give(Role role, Tables tables, IEnumerable<CSBootyAwardItem> awards)
    {
        foreach (var award in awards)
        {
            uint count = (uint)Math.Max(0, award.AwardItemCnt);
            switch ((BootyItemType)award.AwardItemType)
            {
                case BootyItemType.BOOTY_ITEM_TYPE_GOODS
                    when tables.Rows<CurrencyTypeConfig>().FirstOrDefault(row => row.ItemId == award.AwardItemID) is { } purse:
                    role.Earn((CurrencyType)purse.CurrencyType, count);
                    break;
                case BootyItemType.BOOTY_ITEM_TYPE_GOODS:
                    role.Add((uint)award.AwardItemID, (int)count);
                    break;
                case BootyItemType.BOOTY_ITEM_TYPE_QIYUAN or BootyItemType.BOOTY_ITEM_TYPE_QIHUN:
                    for (int i = 0; i < count; i++)
                        Features.TianFu.Add(
                            role,
                            tables,
                            (uint)award.AwardItemID,
                            award.AwardItemType == (int)BootyItemType.BOOTY_ITEM_TYPE_QIHUN
                        );
                    break;
                case BootyItemType.BOOTY_ITEM_TYPE_LONGHUN_EQUIP:
                    for (int i = 0; i < count; i++)
                        Features.LongHun.Add(role, tables, (uint)award.AwardItemID);
                    break;
                case BootyItemType.BOOTY_ITEM_TYPE_SACRED_EQUIP or BootyItemType.BOOTY_ITEM_TYPE_SACRED_EQUIP_FIX:
                    for (int i = 0; i < count; i++)
                        Features.SacredEquip.Add(role, tables, (uint)award.AwardItemID);
                    break;
                case BootyItemType.BOOTY_ITEM_TYPE_FABAO_SPIRIT:
                    for (int i = 0; i < count; i++)
                        Features.FaBaoGhosts.Add(role, tables, award.AwardItemID);
                    break;
                case BootyItemType.BOOTY_ITEM_TYPE_SPIRIT_SKILL:
                    for (int i = 0; i < count; i++)
                        Features.SpiritSkills.Learn(role, tables, award.AwardItemID);
                    break;
                case BootyItemType.BOOTY_ITEM_TYPE_CARD:
                    Features.QunYing.Add(role, tables, (uint)award.AwardItemID, (int)count);
                    break;
                case BootyItemType.BOOTY_ITEM_TYPE_EXP:
                    AddExp(role, tables, count);
                    break;
                case BootyItemType.BOOTY_ITEM_TYPE_EQUIP:
                    for (int i = 0; i < count; i++)
                        AddPiece(
                            role,
                            tables,
                            (uint)award.AwardItemID,
                            (byte)Math.Max(1, award.AwardItemRunParam.ElementAtOrDefault(0)),
                            (byte)Math.Max(1, award.AwardItemRunParam.ElementAtOrDefault(1))
                        );
                    break;
                case BootyItemType.BOOTY_ITEM_TYPE_FIX_ATTR_EQUIP when tables.Find<EquipBootyConfig>(award.AwardItemID) is { } row:
                    var piece = AddPiece(role, tables, row.EquipID, row.EquipQuality, row.EquipPrefix);
                    piece.Level = row.Level;
                    // where none are written down, those it was drawn with stay
                    if (row.EquipExtraAttr.Any(attr => attr.DataType != 0))
                        piece.Extras =
                        [
                            .. row
                                .EquipExtraAttr.Where(attr => attr.DataType != 0)
                                .Select(attr => new ExtraAttr(attr.ZhaoShiID, (byte)attr.DataType, (byte)attr.AddType, attr.Value)),
                        ];
                    break;
                case BootyItemType.BOOTY_ITEM_TYPE_PET
                    when tables.Rows<ResDef.PetBaseConfig>().FirstOrDefault(row => row.PetID == award.AwardItemID) is { } pet:
                    Features.Pets.Hatch(role, tables, pet, award);
                    break;
                case var type when tables.Rows<CurrencyTypeConfig>().FirstOrDefault(row => row.BootyType == (uint)type) is { } money:
                    role.Earn((CurrencyType)money.CurrencyType, count);
                    break;
            }
        }
    }

    public static Piece AddPiece(Role role, Tables tables, uint id, byte quality, byte prefix)
    {
        var piece = new Piece
        {
            Id = id,
            Quality = quality,
            InitQuality = quality,
            Prefix = prefix,
            InitPrefix = prefix,
            IsNew = true,
        };
        piece.Extras = Features.Equipment.Draw(tables, piece);
        return role.Add(piece);
    }

    public static CSBootyAwardList List(List<CSBootyAwardItem> awards) => new() { AwardItem = awards };

    public static List<CSBootyAwardItem> Join(IEnumerable<CSBootyAwardItem> awards) => Awards.Join(awards);

    /// <summary>Earns money, and lists it as an award.</summary>
    public static CSBootyAwardList Money(Role role, Tables tables, params (CurrencyType Type, uint Count)[] gains)
    {
        List<CSBootyAwardItem> shown = [];
        foreach (var (type, count) in gains.Where(gain => gain.Count > 0))
        {
            role.Earn(type, count);
            if (tables.Find<CurrencyTypeConfig>((uint)type) is { } row)
                shown.Add(new() { AwardItemType = (int)row.BootyType, AwardItemCnt = (int)count });
        }
        return List(shown);
    }

    /// <summary>Of prizes that belong to all: what is given changes with who gets it.</summary>
    public static List<CSBootyAwardItem> Copy(IEnumerable<CSBootyAwardItem> awards) =>
        [
            .. awards.Select(award => new CSBootyAwardItem
            {
                AwardItemType = award.AwardItemType,
                AwardItemID = award.AwardItemID,
                AwardItemCnt = award.AwardItemCnt,
                AwardItemParam = award.AwardItemParam,
                AwardItemRunParam = award.AwardItemRunParam,
            }),
        ];

    /// <summary>Gives, and lists what was given for the answer: what a pet is like shows when it hatches.</summary>
    public static CSBootyAwardList Grant(Player player, IEnumerable<CSBootyAwardItem> awards)
    {
        var all = Copy(awards);
        Give(player.Role!, player.Server.Tables, all);
        return List(all);
    }

    static void AddExp(Role role, Tables tables, uint exp)
    {
        role.Exp += exp;
        while (LevelRow(role, tables) is { Exp: > 0 } row && role.Exp >= row.Exp && tables.Find<PlayerExpConfig>(role.Level + 1) != null)
        {
            role.Exp -= row.Exp;
            role.Level++;
            Give(role, tables, Of((int)row.BootyAward));
        }
    }

    static PlayerExpConfig? LevelRow(Role role, Tables tables) => tables.Find<PlayerExpConfig>(role.Level);

    /// <summary>Stamina comes back with time, up to what the level can hold; some more is kept as spare.</summary>
    /// <returns>False: nothing has come yet.</returns>
    public static bool Rest(Role role, Tables tables, uint now)
    {
        uint most = LevelRow(role, tables)?.MaxStma ?? 0,
            interval = (uint)Math.Max(1, tables.Param(FuncIdDef.StmaRecoveryInterval));
        if (role.LastStaminaTime == 0)
            role.LastStaminaTime = now;
        uint rested = (now - Math.Min(now, role.LastStaminaTime)) / interval;
        if (rested == 0)
            return false;
        uint kept = Math.Min(rested, Math.Max(most, role.Stamina) - role.Stamina),
            spare = role.Held(CurrencyType.CURRENCY_EXTRA_STMA);
        role.Stamina += kept;
        role.Earn(
            CurrencyType.CURRENCY_EXTRA_STMA,
            Math.Min(rested - kept, Math.Max(spare, LevelRow(role, tables)?.ExtraSTMALimit ?? 0) - spare)
        );
        role.LastStaminaTime += rested * interval;
        return true;
    }
}
