using BattleCore;

namespace LocalServer.Players;

/// <summary>What a role gets. Experience turns into levels, and each level brings a reward of its own.</summary>
static class Rewards
{
    const int Goods = 1, Exp = 2, Diamonds = 3, Gold = 4, Stamina = 5;

    public static List<CSBootyAwardItem> Of(int bootyId)
        => [.. (BootyCfgMgr.Instance.GetBootyConfigByBootyID(bootyId) ?? []).Select(row => new CSBootyAwardItem { AwardItemType = row.ItemType, AwardItemID = row.ItemID, AwardItemCnt = row.ItemCnt })];

    public static void Give(Role role, Tables tables, IEnumerable<CSBootyAwardItem> awards)
    {
        foreach (var award in awards)
        {
            uint count = (uint)Math.Max(0, award.AwardItemCnt);
            switch (award.AwardItemType)
            {
                case Goods: role.Add((uint)award.AwardItemID, (int)count); break;
                case Exp: AddExp(role, tables, count); break;
                case Diamonds: role.Diamond += count; break;
                case Gold: role.Gold += count; break;
                case Stamina: role.Stamina += count; break;
            }
        }
    }

    public static CSBootyAwardList List(List<CSBootyAwardItem> awards) => new() { AwardItemCnt = awards.Count, AwardItem = awards };

    /// <summary>Gives, keeps and tells: what a role owns arrives before the answer that shows it.</summary>
    public static CSBootyAwardList Grant(Player player, IEnumerable<CSBootyAwardItem> awards)
    {
        List<CSBootyAwardItem> all = [.. awards];
        Give(player.Role!, player.Server.Tables, all);
        player.PushChanges();
        return List(all);
    }

    /// <summary>False, and nothing is taken, when the role has less.</summary>
    public static bool Pay(Role role, CurrencyType money, long cost) => cost is >= 0 and <= uint.MaxValue && role.Pay(money, (uint)cost);

    /// <inheritdoc cref="Pay(Role, CurrencyType, long)"/>
    public static bool Pay(Role role, uint item, int count)
    {
        if (count < 0 || !role.Has(item, count)) return false;
        role.Add(item, -count);
        return true;
    }

    static void AddExp(Role role, Tables tables, uint exp)
    {
        role.Exp += exp;
        while (LevelRow(role, tables) is { Exp: > 0 } row && role.Exp >= row.Exp && tables.Rows<PlayerExpConfig>().Any(next => next.Level == role.Level + 1))
        {
            role.Exp -= row.Exp;
            role.Level++;
            Give(role, tables, Of((int)row.BootyAward));
        }
    }

    static PlayerExpConfig? LevelRow(Role role, Tables tables) => tables.Rows<PlayerExpConfig>().FirstOrDefault(row => row.Level == role.Level);

    /// <summary>Stamina comes back with time, up to what the level can hold.</summary>
    public static void Rest(Role role, Tables tables, uint now)
    {
        uint most = LevelRow(role, tables)?.MaxStma ?? 0, interval = (uint)Math.Max(1, tables.Param(FuncIdDef.StmaRecoveryInterval));
        if (role.Stamina >= most || role.LastStaminaTime == 0) role.LastStaminaTime = now;
        uint rested = (now - Math.Min(now, role.LastStaminaTime)) / interval;
        if (rested == 0) return;
        role.Stamina = Math.Min(most, role.Stamina + rested);
        role.LastStaminaTime += rested * interval;
    }
}
