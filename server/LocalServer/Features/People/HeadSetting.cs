using LocalServer.Players;

namespace LocalServer.Features;

/// <summary>
/// Portraits, their frames, chat bubbles and titles: some are everybody's, others
/// are bought once, some titles come by deeds. There is no place for own photos.
/// </summary>
static class HeadSetting
{
    /// <summary>One of any kind, what it takes, and among which it lies then.</summary>
    /// <param name="Robe">What he must have in his wardrobe to be drawn in it.</param>
    sealed record Look(uint Id, HeadActiveType By, int[] Price, HashSet<uint> Owned, uint Robe = 0)
    {
        public bool IsOwned => By == HeadActiveType.HEAD_ACTIVE_TYPE_DEFAULT || Owned.Contains(Id);
    }

    /// <summary>The day since which a role has stood first in the ladder.</summary>
    const string Leads = "first in the ladder";

    /// <summary>Titles that are earned, and by what.</summary>
    static readonly Dictionary<uint, Func<Role, Tables, bool>> s_deeds = new()
    {
        [4003] = (role, tables) =>
            Story
                .Records(role, tables)
                .Count(one =>
                    one.Row.Difficult == (int)LevelDifficultType.DifficultElite
                    && Story.IsPassed(role, tables, one.Row.ChapterID, one.Row.Difficult)
                ) >= 10,
        [4004] = (role, tables) => Story.IsPassed(role, tables, 2, (int)LevelDifficultType.DifficultHell),
        [4005] = (role, _) => role.Pets.Count >= 5,
        [4006] = (role, _) => role.Done(Deed.SpendGold, 0) >= 100_000,
        [4007] = (role, _) => role.Done(Deed.SignIn, 0) >= 30,
        // of the story only: in the realm or in a tower everybody falls in the end
        [4008] = (role, tables) =>
            Story.Records(role, tables).Sum(one => one.Record.Battles - one.Record.Wins) - (role.Run == null ? 0 : 1) >= 50,
        [4009] = (role, _) => role.Counts.Ever(Leads) is > 0 and var since && since < Clock.Day,
        [4010] = (role, tables) => Story.IsPassed(role, tables, 12, 1),
    };

    public static void Register(Game game)
    {
        game.Open(FuncType.FUNC_TYPE_HEAD_CHAT_BOX, FuncType.FUNC_TYPE_TITLE);
        game.Changed += player =>
        {
            if (!Earn(player, player.Role!, player.Server.Tables))
                return;
            player.Push(Titles(player.Role!));
            player.PushChanges(); // a title makes the hero stronger
        };
        game.Entered += player =>
        {
            var role = player.Role!;
            if (Pvp.IsFirst(player.Server, role))
                role.Counts.Of.TryAdd(Leads, Clock.Day);
            else
                role.Counts.Forget(Leads);
            Earn(player, role, player.Server.Tables);
            player.Push(Titles(role));
            player.Push(Info(player, role)); // else what he has unlocked would call him again
        };
        game.On<CSGetHeadInfoReq, CSGetHeadInfoRes>((player, _) => player.Role is { } role ? Info(player, role) : new());

        Rule<CSSetHeadReq, CSSetHeadRes>(game, (player, role, q) => Wear(Head(player, role, q.HeadID), id => role.Portrait = id));
        Rule<CSSetHeadFrameReq, CSSetHeadFrameRes>(game, (player, role, q) =>
            Wear(Frame(player, role, q.HeadFrameID), id => role.Frame = id)
        );
        Rule<CSSetChatFrameReq, CSSetChatFrameRes>(game, (player, role, q) =>
            Wear(Bubble(player, role, q.ChatFrameID), id => role.Bubble = id)
        );
        Rule<CSTitleWearReq, CSTitleWearRes>(game, (player, role, q) => Wear(Title(player, role, q.TitleID), id => role.Title = id));
        Rule<CSTitleUnWearReq, CSTitleUnWearRes>(game, (_, role, _) =>
        {
            role.Title = 0;
            return Refusal.None;
        });

        Rule<CSUnlockHeadReq, CSUnlockHeadRes>(game, (player, role, q) => Unlock(role, Head(player, role, (uint)q.HeadID)));
        Rule<CSUnlockHeadFrameReq, CSUnlockHeadFrameRes>(game, (player, role, q) => Unlock(role, Frame(player, role, (uint)q.HeadFrameID)));
        Rule<CSUnlockChatFrameReq, CSUnlockChatFrameRes>(game, (player, role, q) =>
            Unlock(role, Bubble(player, role, (uint)q.ChatFrameID))
        );
        Rule<CSTitleActivateReq, CSTitleActivateRes>(game, (player, role, q) => Unlock(role, Title(player, role, q.TitleID)));
        Rule<CSUploadPhotoReq, CSUploadPhotoRes>(game, (_, _, _) => Refusal.NotAllowed);
    }

    static void Rule<Q, R>(Game game, Func<Player, Role, Q, Refusal> rule)
        where Q : class, IRequest<R>
        where R : class, IMessage<R>, IResult, new() =>
        game.Rule<Q, R>(
            (player, role, q, _) => rule(player, role, q),
            player =>
            {
                player.Push(Info(player, player.Role!));
                player.Push(Titles(player.Role!));
            }
        );

    /// <summary>Each new one is marked until the player has looked at it.</summary>
    static bool Earn(Player player, Role role, Tables tables)
    {
        bool hasEarned = false;
        foreach (var (title, isDone) in s_deeds)
        {
            if (role.Titles.Contains(title) || !isDone(role, tables))
                continue;
            role.Titles.Add(title);
            RedNode.Set(player, RedNodeType.RedNodeTypeTitle, (int)title);
            hasEarned = true;
        }
        return hasEarned;
    }

    /// <summary>What all that adds to the hero.</summary>
    public static IEnumerable<ResAttrImpactData> Bonuses(Role role, Tables tables) =>
        role.Looks.Count + role.Titles.Count == 0
            ? []
            : tables
                .Rows<HeadFrameConfig>()
                .Where(row => role.Looks.Contains((uint)row.HeadFrameID))
                .SelectMany(row => row.ImpactData)
                .Concat(
                    tables
                        .Rows<ChatFrameConfig>()
                        .Where(row => role.Looks.Contains((uint)row.ChatFrameID))
                        .SelectMany(row => row.ImpactData)
                )
                .Concat(tables.Rows<TitleConfig>().Where(row => role.Titles.Contains(row.TitleID)).SelectMany(row => row.RoleAttrList))
                .Where(bonus => bonus.DataType != 0);

    // ---- what there is
    static IEnumerable<(HeadConfig Row, Look Look)> Heads(Player player, Role role) =>
        player
            .Server.Tables.Rows<HeadConfig>()
            .Where(row => row.Sex == 0 || row.Sex == role.BodyType)
            .Select(row =>
                (
                    row,
                    new Look(
                        (uint)row.HeadID,
                        (HeadActiveType)row.ActiveType,
                        row.ActiveCondition.ArrConditionParam,
                        role.Looks,
                        (uint)row.FashionID
                    )
                )
            );

    static IEnumerable<Look> Frames(Player player, Role role) =>
        player
            .Server.Tables.Rows<HeadFrameConfig>()
            .Select(row => new Look(
                (uint)row.HeadFrameID,
                (HeadActiveType)row.ActiveType,
                row.ActiveCondition.ArrConditionParam,
                role.Looks
            ));

    static IEnumerable<Look> Bubbles(Player player, Role role) =>
        player
            .Server.Tables.Rows<ChatFrameConfig>()
            .Select(row => new Look(
                (uint)row.ChatFrameID,
                (HeadActiveType)row.ActiveType,
                row.ActiveCondition.ArrConditionParam,
                role.Looks
            ));

    static Look? Head(Player player, Role role, uint id) => Heads(player, role).FirstOrDefault(head => head.Look.Id == id).Look;

    static Look? Frame(Player player, Role role, uint id) => Frames(player, role).FirstOrDefault(look => look.Id == id);

    static Look? Bubble(Player player, Role role, uint id) => Bubbles(player, role).FirstOrDefault(look => look.Id == id);

    static Look? Title(Player player, Role role, uint id) =>
        player.Server.Tables.Find<TitleConfig>(id) is { Activate: var need }
            ? new(id, (HeadActiveType)need.ActivateType, [.. need.Param.Select(param => (int)param)], role.Titles)
            : null;

    static Refusal Wear(Look? look, Action<uint> put)
    {
        if (look == null)
            return Refusal.Failed;
        if (!look.IsOwned)
            return Refusal.Locked;
        put(look.Id);
        return Refusal.None;
    }

    static Refusal Unlock(Role role, Look? look)
    {
        if (look == null)
            return Refusal.Failed;
        if (look.IsOwned)
            return Refusal.TakenAlready;
        bool paid = look.By switch
        {
            HeadActiveType.HEAD_ACTIVE_TYPE_MONEY => role.Pay((CurrencyType)look.Price[0], look.Price[1]),
            HeadActiveType.HEAD_ACTIVE_TYPE_ITEM => role.Pay((uint)look.Price[0], look.Price[1]),
            HeadActiveType.HEAD_ACTIVE_TYPE_FASHIONABLE_DRESS => role.Wardrobe.ContainsKey(look.Robe)
                && (look.Price is not [var money, > 0 and var sum, ..] || role.Pay((CurrencyType)money, sum)),
            _ => false,
        };
        if (!paid)
            return Refusal.NotEnough;
        look.Owned.Add(look.Id);
        return Refusal.None;
    }

    // ---- as the client hears of it
    static CSGetHeadInfoRes Info(Player player, Role role)
    {
        static uint Yes(Look look) => look.IsOwned ? 1u : 0;
        CSSysHeadEntry[] heads =
        [
            .. Heads(player, role)
                .Select(head => new CSSysHeadEntry
                {
                    HeadID = head.Look.Id,
                    Sex = head.Row.Sex,
                    IsActive = Yes(head.Look),
                }),
        ];
        CSHeadFrameEntry[] frames =
        [
            .. Frames(player, role).Select(look => new CSHeadFrameEntry { HeadFrameID = look.Id, IsActive = Yes(look) }),
        ];
        CSChatFrameEntry[] bubbles =
        [
            .. Bubbles(player, role).Select(look => new CSChatFrameEntry { ChatFrameID = look.Id, IsActive = Yes(look) }),
        ];
        return new()
        {
            HeadList = heads,
            HeadID = role.Portrait,
            Sex = heads.FirstOrDefault(head => head.HeadID == role.Portrait)?.Sex ?? role.BodyType,
            HeadFrameList = frames,
            HeadFrameID = role.Frame,
            ChatFrameList = bubbles,
            ChatFrameID = role.Bubble,
        };
    }

    static CSNotifyTitleData Titles(Role role)
    {
        const int forEver = -1;
        CSTitleEntry[] titles = [.. role.Titles.Select(id => new CSTitleEntry { TitleID = id, ExpireTime = forEver })];
        return new() { WearTitleID = role.Title, TitleList = titles };
    }
}
