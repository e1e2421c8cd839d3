using System.Globalization;
using LocalServer.Players;

namespace LocalServer.Features;

/// <summary>Lines by which developers change their own role. Each is answered with a text.</summary>
static class Developers
{
    public static void Register(Game game)
    {
        game.On<CSGMReq>((player, q, _) => player.Push(new CSGMRes { msg = Do(player, q.input), GmUin = q.GmUin }));
        game.On<CSGmTestBattleReq, CSGmTestBattleRes>(
            (player, q) =>
            {
                if (!IsAllowed(player))
                    return null;
                var tables = player.Server.Tables;
                var told = new CSLevelFinStageClientData
                {
                    StartParam = q.StartParam,
                    InputData = q.InputData,
                    PlayerRunCheckData = q.PlayerRunCheckData,
                    BattleVersion = (int)tables.Param(FuncIdDef.BattleVersion),
                };
                return new() { Uin = player.Uin, CheckResult = (int)BattleCheck.Replay(told, tables, out _) };
            }
        );
    }

    static bool IsAllowed(Player player) => player.Server.Accounts.IsDeveloper(player.Uin, player.Server.Options.Developers);

    static string Do(Player player, string line)
    {
        if (!IsAllowed(player))
            return "this account is not a developer's";
        if (player.Role is not { } role)
            return "no role has entered";
        string[] words = line.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        uint Number(int at, uint or = 0) =>
            at < words.Length && uint.TryParse(words[at], NumberStyles.None, CultureInfo.InvariantCulture, out uint number)
                ? Math.Min(number, int.MaxValue)
                : or;
        var tables = player.Server.Tables;
        switch (words.FirstOrDefault()?.ToLowerInvariant())
        {
            case "additem" when tables.Find<GoodsConfig>(Number(1)) != null:
                role.Add(Number(1), (int)Number(2, 1));
                break;
            case "additem" when tables.Find<EquipConfig>(Number(1)) != null:
                Rewards.AddPiece(role, tables, Number(1), (byte)Math.Clamp(Number(3, 1), 1, 8), (byte)Math.Clamp(Number(4, 1), 1, 4));
                break;
            case "additem" when tables.Find<SacredEquipBootyConfig>(Number(1)) != null:
                SacredEquip.Add(role, tables, Number(1));
                break;
            case "addg":
                role.Earn(CurrencyType.CURRENCY_GOLD, Number(1));
                break;
            case "addd":
                role.Earn(CurrencyType.CURRENCY_DIAMOND, Number(1));
                break;
            case "addcharge":
                role.Counts.Add(Charges.ChargedDiamonds, Number(1));
                break;
            case "did" when Enum.TryParse(words.ElementAtOrDefault(1), true, out Deed deed) && Enum.IsDefined(deed):
                role.Did(deed, Number(2, 1));
                break;
            case "addmoney" when Enum.IsDefined((CurrencyType)Number(1)):
                role.Earn((CurrencyType)Number(1), Number(2));
                break;
            case "addexp":
                Rewards.Give(
                    role,
                    tables,
                    [new() { AwardItemType = (int)BootyItemType.BOOTY_ITEM_TYPE_EXP, AwardItemCnt = (int)Number(1) }]
                );
                break;
            case "clearbag":
                foreach (uint item in role.Items.Keys.ToArray())
                    role.Add(item, -role.Items[item]);
                foreach (var piece in role.Pieces.Where(piece => !piece.IsWorn).ToArray())
                    role.Remove(piece);
                break;
            case "finchapter" when Story.Row(tables, (int)Number(1), (int)Number(2, 1)) is { } chapter:
                role.RecordOf(chapter.ChapterID, chapter.Difficult).BestStage = chapter.StageCount;
                if (chapter is { Difficult: (int)LevelDifficultType.DifficultNormal, ChapterType: (int)ChapterType.CHAPTER_TYPE_NORMAL })
                    role.OpenChapter = Math.Max(
                        role.OpenChapter,
                        Story.Row(tables, chapter.ChapterID + 1, chapter.Difficult)?.ChapterID ?? chapter.ChapterID
                    );
                player.HasGrown = true; // a chapter opens functions, however it was passed
                Chapters.TellProgress(player);
                break;
            case "unlockrolesystem":
                role.HasEverything = true;
                break;
            case "openact" when words.Length is 2 or 3:
                (role.ShownGroup, role.ShownSince) = (
                    words[1] == "calendar" ? null : words[1],
                    words.Length == 3 ? Clock.Day - (int)Math.Clamp(Number(2), 1, 7) + 1 : null
                );
                player.Server.Game.Enter(player);
                break;
            case "meet":
                player.Meets = (int)Number(1);
                break;
            case "luck":
                player.Luck = (int)Math.Min(Number(1), int.MaxValue);
                break;
            case "hurry" when Number(1) >= 1:
                player.Server.Rooms.Speed = Math.Min(Number(1), 20);
                break; // fights of several players; before they begin
            case "tides":
                role.TidesHeld = (int)Number(1);
                player.Server.Game.Enter(player);
                break;
            case "train":
                role.Training = Number(1);
                break;
            case "cellar":
                Cellars.Sort(player);
                break;
            case "floor" when Number(1) is >= 1 and <= 5:
                role.Tower.Layer = Number(1);
                player.Server.Game.Enter(player);
                break;
            case "caves":
                DongFuXunBao.Open(player, Number(1));
                break;
            case "maze":
                MazeFloors.Repeat((int)Number(1));
                break;
            case "stage"
                when role.Run is { IsOver: false } run
                    && Number(1) >= 1
                    && Number(1) <= Story.Row(tables, run.Chapter, run.Difficulty)?.StageCount:
                Chapters.Enter(player, (int)Number(1) - 1);
                break;
            case "learn" when role.Run is { IsOver: false } run && tables.Find<RandomSkillLibraryConfig>(Number(1)) != null:
                run.Skills.Add(Number(1));
                break;
            case "day" when Number(1) >= 1:
                Plan.Bring(role, tables, (int)Number(1));
                Chapters.TellProgress(player);
                player.Server.Game.Enter(player);
                break;
            case "addpet":
                foreach (var pet in tables.Rows<PetBaseConfig>().Where(pet => Number(1) is 0 || pet.PetID == Number(1)))
                    role.AddPet((uint)pet.PetID, (byte)Math.Clamp(Number(2, 2), 1, 8));
                break;
            case "addwuxue":
                foreach (var art in tables.Rows<WuXueBaseConfig>().Where(art => Number(1) is 0 || art.WuXueID == Number(1)))
                    role.Arts.TryAdd((uint)art.WuXueID, 1u);
                player.Server.Game.Enter(player);
                break;
            case "addallmoney":
                foreach (var type in Enum.GetValues<CurrencyType>())
                    role.Earn(type, Number(1));
                break;
            case "settime":
                if (words.Length == 1)
                    return Wait(player, -Clock.Ahead);
                if (
                    !DateTime.TryParse(
                        string.Join(' ', words[1..]),
                        CultureInfo.InvariantCulture,
                        DateTimeStyles.NoCurrentDateDefault,
                        out var time
                    )
                )
                    return "a time like 2026-12-31 23:59:00";
                if (time.Date == default)
                    time = Now.Date + time.TimeOfDay; // the world's own day, not the machine's
                return Wait(player, (int)Math.Clamp((time - Now).TotalSeconds, -Clock.DaySeconds * 365, Clock.DaySeconds * 365));
            case "nexthour":
                return Wait(player, 3600);
            case "nextday":
                return Wait(player, Clock.DaySeconds);
            case "calendar" when Number(1) >= 1:
                return Wait(player, Calendar.DaysUntil((int)Number(1)) * Clock.DaySeconds);
            case "reread":
                tables.Forget();
                BattleCore.BattleCoreMgr.ForgetTables(null);
                break;
            case "seetime":
                return Tell(Now);
            default:
                return "unknown: " + line;
        }
        player.PushChanges();
        return "done: " + line;
    }

    static DateTime Now => DateTimeOffset.FromUnixTimeSeconds(Clock.Now).LocalDateTime;

    static string Tell(DateTime time) => time.ToString("yyyy-MM-dd HH:mm:ss", CultureInfo.InvariantCulture);

    /// <summary>For the whole world: what ends, ends.</summary>
    static string Wait(Player player, int seconds)
    {
        Clock.Ahead += seconds;
        Clock.GoOn(Clock.DayOf(Clock.Now));
        player.Push(new CSNotifySvrTime { SvrTime = Clock.Now, tz_minuteswest = Clock.Offset });
        Login.BeginDay(player);
        return Tell(Now);
    }
}
