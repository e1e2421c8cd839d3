using LocalServer.Players;

namespace LocalServer.Features;

/// <summary>A role as the client sees it. Each block is complete, but for the bag, which tells what has changed.</summary>
static class RoleBlocks
{
    public const int MaxMp = 100;

    /// <summary>So many items surely fit into one frame.</summary>
    public const int BagPart = 400;

    public static CSRoleData All(Role role, Tables tables, Attributes strength)
    {
        role.ForgetChanges();
        role.ToldPower = strength.Fight;
        return new()
        {
            HaveBaseData = 1,
            BaseData = Base(role, strength),
            HaveBagData = 1,
            BagData = Bag([.. Carried(role).Take(BagPart)], isAll: true),
            HaveEquipData = 1,
            EquipData = Worn(role, strength),
            HaveLevelData = 1,
            LevelData = Level(role, tables),
            HaveBuyBoxData = 1,
            BuyBoxData = Boxes.Data(role, tables),
            HaveFashionData = 1,
            FashionData = Fashion.Data(role),
            HaveGuaJiData = 1,
            GuaJiData = GuaJi.Data(role, tables),
            HaveAttrData = 1,
            AttrData = strength.Shown(),
            HaveKvAttrData = 1,
            KvAttrData = strength.Listed(role.ToldAttributes),
        };
    }

    public static CSNotifyRoleDataDirty PushLevel(Role role, Tables tables) =>
        new()
        {
            RoleData = new() { HaveLevelData = 1, LevelData = Level(role, tables) },
        };

    /// <summary>What a large bag holds beyond the first part.</summary>
    public static IEnumerable<CSNotifyRoleDataDirty> RestOfBag(Role role) =>
        Carried(role)
            .Skip(BagPart)
            .Chunk(BagPart)
            .Select(part => new CSNotifyRoleDataDirty
            {
                RoleData = new() { HaveBagData = 1, BagData = Bag(part, isAll: false) },
            });

    /// <summary>Values, and all that has come, gone or changed in the bag and on the body since the last time.</summary>
    public static CSNotifyRoleDataDirty PushChanges(Role role, Attributes strength)
    {
        var data = new CSRoleData { HaveBaseData = 1, BaseData = Base(role, strength) };
        if (role.ChangedItems.Count > 0)
            (data.HaveBagData, data.BagData) = (1, Bag([.. role.ChangedItems.Select(gid => Now(role, gid))], isAll: false));
        if (role.HasGearChanged || role.ToldPower != strength.Fight)
        {
            data.HaveEquipData = 1;
            data.EquipData = Worn(role, strength);
            data.HaveAttrData = 1;
            data.AttrData = strength.Shown();
            data.HaveKvAttrData = 1;
            data.KvAttrData = strength.Listed(role.ToldAttributes);
            role.ToldPower = strength.Fight;
        }
        role.ForgetChanges();
        return new() { RoleData = data };
    }

    /// <summary>Currencies that travel alone.</summary>
    public static IMessage? PushMoney(CurrencyType type, uint value) =>
        type switch
        {
            CurrencyType.CURRENCY_EQUIP_QIHUN => new CSNotifyEquipQiHun { EquipQiHun = value },
            CurrencyType.CURRENCY_SUIJIAOYIN => new CSNotifyPlayerSuiJiaoYin { SuiJiaoYin = value },
            CurrencyType.CURRENCY_QIYUANZHENQI => new CSNotifyQiYuanZhenQi { QiYuanZhenQi = value },
            CurrencyType.CURRENCY_QIHUNZHENQI => new CSNotifyQiHunZhenQi { QiHunZhenQi = value },
            CurrencyType.CURRENCY_MAILUO => new CSNotifyMaiLuo { MaiLuo = value },
            CurrencyType.CURRENCY_LONGSHI => new CSNotifyLongHunLongShi { LongShi = value },
            CurrencyType.CURRENCY_BIAN_SHEN_STONE => new CSNotifyBianShenStoneScore { Score = value },
            CurrencyType.CURRENCY_FEEDBACK_TICKET => new CSNotifyFeedbackTicketData { FeedbackTicket = value },
            CurrencyType.CURRENCY_MHZB => new CSMHZBNotifyMHZBMoneyData { MHZBMoneyCnt = (int)value },
            _ => null,
        };

    static CSRoleBaseData Base(Role r, Attributes strength) =>
        new()
        {
            RoleID = r.Id,
            RoleNO = (uint)r.Id,
            WorldID = 1,
            RoleName = r.Name,
            Head = (ushort)r.Portrait,
            HeadSex = r.BodyType,
            BodyType = r.BodyType,
            Level = r.Level,
            Exp = r.Exp,
            FightVal = strength.Fight,
            Diamond = r.Diamond,
            Gold = r.Gold,
            Stma = r.Stamina,
            ExtraStma = r.Held(CurrencyType.CURRENCY_EXTRA_STMA),
            FreeRelive = r.Held(CurrencyType.CURRENCY_FREERELIVE),
            Merit = r.Held(CurrencyType.CURRENCY_MERIT),
            XianJunBaoJing = r.Held(CurrencyType.CURRENCY_XIANJUN_BAOJIN),
            JadeiteToken = r.Held(CurrencyType.CURRENCY_JADEITE_TOKEN),
            ScoreToken = r.Held(CurrencyType.CURRENCY_SCORE_TOKEN),
            CreateTime = r.CreateTime,
            LastAddStmaTime = r.LastStaminaTime,
            DailyBuyStmaCount = (int)r.Counts.Today(Shops.Stamina),
            IsFinGuide = (byte)(r.IsNovice ? 0 : 1),
            HeadFrame = (int)r.Frame,
            ChatFrame = (int)r.Bubble,
            TitleID = r.Title,
            Sign = r.Sign,
            FreeRenameTimes = Names.FreeLeft(r),
            DailyRoleRenameCount = (int)r.Counts.Today(Names.NewName),
            IsModifyBodyType = (byte)(r.HasNewBody ? 1 : 0),
        };

    /// <summary>All that others may look at.</summary>
    public static CSPublicRoleData Public(Role role, Tables tables)
    {
        var strength = new Attributes(role, tables);
        CSFaBaoEntry[] treasures = [.. FaBao.Beside(role).Select(id => new CSFaBaoEntry { FaBaoType = id, IsWear = 1 })];
        return new()
        {
            BaseData = Base(role, strength),
            EquipData = Worn(role, strength),
            LevelData = Level(role, tables),
            FashionData = Fashion.Data(role),
            AttrData = strength.Shown(),
            WingData = new() { WingID = Wings.Climb.Look(role, tables).Id },
            FaBaoData = new() { FaBaoList = treasures },
            MenPaieData = new() { MenPaiID = role.Sect, OfficeLevel = role.Office },
            HuntData = new() { Level = (uint)role.HuntLevel },
            WuXueData = WuXue.Data(role),
            PetData = Pets.Best(tables, role),
            SacredEquipShowData = SacredEquip.Worn(role, tables),
        };
    }

    /// <summary>What others see of it: as it was when it was last kept.</summary>
    public static CSRoleBaseShowData Picture(Role role, Tables tables) => role.Picture ??= Show(role, tables);

    public static CSRoleBaseShowData Show(Role role, Tables tables) => Show(role, tables, new Attributes(role, tables));

    public static CSRoleBaseShowData Show(Role r, Tables tables, Attributes strength) =>
        new()
        {
            Uin = r.Uin,
            RoleID = r.Id,
            RoleNO = (uint)r.Id,
            WorldID = 1,
            BirthWorldID = 1,
            RoleName = r.Name,
            Sex = r.BodyType,
            BodyType = r.BodyType,
            Level = LevelOf(r),
            FightVal = (ulong)r.Grown((long)strength.Fight, best => best.Power),
            Stma = (int)r.Stamina,
            Head = (ushort)r.Portrait,
            HeadSex = r.BodyType,
            HeadFrame = (int)r.Frame,
            ChatFrame = (int)r.Bubble,
            LastLogoutTime = r.LastLogoutTime,
            WeaponID = (int)LookAt(r, tables, EquipPosDefine.EquipWeapon),
            ClothID = (int)LookAt(r, tables, EquipPosDefine.EquipCloth),
            WearFaBaoList = FaBao.Beside(r),
            WingID = Wings.Climb.Look(r, tables).Id,
            HorseID = Horse.Climb.Look(r, tables).Id,
            MenPaiID = r.Sect,
            TitleID = r.Title,
            IsBuyWarToken = (byte)(r.GoldenUntil > Clock.Now ? 1 : 0),
            ElementTeamMaxFloor = ElementTeam.BestToday(r, tables),
        };

    /// <summary>That of a resident grows with the players, but he does not pass the best of them.</summary>
    public static ushort LevelOf(Role role) => (ushort)role.Grown(role.Level, best => best.Level / Role.MostGrown);

    /// <summary>What others see there: a fashion covers the piece.</summary>
    static uint LookAt(Role role, Tables tables, EquipPosDefine pos)
    {
        uint piece = WornAt(role, tables, pos);
        var kind =
            pos == EquipPosDefine.EquipCloth
                ? FashionType.ClothFashionType
                : (FashionType)(tables.Find<EquipConfig>(piece)?.WeaponType ?? 0);
        return Fashion.Worn(role, tables, kind) is not 0 and var look ? look : piece;
    }

    static uint WornAt(Role role, Tables tables, EquipPosDefine pos) =>
        role.Worn.FirstOrDefault(piece => tables.Find<EquipConfig>(piece.Id)?.Type == (int)pos)?.Id ?? 0;

    // ---- items
    static IEnumerable<CSItemData> Carried(Role role) =>
        role.Items.Select(Goods).Concat(role.Pieces.Where(piece => !piece.IsWorn).Select(Gear));

    static CSItemData Goods(KeyValuePair<uint, int> stack) =>
        new()
        {
            ItemGID = stack.Key,
            ItemID = stack.Key,
            StackCnt = (uint)stack.Value,
            ItemType = (byte)ItemType.ITEM_GOODS,
            Detail = new() { GoodsDetail = new() },
        };

    static CSItemData Gear(Piece p) =>
        new()
        {
            ItemGID = p.Gid,
            ItemID = p.Id,
            StackCnt = 1,
            ItemType = (byte)ItemType.ITEM_EQUIP,
            Detail = new()
            {
                EquipDetail = new()
                {
                    Level = p.Level,
                    Quality = p.Quality,
                    InitQuality = p.InitQuality,
                    Prefix = p.Prefix,
                    InitPrefix = p.InitPrefix,
                    StarLv = p.Star,
                    WishVal = p.Wish,
                    EquipHoleStone = [.. p.Stones.Select(hole => new CSEquipHoleStone { HoleID = hole.Key, StoneID = hole.Value })],
                    ExtraAttrData = Extras(p.Extras),
                    HaveXiLianTmpData = (byte)(p.Refined != null ? 1 : 0),
                    XiLianTmpExtraAttrData = Extras(p.Refined ?? []),
                    ReforgeUseQiHun = p.Souls,
                    IsLock = (byte)(p.IsLocked ? 1 : 0),
                    IsNew = (byte)(p.IsNew ? 1 : 0),
                },
            },
        };

    public static CSExtraAttrData Extras(List<ExtraAttr> all) =>
        new()
        {
            ExtraAttrList =
            [
                .. all.Select(extra => new CSExtraAttrEntry
                {
                    ZhaoShiID = extra.Move,
                    AttrID = extra.Attr,
                    AddType = extra.AddType,
                    AttrValue = extra.Value,
                }),
            ],
        };

    /// <summary>An item wherever the role has it.</summary>
    public static CSItemData ItemOf(Role role, uint gid) => role.PieceOf(gid) is { } piece ? Gear(piece) : Now(role, gid);

    /// <summary>An item as it lies in the bag; without a count when it no longer does.</summary>
    static CSItemData Now(Role role, uint gid)
    {
        if (role.Items.TryGetValue(gid, out int count))
            return Goods(new(gid, count));
        if (role.PieceOf(gid) is { IsWorn: false } piece)
            return Gear(piece);
        return new()
        {
            ItemGID = gid,
            ItemType = (byte)ItemType.ITEM_GOODS,
            Detail = new() { GoodsDetail = new() },
        };
    }

    static CSBagData Bag(CSItemData[] items, bool isAll) => new() { IsAll = (byte)(isAll ? 1 : 0), ItemData = items };

    static CSEquipData Worn(Role role, Attributes strength)
    {
        CSItemData[] worn = [.. role.Worn.Select(Gear)];
        return new()
        {
            IsOpen = 1,
            EquipList = worn,
            FightVal = (uint)strength.Fight,
            DailyQiHunNum = (uint)Equipment.SoulsToday(role),
        };
    }

    static CSLevelData Level(Role role, Tables tables)
    {
        CSUnLockChapterInfo[] open =
        [
            .. Story.Difficulties.Select(difficulty => new CSUnLockChapterInfo
            {
                ChapterType = (byte)ChapterType.CHAPTER_TYPE_NORMAL,
                Difficult = difficulty,
                ChapterID = Story.Newest(role, tables, difficulty),
            }),
        ];
        CSChapterDataEntry[] records =
        [
            .. Story
                .Records(role, tables)
                .Select(known => new CSChapterDataEntry
                {
                    Chapter = new() { ChapterID = known.Row.ChapterID, Difficult = known.Row.Difficult },
                    MaxPassStage = known.Record.BestStage,
                    BattleCount = known.Record.Battles,
                    PassCount = known.Record.Wins,
                    RedoubleCnt = known.Record.Doubled,
                }),
            .. TanShe.Record(role, tables),
            .. ZevevOvav.Record(role, tables),
        ];
        return new()
        {
            UnlockList = open,
            ChapterDataList = records,
            LeadStudentBootyCount = (int)role.Counts.Today(Chapters.Helped),
        };
    }

    // ---- in a battle
    public static CSActorBattleData Fighter(Role role, ChapterRun run, Tables tables)
    {
        uint weapon = LookAt(role, tables, EquipPosDefine.EquipWeapon);
        var attributes = new Attributes(role, tables);
        var strength = attributes.Fought();
        var pets = Pets.Fighters(role, tables, strength);
        var (mount, wings) = (Horse.Climb.Look(role, tables), Wings.Climb.Look(role, tables));
        int[] realms = SacredBeast.Realms(role, tables);
        var forms = BianShen.Left(role, run);
        CSActorBattleData fighter = new()
        {
            ActorLevel = run.HeroLevel,
            ActorExp = run.HeroExp,
            ReliveCnt = run.Relives,
            Gold = run.Gold,
            PlayerData = new()
            {
                BaseData = new()
                {
                    RoleID = role.Id,
                    RoleName = role.Name,
                    BodyType = role.BodyType,
                    PlayerLevel = role.Level,
                    WorldID = 1,
                    Head = (ushort)role.Portrait,
                    HeadSex = role.BodyType,
                    HeadFrame = (int)role.Frame,
                    Title = role.Title,
                    EquipSuitStarLv = attributes.SuitStar,
                    WeaponID = weapon != 0 ? weapon : (uint)tables.Param(FuncIdDef.DefaultWeaponID),
                    ClothID = LookAt(role, tables, EquipPosDefine.EquipCloth),
                    WearFaBaoList = FaBao.Beside(role),
                    PetData = pets,
                    Horse = new() { HorseID = mount.Id, FashionStar = mount.Star },
                    WingData = new() { WingID = wings.Id, FashionStar = wings.Star },
                    SpiritData = Spirits.Fighter(role, tables, strength),
                    SacredBeastData = new() { SacredBeastSkillList = realms },
                },
                ActorRunData = new()
                {
                    MiJingData = run.StartRealm?.Tell() ?? new(),
                    Hp = run.Alike?.MaxHP ?? run.StartHp,
                    Mp = run.StartMp,
                    BianShenList = [.. forms],
                },
                AttrData = run.Alike ?? strength,
                SkillList = [.. run.StartSkills],
            },
        };
        foreach (var equip in Feature.Equips)
            equip(role, tables, fighter.PlayerData.BaseData);
        return fighter;
    }
}
