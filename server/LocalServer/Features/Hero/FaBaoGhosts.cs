using LocalServer.Players;

namespace LocalServer.Features;

/// <summary>Those who once owned a treasure: called by incense, they move in, learn, and take each other in.</summary>
static class FaBaoGhosts
{
    const int MostHeld = 256,
        OneIn = 40,
        MostEchoes = 5;

    public static void Register(Game game)
    {
        game.Open(FuncType.FUNC_TYPE_FABAO_FUHUN);
        game.Entered += Tell;
        // crystals come from everywhere, and travel only with the bag of souls
        game.Changed += player =>
        {
            if (player.Role is { } role && role.ToldCrystals != role.Held(CurrencyType.CURRENCY_SPIRIT_CRYSTAL))
                Tell(player);
        };
        var rules = new Growth(game, FuncType.FUNC_TYPE_FABAO_FUHUN, player =>
        {
            FaBao.Tell(player);
            Tell(player);
        });
        rules.On<CSFaBaoSpiritWishReq, CSFaBaoSpiritWishRes>((tables, role, q, reply) => Wish(tables, role, q.WishType, reply));
        rules.On<CSFaBaoSpiritUpLvReq, CSFaBaoSpiritUpLvRes>((tables, role, q, _) => Raise(tables, role, q.GID));
        rules.On<CSFaBaoSpiritQualityUpReq, CSFaBaoSpiritQualityUpRes>(
            (tables, role, q, reply) => Feed(tables, role, q.MainGID, [.. q.SpiritGIDList.Take(q.SpiritCnt).Distinct()], reply)
        );
        rules.On<CSFaBaoSpiritWearReq, CSFaBaoSpiritWearRes>(
            (tables, role, q, _) => MoveIn(tables, role, q.FaBaoSpiritGID, (uint)q.FaBaoType)
        );
        rules.On<CSFaBaoSpiritUnWearReq, CSFaBaoSpiritUnWearRes>(
            (_, role, q, _) =>
            {
                if (Of(role, q.FaBaoSpiritGID) is not { In: not 0 } ghost)
                    return Refusal.WrongState;
                ghost.In = 0;
                return Refusal.None;
            }
        );
    }

    static void Tell(Player player)
    {
        var (role, tables) = (player.Role!, player.Server.Tables);
        uint next = NextFree(role, tables);
        role.ToldCrystals = role.Held(CurrencyType.CURRENCY_SPIRIT_CRYSTAL);
        // prizes come also to who has no room for a wish: one message does not hold them all
        foreach (var (i, part) in In(role, tables, 0).Chunk(MostHeld).DefaultIfEmpty([]).Index())
            player.Push(
                new CSNotifyFaBaoSpiritBagData
                {
                    SpiritCrystal = (int)role.ToldCrystals,
                    IsTotal = (byte)(i == 0 ? 1 : 0),
                    FaBaoSpiritList = part,
                    FaBaoSpiritShowCnt = role.Ghosts.Count,
                    IsWishFree = (byte)(next <= Clock.Now ? 1 : 0),
                    NextWishFreeTime = next,
                }
            );
    }

    static uint NextFree(Role role, Tables tables) =>
        role.LastFreeWish == 0 ? 0 : role.LastFreeWish + tables.Rows<FaBaoParamConfig>().First().FreeWishFaBaoSpiritInterval;

    /// <param name="treasure">0: those that live nowhere.</param>
    public static CSFaBaoSpiritEntry[] In(Role role, Tables tables, uint treasure) =>
        [.. role.Ghosts.Where(ghost => ghost.In == treasure).Select(ghost => Entry(tables, ghost))];

    static CSFaBaoSpiritEntry Entry(Tables tables, Ghost ghost)
    {
        bool isBound(int echo) => tables.Find<FaBaoSpiritAttrConfig>(echo) is { FaBaoType: not 0 };
        int[] echoes = [.. ghost.Echoes.Where(echo => !isBound(echo))],
            bound = [.. ghost.Echoes.Where(isBound)];
        return new()
        {
            GID = ghost.Gid,
            FaBaoSpiritID = (uint)ghost.Id,
            Level = ghost.Level,
            Quilification = ghost.Aptitude,
            EchoAttrList = echoes,
            ExclusiveAttrList = bound,
            Score = (uint)ghost.Score,
        };
    }

    static Ghost? Of(Role role, uint gid) => role.Ghosts.Find(ghost => ghost.Gid == gid);

    static FaBaoSpiritConfig Row(Tables tables, Ghost ghost) => tables.Get<FaBaoSpiritConfig>(ghost.Id);

    /// <summary>What those who live in treasures add to the hero.</summary>
    public static IEnumerable<ResAttrImpactData> Bonuses(Role role, Tables tables) =>
        role.Ghosts.Count == 0
            ? []
            : role
                .Ghosts.Where(ghost => ghost.In != 0)
                .SelectMany(ghost =>
                {
                    float strength = (1 + ghost.Aptitude) * (1 + Row(tables, ghost).UpQualityAttrRatio);
                    return (tables.Find<FaBaoSpiritLevelConfig>(ghost.Level)?.AttrList ?? [])
                        .Select(attr => new ResAttrImpactData
                        {
                            DataType = attr.DataType,
                            AddType = attr.AddType,
                            Value = attr.Value * strength,
                        })
                        .Concat(
                            ghost
                                .Echoes.Select(echo => tables.Find<FaBaoSpiritAttrConfig>(echo))
                                .Where(echo => echo != null && (echo.FaBaoType == 0 || echo.FaBaoType == ghost.In))
                                .SelectMany(echo => echo!.AttrList)
                        );
                });

    /// <summary>One who has been called, with echoes of what he could; some remember one treasure best.</summary>
    public static void Add(Role role, Tables tables, int id)
    {
        if (tables.Find<FaBaoSpiritConfig>(id) is not { } row)
            return;
        var echoes = tables.Rows<FaBaoSpiritAttrConfig>().Where(echo => echo.FaBaoType == 0).Select(echo => echo.AttrID).ToArray();
        int count = Math.Min(MostEchoes, Random.Shared.Next(row.EchoAttrCntMin, row.EchoAttrCntMax + 1));
        int[] bound =
        [
            .. tables
                .Rows<FaBaoSpiritAttrConfig>()
                .Where(echo => echo.FaBaoType != 0 && Random.Shared.Next(OneIn) == 0)
                .Select(echo => echo.AttrID)
                .Take(1),
        ];
        role.Ghosts.Add(
            new()
            {
                Gid = ++role.LastGhost,
                Id = id,
                Aptitude = MathF.Round(0.5f * Random.Shared.NextSingle(), 2),
                Echoes = [.. Random.Shared.GetItems(echoes, count), .. bound],
            }
        );
    }

    static Refusal Wish(Tables tables, Role role, int type, CSFaBaoSpiritWishRes reply)
    {
        if (tables.Find<FaBaoSpiritWishConfig>(type) is not { } row)
            return Refusal.NotAllowed;
        if (role.Ghosts.Count + row.WishCount > MostHeld)
            return Refusal.NoRoom;
        if (type == (int)FaBaoWishType.One && NextFree(role, tables) <= Clock.Now)
            role.LastFreeWish = Clock.Now;
        else if (!role.Pay(row.WishItemID, row.WishItemCount))
            return Refusal.NotEnough;
        var awards = Enumerable.Range(0, row.WishCount).SelectMany(_ => Rewards.Draw((int)row.BootyID)).ToList();
        Rewards.Give(role, tables, awards);
        reply.BootyAwardList = Rewards.List(awards);
        return Refusal.None;
    }

    static Refusal Raise(Tables tables, Role role, uint gid)
    {
        if (Of(role, gid) is not { } ghost)
            return Refusal.WrongState;
        var cost = tables.Find<FaBaoSpiritLevelConfig>(ghost.Level);
        return Growth.Take(
            role,
            new(
                ghost.Level < Row(tables, ghost).LevelMax,
                cost != null,
                new(0, 0, (CurrencyType)(cost?.NeedMoneyType ?? 0), cost?.NeedMoneyCnt ?? 0)
            ),
            () => ghost.Level++
        );
    }

    /// <summary>
    /// Others go up in him: their worth stays with him until it lifts his quality. Half of what they had learnt comes back.
    /// </summary>
    static Refusal Feed(Tables tables, Role role, uint gid, uint[] eaten, CSFaBaoSpiritQualityUpRes reply)
    {
        var food = eaten.Select(one => Of(role, one)).OfType<Ghost>().Where(ghost => ghost.In == 0 && ghost.Gid != gid).ToList();
        if (Of(role, gid) is not { } ghost || food.Count == 0 || food.Count != eaten.Length)
            return Refusal.WrongState;
        FaBaoSpiritConfig? better()
        {
            var row = Row(tables, ghost);
            return tables.Rows<FaBaoSpiritConfig>().FirstOrDefault(next => next.Type == row.Type && next.Quality == row.Quality + 1);
        }
        FaBaoSpiritUpQualityConfig? step(Ghost of) =>
            tables.Rows<FaBaoSpiritUpQualityConfig>().FirstOrDefault(step => step.ColorQuality == Row(tables, of).Quality);
        if (better() == null)
            return Refusal.WrongState;
        ghost.Score += food.Sum(one => one.Score + (step(one)?.ProvideScore ?? 0));
        while (step(ghost) is { NeedScore: > 0 } needs && ghost.Score >= needs.NeedScore && better() is { } next)
        {
            ghost.Score -= needs.NeedScore;
            ghost.Id = next.ID;
        }
        foreach (var one in food)
        {
            role.Earn(
                CurrencyType.CURRENCY_SPIRIT_CRYSTAL,
                (uint)(tables.Rows<FaBaoSpiritLevelConfig>().Where(row => row.Level < one.Level).Sum(row => row.NeedMoneyCnt) / 2)
            );
            role.Ghosts.Remove(one);
        }
        reply.MainSpirit = Entry(tables, ghost);
        return Refusal.None;
    }

    static Refusal MoveIn(Tables tables, Role role, uint gid, uint type)
    {
        if (Of(role, gid) is not { In: 0 } ghost || !role.Treasures.ContainsKey(type))
            return Refusal.WrongState;
        if (role.Ghosts.Count(other => other.In == type) >= tables.Rows<FaBaoParamConfig>().First().OneFaBaoMaxSpiritCnt)
            return Refusal.NoRoom;
        ghost.In = type;
        return Refusal.None;
    }
}
