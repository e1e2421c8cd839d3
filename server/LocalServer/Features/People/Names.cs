using System.Text;
using System.Text.RegularExpressions;
using LocalServer.Players;
using static ResDef.RoleBodyType;

namespace LocalServer.Features;

/// <summary>Role names: suggestions, what is allowed, and new ones for old roles.</summary>
static partial class Names
{
    public const string NewName = "new name";
    const int Free = 1;

    /// <summary>Names that could pass for the operator's.</summary>
    [GeneratedRegex(
        "系统|官方|客服|管理员|运营|公告|^(the)?(system|server|official|admin|administrator|moderator|support|gm|gamemaster|notice)(s|team|news|mail)?$",
        RegexOptions.IgnoreCase | RegexOptions.CultureInvariant
    )]
    private static partial Regex OfTheHouse();

    static readonly string[] s_family = ["沈", "陆", "顾", "谢", "柳", "燕", "云", "苏", "白", "江", "叶", "楚"];
    static readonly string[] s_given = ["听雨", "问舟", "折枝", "寻鹤", "归晚", "拾灯", "踏雪", "枕流", "观澜", "扶摇", "惊蛰", "长亭"];
    static readonly string[] s_first = ["Reed", "Lantern", "Crane", "Ember", "Moss", "Willow", "Frost", "Jade", "Plum", "River"];
    static readonly string[] s_last = ["walker", "song", "shade", "blade", "dream", "wind", "keeper", "fall", "heart", "light"];

    public static void Register(Game game)
    {
        game.On<CSQueryRandNameReq, CSQueryRandNameRes>((player, _) => new() { Name = Suggest(player.Server) });
        game.On<CSRoleCreateReq, CSRoleCreateRes>(Create);
        game.Rule<CSRoleRenameReq, CSRoleRenameRes>(
            (player, role, q, _) => Rename(player, role, q.RoleName.Trim()),
            player =>
            {
                player.PushChanges();
                player.Server.Game.Notice(player.Server, player.Role!);
            }
        );
        game.Rule<CSRoleModifyBodyTypeReq, CSRoleModifyBodyTypeRes>(
            (player, role, q, _) =>
            {
                if ((RoleBodyType)q.BodyType is not (ROLE_BODY_MALE or ROLE_BODY_FEMALE) || q.BodyType == role.BodyType)
                    return Refusal.NotAllowed;
                if (q.IsUseFreeTime == 0)
                    return Become(player.Server.Tables, role, q.BodyType);
                if (role.HasNewBody || Clock.Now >= role.CreateTime + player.Server.Tables.Param(FuncIdDef.ModifyBodyTypeTime))
                    return Refusal.NotAllowed;
                (role.BodyType, role.HasNewBody) = (q.BodyType, true);
                return Refusal.None;
            },
            player => player.PushChanges()
        );
    }

    /// <summary>For goods that do it, at any time.</summary>
    static Refusal Become(Tables tables, Role role, byte body)
    {
        if (
            tables
                .Rows<GoodsConfig>()
                .FirstOrDefault(row => row.Func.FuncValue == (byte)GoodsFuncType.GOODS_FUNCTYPE_BODY_TYPE_CHANGE && role.Has(row.ItemID, 1))
                is not { } goods
            || !role.Pay(goods.ItemID, 1)
        )
            return Refusal.NotEnough;
        role.BodyType = body;
        return Refusal.None;
    }

    public static int FreeLeft(Role role) => role.Counts.Ever(NewName) < Free ? Free : 0;

    static Refusal Rename(Player player, Role role, string name)
    {
        var (server, tables) = (player.Server, player.Server.Tables);
        if (!IsAllowed(server, name) || name == role.Name)
            return Refusal.NameNotAllowed;
        if (role.Counts.Today(NewName) >= tables.Param(FuncIdDef.RenameCardDailyUseNum))
            return Refusal.NoneLeft;
        uint card = (uint)tables.Param(FuncIdDef.RenameCardItemID);
        bool free = FreeLeft(role) > 0;
        if (!free && !role.Has(card, 1))
            return Refusal.NotEnough;
        if (IsResidents(server, name) || !server.Accounts.Rename(role, name))
            return Refusal.NameTaken;
        if (!free)
            role.Pay(card, 1);
        role.Counts.Add(NewName);
        return Refusal.None;
    }

    static string Suggest(Server server)
    {
        static string Pick(string[] all) => all[Random.Shared.Next(all.Length)];
        for (int i = 0; ; i++)
        {
            string name = server.Options.English ? Pick(s_first) + Pick(s_last) : Pick(s_family) + Pick(s_given);
            if (i > 20)
                name = (server.Options.English ? "Hero" : "侠") + Random.Shared.Next(1000000);
            if (IsAllowed(server, name) && !IsResidents(server, name) && !server.Accounts.IsNameTaken(name))
                return name;
        }
    }

    /// <summary>He who talks in the chat each day shall not meet himself.</summary>
    static bool IsResidents(Server server, string name) =>
        server.People.Residents.Any(resident =>
            Plain(resident.Name, char.IsLetterOrDigit).Equals(Plain(name, char.IsLetterOrDigit), StringComparison.OrdinalIgnoreCase)
        );

    static CSRoleCreateRes Create(Player player, CSRoleCreateReq q)
    {
        // made before, but the player has not heard of it
        if (player.Role == null && player.Server.Accounts.RoleOf(player.Uin) is { } own)
            return new()
            {
                RoleID = own.Id,
                CreateTime = own.CreateTime,
                RoleName = own.Name,
            };
        string name = q.RoleName.Trim();
        if (!IsAllowed(player.Server, name) || (RoleBodyType)q.BodyType is not (ROLE_BODY_MALE or ROLE_BODY_FEMALE))
            return new() { Result = Is(Refusal.NameNotAllowed) };
        if (
            IsResidents(player.Server, name)
            || player.Server.Accounts.Create(player.Uin, name, q.BodyType, Clock.Now, player.Server.Options.Guide) is not { } role
        )
            return new() { Result = Is(Refusal.NameTaken) };
        return new()
        {
            RoleID = role.Id,
            CreateTime = role.CreateTime,
            RoleName = role.Name,
        };
    }

    static bool IsAllowed(Server server, string name) => IsAllowed(name, (int)server.Tables.Param(FuncIdDef.RoleNameMaxLen));

    /// <param name="most">A wide character counts two, as in the name field.</param>
    public static bool IsAllowed(string name, int most)
    {
        int width = name.EnumerateRunes().Sum(r => r.Value < 0x2E80 ? 1 : 2);
        return width > 0
            && width <= most
            && name.IndexOfAny(['<', '>', '[', ']', '|']) < 0
            && Chat.Clean(name) == name
            && !name.EnumerateRunes().Any(IsPicture)
            && !IsOfTheHouse(name);
    }

    /// <summary>Not every computer has a font for emoji: others would see a name without letters.</summary>
    static bool IsPicture(Rune rune) => rune.Value is >= 0x1F000 and < 0x20000;

    /// <summary>Dots and figures between do not hide it.</summary>
    static bool IsOfTheHouse(string name) => OfTheHouse().IsMatch(Plain(name, char.IsLetter));

    /// <summary>Wide letters look like narrow ones, and blanks and dots like nothing.</summary>
    static string Plain(string name, Func<char, bool> counts)
    {
        const int wide = 'Ａ' - 'A';
        return string.Concat(name.Where(counts).Select(sign => sign is >= '０' and <= 'ｚ' ? (char)(sign - wide) : sign));
    }
}
