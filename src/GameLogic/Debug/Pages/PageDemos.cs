using static ResDef.ColorQuality;

namespace GameLogic;

/// <summary>What a server and its tables would tell the model pages.</summary>
static class PageDemos
{
    const int Gold = (int)BootyItemType.BOOTY_ITEM_TYPE_GOLD,
        Diamond = (int)BootyItemType.BOOTY_ITEM_TYPE_DIAMOND,
        Goods = (int)BootyItemType.BOOTY_ITEM_TYPE_GOODS;

    public static string Say(string chinese, string english) => ClientTables.Instance.English ? english : chinese;

    public static string Money(int amount) => Say("¥", "$") + amount;

    public static void Nothing() { }

    public static long In(int days, int seconds) => TimeUtil.GetServerSeconds() + days * 86400 + seconds;

    public static ResAttrImpactData[] Attrs(params (int Type, float Value)[] all) =>
        [.. all.Select(a => AttrHelper.Data(a.Type, 1, a.Value))];

    // ---- awards of days and levels
    static readonly (int Type, int Id, int Count)[][] s_days =
    [
        [(Diamond, 0, 60), (Gold, 0, 8000), (Goods, 200303, 1)],
        [(Goods, 210102, 2), (Gold, 0, 12000), (Goods, 210502, 3)],
        [(Goods, 200301, 1), (Diamond, 0, 100), (Goods, 211012, 5), (Goods, 210602, 2)],
        [(Goods, 212012, 1), (Gold, 0, 20000), (Goods, 210503, 1)],
        [(Goods, 210304, 1), (Diamond, 0, 120), (Goods, 211013, 2)],
        [(Goods, 212023, 1), (Gold, 0, 50000), (Goods, 213001, 3), (Goods, 200303, 2)],
        [(Goods, 212043, 1), (Diamond, 0, 888), (Goods, 210405, 1), (Goods, 210503, 5)],
    ];

    public static CSBootyAwardList Sale => Of((Goods, 110003, 1), (Goods, 120002, 1), (Diamond, 0, 888), (Goods, 210405, 1));

    public static CSBootyAwardList Day(int i) => Of(s_days[i % s_days.Length]);

    public static CSBootyAwardItem Award(int day, int i) => Day(day).AwardItem[i];

    static CSBootyAwardList Of(params (int Type, int Id, int Count)[] all) =>
        new()
        {
            AwardItemCnt = all.Length,
            AwardItem =
            [
                .. all.Select(a => new CSBootyAwardItem
                {
                    AwardItemType = a.Type,
                    AwardItemID = a.Id,
                    AwardItemCnt = a.Count,
                    AwardItemRunParam = [0, 0],
                }),
            ],
        };

    // ---- prizes of wheels and boards
    public static BootyBaseShowData Thing(string icon, ColorQuality quality, string name, int num = 1) =>
        new()
        {
            Icon = icon,
            Quality = quality,
            ItemName = name,
            Num = num,
        };

    public static BootyBaseShowData Grand => Thing("prize-sword", COLOR_GOLD, Say("霜华古剑", "Old Frostblade"));

    public static BootyBaseShowData[] Prizes =>
        [
            Thing("gem-fire", COLOR_CHEN, Say("五级赤芒石", "Red Ray Stone 5")),
            Thing("gold", COLOR_LAN, Say("铜钱", "Copper Coins"), 50000),
            Thing("egg", COLOR_ZI, Say("灵兽蛋", "Spirit Egg"), 2),
            Thing("pill-ice", COLOR_LV, Say("凝露丹", "Dew Pill"), 5),
            Thing("talisman", COLOR_HONG, Say("紫霄雷符", "Violet Thunder Charm")),
            Thing("feather", COLOR_LAN, Say("青鸾羽", "Bluebird Feather"), 8),
            Thing("gem-water", COLOR_ZI, Say("四级沧浪石", "Wave Stone 4")),
            Thing("diamond", COLOR_CHEN, Say("钻石", "Diamonds"), 300),
            Thing("scroll", COLOR_LV, Say("残卷", "Torn Scroll"), 3),
            Thing("necklace", COLOR_ZI, Say("听潮珠串", "Tide Beads")),
            Thing("ore-gold", COLOR_LAN, Say("陨铁", "Meteor Iron"), 10),
            Thing("wing", COLOR_HONG, Say("流光羽翼", "Wings of Light")),
        ];

    public static IReadOnlyList<StepBox> Boxes(params int[] at) =>
        [.. at.Select((n, i) => new StepBox(n, WindowDemos.Awards(i + 2), i < 2, () => WindowDemos.Give(i + 1)))];

    // ---- people
    public static Person[] People =>
        [
            new(Say("霜兰", "Frost Orchid"), "head-fairy", "head-moon", Say("凌霄阁", "Skyward Hall"), "9.86M", 3211, true),
            new(Say("赤枫", "Red Maple"), "head-sword-2", "head-flame", Say("炎阳谷", "Sunfire Vale"), "9.21M", 3212),
            new(Say("老松", "Old Pine"), "head-elder", "head-jade", Say("青崖观", "Green Cliff Abbey"), "8.74M", 3213),
            new(Say("夜渡人", "Night Ferryman"), "head-ranger-2", "head-moon", Say("渡口旧部", "Old Ferry Guard"), "7.93M"),
            new(Say("一剑霜寒十四州", "Frost on Fourteen Lands"), "head-sword-3", "head-flame", Say("凌霄阁", "Skyward Hall"), "7.52M"),
            new(Say("桃小满", "Peach Xiaoman"), "head-buns", "head-jade", Say("百花坞", "Hundred Blossoms"), "7.08M", Woman: true),
            new(Say("南山有鹤", "Crane of the South"), "head-ranger", "quality-gold", Say("青崖观", "Green Cliff Abbey"), "6.77M"),
            new(
                Say("听雨楼主", "Rain Tower's Master"),
                "head-fairy-2",
                "quality-purple",
                Say("听雨楼", "Rain Tower"),
                "6.31M",
                Woman: true
            ),
            new(Say("石敢当", "Stone Warden"), "head-elder-2", "quality-orange", Say("铁衣盟", "Iron Coat League"), "5.94M"),
            new(Say("杏花微雨", "Apricot Rain"), "head-fairy-3", "quality-blue", Say("百花坞", "Hundred Blossoms"), "5.60M", Woman: true),
        ];

    public static Person Self => new(Say("云中客", "Cloud Guest"), "head-sword", "head-jade", Say("凌霄阁", "Skyward Hall"), "1.28M", 3001);
}

/// <summary>Somebody to show in model pages.</summary>
sealed record Person(string Name, string Face, string Frame, string Sect, string Power, uint Model = 0, bool Woman = false)
{
    public void Show(PlayerHeadItem head)
    {
        head.m_imgIcon.Set(Face);
        head.m_imgbiankuang.Set(Frame);
        head.SetLV(0);
    }
}
