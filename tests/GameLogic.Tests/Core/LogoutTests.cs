using System.Reflection;
using GameLogic;
using Xunit;

[Collection("log")]
public class LogoutTests
{
    /// <summary>What the program or the world has set, or each login or window sets anew.</summary>
    static readonly HashSet<string> s_ofNobody =
    [
        "BianShenNetMgr.MergedStamp",
        "LeagueDataMgr.IsEnterByLeague",
        "MonsterTideDataMgr.DamageFrontSize",
        "PvpSys.m_autoCancleTime",
        "SaoDangDataMgr.m_batch",
        "ShopDataMgr.m_isPreLoadProduct",
        "ShopDataMgr.m_lastClickTime",
        "TerritoryNetMgr.m_collects",
        "TianFuDataMgr.CurChooseQuality",
        "WXHeadImageMgr.AuthorizeUserInfoState",
        "WeChatGroupBuyDataMgr.IsBtnClickOpenUI",
        "WelfareDataMgr.ForceHideFirstTime",
        "WelfareDataMgr.IsShowQuestionRed",
    ];

    static string NameOf(FieldInfo field) => $"{field.DeclaringType!.Name}.{field.Name.Replace("<", "").Replace(">k__BackingField", "")}";

    static object Other(object value) =>
        value switch
        {
            bool on => !on,
            Enum => Enum.ToObject(value.GetType(), Convert.ToInt32(value) + 1),
            _ => Convert.ChangeType(Convert.ToInt32(value) + 1, value.GetType()),
        };

    [Fact]
    public void The_next_role_finds_no_switch_and_no_number_of_the_last_one()
    {
        Senders.Ready();
        List<string> kept = [];
        foreach (var type in typeof(PerRole).Assembly.GetTypes())
        {
            if (
                type.IsAbstract
                || type.ContainsGenericParameters
                || !(
                    type.Name.EndsWith("DataMgr")
                    || type.Name.EndsWith("NetMgr")
                    || type.Name is "ChatSys" or "PvpSys" or "TeamSys" or "WXHeadImageMgr"
                )
                || type.GetMethod("OnRoleLogout") is not { } logout
            )
                continue;
            object manager = Activator.CreateInstance(type)!;
            logout.Invoke(manager, null);
            var fresh = type.GetFields(BindingFlags.Instance | BindingFlags.NonPublic | BindingFlags.Public)
                .Where(field =>
                    !field.IsInitOnly && (field.FieldType.IsPrimitive || field.FieldType.IsEnum) && !s_ofNobody.Contains(NameOf(field))
                )
                .ToDictionary(field => field, field => field.GetValue(manager)!);
            foreach (var (field, value) in fresh)
                field.SetValue(manager, Other(value));
            logout.Invoke(manager, null);
            kept.AddRange(fresh.Where(one => !one.Value.Equals(one.Key.GetValue(manager))).Select(one => NameOf(one.Key)));
        }
        Assert.Equal([], kept);
    }
}
