using LocalServer.Players;

namespace LocalServer.Features;

/// <summary>
/// Martial arts: inner ones make the hero stronger, moves are called
/// in fights, and unique ones give him a skill from the start.
/// </summary>
static class WuXue
{
    public static void Register(Game game)
    {
        game.Open(FuncType.FUNC_TYPE_WUXUE, FuncType.FUNC_TYPE_DIANCANG, FuncType.FUNC_TYPE_BATTLE_SKILL);
        game.Entered += Tell;
        var rules = new Growth(game, FuncType.FUNC_TYPE_WUXUE, Tell);
        rules.On<CSStudyWuXueReq, CSStudyWuXueRes>((tables, role, q, _) => Learn(tables, role, q.WuXueID));
        rules.On<CSUpWuXueLvReq, CSUpWuXueLvRes>((tables, role, q, _) => Raise(tables, role, q.WuXueID));
        rules.On<CSInstallWuXueReq, CSInstallWuXueRes>((tables, role, q, _) => Place(tables, role, q.WuXueID, q.Pos));
        rules.On<CSUninstallWuXueReq, CSUninstallWuXueRes>((_, role, q, _) => role.Moves.Remove(q.Pos) ? Refusal.None : Refusal.WrongState);
    }

    static void Tell(Player player) => player.Push(Data(player.Role!));

    public static CSNotifyWuXueData Data(Role role) =>
        new()
        {
            IsTotal = 1,
            WuXueList = [.. role.Arts.Select(art => new CSWuXueEntry { WuXueID = art.Key, WuXueLevel = art.Value })],
            HaveInstallData = 1,
            WuXuePosData = new()
            {
                WuXuePosList = [.. role.Moves.Select(move => new CSWuXuePosEntry { Pos = move.Key, WuXueID = move.Value })],
            },
        };

    static WuXueBaseConfig? Row(Tables tables, uint art) => tables.Find<WuXueBaseConfig>(art);

    static WuXueLevelUpConfig? LevelRow(Tables tables, uint art, uint level) => tables.Find<WuXueLevelUpConfig>(art, level);

    static bool Is(WuXueBaseConfig? row, WuXueConfigType kind) => row?.WuXueType == (int)kind;

    static bool IsMove(WuXueBaseConfig? row) => Is(row, WuXueConfigType.ZhaoShi) || Is(row, WuXueConfigType.DianCang);

    public static IEnumerable<ResAttrImpactData> Bonuses(Role role, Tables tables) =>
        role.Arts.Count == 0
            ? []
            : role.Arts.SelectMany(art => LevelRow(tables, art.Key, art.Value)?.ImpactData ?? []).Where(attr => attr.AddType != 0);

    /// <summary>What the hero takes into a fight.</summary>
    public static void Equip(Role role, Tables tables, CSLevelActorBaseData fighter)
    {
        ZhaoShiSkillEntry Entry(byte pos, uint art) =>
            new()
            {
                Pos = pos,
                ZhaoShiID = (int)art,
                Level = (int)role.Arts[art],
                SkillID = LevelRow(tables, art, role.Arts[art])?.SkillID ?? 0,
            };
        (fighter.ZhaoShiSkillCount, fighter.ZhaoShiSkillList) = (
            role.Moves.Count,
            [.. role.Moves.Select(move => Entry(move.Key, move.Value))]
        );
        ZhaoShiSkillEntry[] all = [.. role.Arts.Keys.Where(art => IsMove(Row(tables, art))).Select(art => Entry(0, art))];
        (fighter.ZhaoShiTotalCount, fighter.ZhaoShiTotalList) = (all.Length, all);
    }

    /// <summary>Skills that he need not find on the way.</summary>
    public static IEnumerable<uint> BattleSkills(Role role, Tables tables) =>
        role
            .Arts.Where(art => Is(Row(tables, art.Key), WuXueConfigType.JueXue))
            .Select(art => (uint)(LevelRow(tables, art.Key, art.Value)?.SkillID ?? 0))
            .Where(skill => skill != 0);

    static Refusal Learn(Tables tables, Role role, uint art)
    {
        if (Row(tables, art) is not { } row || LevelRow(tables, art, 1) is not { } first)
            return Refusal.Failed;
        if (role.Arts.ContainsKey(art))
            return Refusal.TakenAlready;
        bool may =
            role.Level >= first.NeedRoleLevel
            && MenPai.MayLearn(role, tables, art)
            && (WuXueActiveType)row.ActiveType switch
            {
                WuXueActiveType.SuiPianActive or WuXueActiveType.ItemActiveOM => true,
                WuXueActiveType.LevelActiveOM or WuXueActiveType.LevelItemActiveOM => role.Chapters.GetValueOrDefault(
                    Role.RecordKey(row.Chapter, (int)LevelDifficultType.DifficultNormal)
                )
                    is { } record
                    && record.BestStage >= row.Stage,
                WuXueActiveType.DianCangActive => row.CollectWuXue.Where(part => part > 0).All(part => role.Arts.ContainsKey((uint)part)),
                _ => false,
            };
        return Growth.Take(role, new(true, may, Cost(tables, row.ActiveCostItemID, row.ActiveCostItemNum)), () => role.Arts[art] = 1);
    }

    /// <summary>Some are paid in what a sect counts.</summary>
    static Price Cost(Tables tables, int item, long count) =>
        tables.Rows<CurrencyTypeConfig>().FirstOrDefault(row => row.ItemId == item) is { } money
            ? Price.Of((CurrencyType)money.CurrencyType, count)
            : new((uint)item, count);

    static Refusal Raise(Tables tables, Role role, uint art)
    {
        if (!role.Arts.TryGetValue(art, out uint level) || LevelRow(tables, art, level) is not { } row)
            return Refusal.WrongState;
        var next = LevelRow(tables, art, level + 1);
        bool isPaidInGold = row.LevelUpType == (int)WuXueLevelUpType.CostGoldLevelUp;
        var price = isPaidInGold
            ? new Price(0, 0, CurrencyType.CURRENCY_GOLD, row.CostGoldNum)
            : Cost(tables, row.CostItemID, row.CostItemNum);
        return Growth.Take(role, new(next != null, role.Level >= next?.NeedRoleLevel, price), () => role.Arts[art] = level + 1);
    }

    /// <summary>A move stands in one place only.</summary>
    static Refusal Place(Tables tables, Role role, uint art, byte pos)
    {
        if (
            pos is not ((byte)WuXueInstallPos.WUXUE_INSTALL_POS_LEFT or (byte)WuXueInstallPos.WUXUE_INSTALL_POS_RIGHT)
            || !role.Arts.ContainsKey(art)
            || !IsMove(Row(tables, art))
        )
            return Refusal.NotAllowed;
        foreach (byte other in role.Moves.Where(move => move.Value == art).Select(move => move.Key).ToArray())
            role.Moves.Remove(other);
        role.Moves[pos] = art;
        return Refusal.None;
    }
}
