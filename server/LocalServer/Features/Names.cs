using System.Text;
using LocalServer.Network;
using LocalServer.Players;

namespace LocalServer.Features;

/// <summary>Role names: suggestions, and what is allowed.</summary>
static class Names
{
    static readonly string[] s_family = ["沈", "陆", "顾", "谢", "柳", "燕", "云", "苏", "白", "江", "叶", "楚"];
    static readonly string[] s_given = ["听雨", "问舟", "折枝", "寻鹤", "归晚", "拾灯", "踏雪", "枕流", "观澜", "扶摇", "惊蛰", "长亭"];
    static readonly string[] s_first = ["Reed", "Lantern", "Crane", "Ember", "Moss", "Willow", "Frost", "Jade", "Plum", "River"];
    static readonly string[] s_last = ["walker", "song", "shade", "blade", "dream", "wind", "keeper", "fall", "heart", "light"];

    public static void Register(Router router)
    {
        router.On<CSQueryRandNameReq, CSQueryRandNameRes>((player, _) => new() { Name = Suggest(player.Server) });
        router.On<CSRoleCreateReq, CSRoleCreateRes>(Create);
    }

    static string Suggest(Server server)
    {
        static string Pick(string[] all) => all[Random.Shared.Next(all.Length)];
        for (int i = 0; ; i++)
        {
            string name = server.Options.English ? Pick(s_first) + Pick(s_last) : Pick(s_family) + Pick(s_given);
            if (i > 20) name = (server.Options.English ? "Hero" : "侠") + Random.Shared.Next(1000000);
            if (IsAllowed(server, name) && !server.Accounts.IsNameTaken(name)) return name;
        }
    }

    static CSRoleCreateRes Create(Player player, CSRoleCreateReq q)
    {
        // made before, but the player has not heard of it
        if (player.Role == null && player.Server.Accounts.RoleOf(player.Uin) is { } own) return new() { RoleID = own.Id, CreateTime = own.CreateTime, RoleName = own.Name };
        string name = q.RoleName.Trim();
        if (!IsAllowed(player.Server, name) || q.BodyType is not (1 or 2)) return new() { Result = Is(Refusal.NameNotAllowed) };
        if (player.Server.Accounts.Create(player.Uin, name, q.BodyType, Clock.Now, player.Server.Options.Guide) is not { } role) return new() { Result = Is(Refusal.NameTaken) };
        return new() { RoleID = role.Id, CreateTime = role.CreateTime, RoleName = role.Name };
    }

    /// <summary>A wide character counts two, as in the name field.</summary>
    public static bool IsAllowed(Server server, string name)
    {
        int width = name.EnumerateRunes().Sum(r => r.Value < 0x2E80 ? 1 : 2);
        return width > 0 && width <= server.Tables.Param(FuncIdDef.RoleNameMaxLen) && !name.EnumerateRunes().Any(r => Rune.IsControl(r) || r.Value is '<' or '>');
    }
}
