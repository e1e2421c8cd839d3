using LocalServer.Players;

namespace LocalServer.Features;

/// <summary>
/// Talents are met by chance, hung into the tree and raised with true qi;
/// what is not wanted becomes qi again. One soul makes some kinds stronger.
/// </summary>
static class TianFu
{
    const byte SoulPlace = 1;
    const int MostOfKind = 256;
    const uint Kinds = 6;
    const CurrencyType Fate = CurrencyType.CURRENCY_QIYUANZHENQI,
        Soul = CurrencyType.CURRENCY_QIHUNZHENQI;

    public static void Register(Game game)
    {
        game.Open(FuncType.FUNC_TYPE_TIAN_FU);
        game.Entered += TellAll;
        game.Answered += player =>
        {
            if (player.Role is { ChangedTalents.Count: > 0 })
                Tell(player); // letters and boxes hold some, too
        };
        var rules = new Growth(game, FuncType.FUNC_TYPE_TIAN_FU, Tell);
        rules.On<CSQiYuanCollectReq, CSQiYuanCollectRes>(Gather);
        rules.On<CSQiYuanTiLianReq, CSQiYuanTiLianRes>(
            (tables, role, q, reply) =>
                Refine(tables, role, q.QiYuanGIDList.Take(q.QiYuanCnt), false, awards => reply.BootyAwardList = awards)
        );
        rules.On<CSQiHunTiLianReq, CSQiHunTiLianRes>(
            (tables, role, q, reply) => Refine(tables, role, q.QiHunGIDList.Take(q.QiHunCnt), true, awards => reply.BootyAwardList = awards)
        );
        rules.On<CSWearQiYuanReq, CSWearQiYuanRes>((tables, role, q, _) => Hang(tables, role, Find(role, q.QiYuanGID, false), q.EquipPos));
        rules.On<CSWearQiHunReq, CSWearQiHunRes>((tables, role, q, _) => Hang(tables, role, Find(role, q.QiHunGID, true), SoulPlace));
        rules.On<CSUnWearQiYuanReq, CSUnWearQiYuanRes>((_, role, q, _) => TakeOff(role, Find(role, q.QiYuanGID, false)));
        rules.On<CSUnWearQiHunReq, CSUnWearQiHunRes>((_, role, q, _) => TakeOff(role, Find(role, q.QiHunGID, true)));
        rules.On<CSQiYuanUpLevelReq, CSQiYuanUpLevelRes>(
            (tables, role, q, _) => Raise(tables, role, Find(role, q.QiYuanGID, false), q.Times)
        );
        rules.On<CSUpLevelQiHunReq, CSUpLevelQiHunRes>((tables, role, q, _) => Raise(tables, role, Find(role, q.QiHunGID, true), q.Times));
    }

    static Talent? Find(Role role, uint gid, bool soul) => role.Talents.Find(own => own.Gid == gid && own.IsSoul == soul);

    static QiYuanConfig? Row(Tables tables, uint id) => tables.Find<QiYuanConfig>(id);

    static QiHunConfig? SoulRow(Tables tables, uint id) => tables.Find<QiHunConfig>(id);

    static QiYuanQiHunLvUpConfig? LevelRow(Tables tables, uint level) => tables.Find<QiYuanQiHunLvUpConfig>(level);

    // ---- what the client hears
    static void TellAll(Player player)
    {
        player.Role!.PassingTalents.Clear();
        player.Role.ChangedTalents.Clear();
        Push(player, player.Role.Talents, [], whole: true);
    }

    static void Tell(Player player)
    {
        var role = player.Role!;
        Push(
            player,
            [.. role.PassingTalents, .. role.Talents.Where(own => role.ChangedTalents.Contains(own.Gid))],
            [.. role.ChangedTalents.Where(gid => !role.Talents.Exists(own => own.Gid == gid))],
            whole: false
        );
        role.PassingTalents.Clear();
        role.ChangedTalents.Clear();
    }

    static void Push(Player player, List<Talent> changed, uint[] gone, bool whole)
    {
        foreach (var part in changed.Chunk(MostOfKind).DefaultIfEmpty([]))
        {
            List<CSQiYuanEntry> talents =
            [
                .. part.Where(own => !own.IsSoul)
                    .Select(own => new CSQiYuanEntry
                    {
                        QiYuanID = own.Id,
                        QiYuanGID = own.Gid,
                        Level = own.Level,
                        EquipPos = own.Place,
                    }),
            ];
            List<CSQiHunEntry> souls =
            [
                .. part.Where(own => own.IsSoul)
                    .Select(own => new CSQiHunEntry
                    {
                        QiHunID = own.Id,
                        QiHunGID = own.Gid,
                        Level = (int)own.Level,
                        EquipPos = own.Place,
                        AddQiYuanAttrList =
                        [
                            .. own.Adds.Select(add => new CSAddQiYuanAttrEntry
                            {
                                QiYuanType = add.Kind,
                                AddAttrRate = add.Rate,
                                Quality = add.Quality,
                            }),
                        ],
                    }),
            ];
            byte total = (byte)(whole ? 1 : 0);
            player.Push(
                new CSNotifyQiYuanData
                {
                    Total = total,
                    QiYuanList = talents,
                    DelQiYuanList = gone,
                }
            );
            player.Push(
                new CSNotifyQiHunData
                {
                    Total = total,
                    QiHunList = souls,
                    DelQiHunList = gone,
                }
            );
            (gone, whole) = ([], false);
        }
        player.Push(new CSNotifyQiYuanCollectData { CurQiYuanPos = player.Role!.FatePlace, CurBDiamondQiYuanPos = player.Role.LuckyPlace });
    }

    // ---- rules
    /// <summary>A new one in the bag; a soul chooses the kinds that it likes.</summary>
    public static Talent Add(Role role, Tables tables, uint id, bool soul)
    {
        var come = new Talent
        {
            Gid = ++role.LastTalent,
            Id = id,
            IsSoul = soul,
        };
        if (soul)
            foreach (
                uint kind in Enumerable
                    .Range(1, (int)Kinds)
                    .Select(kind => (uint)kind)
                    .OrderBy(_ => Random.Shared.Next())
                    .Take((int)(SoulRow(tables, id)?.AddQiYuanAttrCnt ?? 0))
            )
            {
                uint quality = (uint)Random.Shared.Next(2, 7);
                come.Adds.Add(new(kind, 0.03f * quality, quality));
            }
        role.Talents.Add(come);
        role.ChangedTalents.Add(come.Gid);
        return come;
    }

    static Refusal Gather(Tables tables, Role role, CSQiYuanCollectReq q, CSQiYuanCollectRes reply)
    {
        bool lucky = q.IsBindDiamond != 0;
        byte place = lucky ? role.LuckyPlace : role.FatePlace;
        if (tables.Find<QiYuanCollectConfig>(place, (uint)(lucky ? QiYuanCollectType.Lucky : QiYuanCollectType.Ordinary)) is not { } row)
            return Refusal.Failed;
        if (role.Talents.CountBy(own => own.IsSoul).Any(kind => kind.Value >= MostOfKind))
            return Refusal.NoRoom;
        if (
            (row.NeedItemID == 0 || !role.Pay(row.NeedItemID, row.NeedItemCnt))
            && (!lucky || !role.Pay((CurrencyType)row.NeedMoneyType, row.NeedMoneyCnt))
        )
            return Refusal.NotEnough;

        uint qi = 0;
        var met = Rewards.Draw((int)row.CostBootyID);
        foreach (var award in met)
        {
            var come = Add(role, tables, (uint)award.AwardItemID, award.AwardItemType == (int)BootyItemType.BOOTY_ITEM_TYPE_QIHUN);
            if (q.AutoTiLian != 0 && !come.IsSoul && Row(tables, come.Id)?.Quality <= q.AutoTiLianQuality)
            {
                qi += Melt(tables, role, come);
                role.PassingTalents.Add(come);
            }
        }
        role.Earn(Fate, qi);
        uint luck = (uint)Random.Shared.Next((int)(row.FailProb + row.InvarProb + row.SuccProb));
        byte next =
            luck < row.FailProb ? row.BackPos
            : luck < row.FailProb + row.InvarProb ? place
            : (byte)(place + 1);
        if (lucky)
            role.LuckyPlace = next;
        else
            role.FatePlace = next;
        reply.IsBindDiamond = q.IsBindDiamond;
        reply.LastPos = place;
        reply.CurPos = next;
        reply.QiYuanZhenQi = qi;
        reply.AwardList = Rewards.List(met);
        return Refusal.None;
    }

    /// <summary>Gone, but part of what it has cost comes back.</summary>
    static uint Melt(Tables tables, Role role, Talent own)
    {
        role.Talents.Remove(own);
        role.ChangedTalents.Add(own.Gid);
        var (column, rate) = own.IsSoul
            ? (SoulRow(tables, own.Id)?.UpLvCostValIdx ?? 1, SoulRow(tables, own.Id)?.TiLianBackRate ?? 1)
            : (Row(tables, own.Id)?.UpLvCostValIdx ?? 1, Row(tables, own.Id)?.TiLianBackRate ?? 1);
        return (uint)(TianFuSteps.Spent(LevelRow(tables, own.Level), column) * rate);
    }

    static Refusal Refine(Tables tables, Role role, IEnumerable<uint> gids, bool souls, Action<CSBootyAwardList> give)
    {
        List<Talent> all = [.. gids.Distinct().Select(gid => Find(role, gid, souls)).OfType<Talent>().Where(own => own.Place == 0)];
        if (all.Count == 0)
            return Refusal.WrongState;
        give(Rewards.Money(role, tables, (souls ? Soul : Fate, (uint)all.Sum(own => Melt(tables, role, own)))));
        return Refusal.None;
    }

    /// <summary>Who hung there before goes back into the bag.</summary>
    static Refusal Hang(Tables tables, Role role, Talent? own, byte place)
    {
        if (own == null || own.IsSoul != (place == SoulPlace))
            return Refusal.WrongState;
        if (tables.Find<TianFuOpenConfig>(place) is not { } open || role.Level < open.OpenLevel)
            return Refusal.Locked;
        var there = role.Talents.Find(other => other.Place == place);
        if (Row(tables, own.Id) is { } row && !own.IsSoul)
        {
            int same = role.Talents.Count(other =>
                other is { IsSoul: false, Place: > 0 }
                && other != there
                && other != own
                && Row(tables, other.Id)?.QiYuanType == row.QiYuanType
            );
            if (same >= (tables.Find<QiYuanTypeConfig>(row.QiYuanType)?.MaxEquipCnt ?? 0))
                return Refusal.NoRoom;
        }
        if (there != null)
            TakeOff(role, there);
        own.Place = place;
        role.ChangedTalents.Add(own.Gid);
        return Refusal.None;
    }

    static Refusal TakeOff(Role role, Talent? own)
    {
        if (own is not { Place: > 0 })
            return Refusal.WrongState;
        own.Place = 0;
        role.ChangedTalents.Add(own.Gid);
        return Refusal.None;
    }

    static Refusal Raise(Tables tables, Role role, Talent? own, uint times)
    {
        if (own == null)
            return Refusal.WrongState;
        var (column, most) = own.IsSoul
            ? (SoulRow(tables, own.Id)?.UpLvCostValIdx ?? 1, SoulRow(tables, own.Id)?.MaxLevel ?? 0)
            : (Row(tables, own.Id)?.UpLvCostValIdx ?? 1, Row(tables, own.Id)?.MaxLevel ?? 0);
        return Growth.Times((int)Math.Clamp(times, 1, int.MaxValue), () =>
            Growth.Take(
                role,
                TianFuSteps.Level(
                    LevelRow(tables, own.Level),
                    LevelRow(tables, own.Level + 1),
                    column,
                    most,
                    role.Level,
                    own.IsSoul ? Soul : Fate
                ),
                () =>
                {
                    own.Level++;
                    role.ChangedTalents.Add(own.Gid);
                }
            )
        );
    }

    // ---- what they add to the hero
    public static IEnumerable<ResAttrImpactData> Bonuses(Role role, Tables tables)
    {
        if (role.Talents.Count == 0)
            yield break;
        var adds = role.Talents.Where(own => own is { IsSoul: true, Place: > 0 }).SelectMany(own => own.Adds).ToList();
        foreach (var own in role.Talents.Where(own => own.Place > 0))
        {
            var (kind, rate) = own.IsSoul
                ? (SoulRow(tables, own.Id)?.AttrCfgType, SoulRow(tables, own.Id)?.AttrQiangHuaRate ?? 1)
                : (Row(tables, own.Id)?.AttrCfgType, Row(tables, own.Id)?.AttrQiangHuaRate ?? 1);
            if (!own.IsSoul)
                rate *= 1 + adds.Where(add => add.Kind == Row(tables, own.Id)?.QiYuanType).Sum(add => add.Rate);
            foreach (var attr in tables.Find<QiYuanQiHunAttrConfig>(own.Level, kind ?? 0)?.AttrList ?? [])
                if (attr.DataType != 0 && attr.Value > 0)
                    yield return new()
                    {
                        DataType = attr.DataType,
                        AddType = attr.AddType,
                        Value = attr.Value * rate,
                    };
        }
    }
}
