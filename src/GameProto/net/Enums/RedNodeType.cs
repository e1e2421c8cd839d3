namespace net;

/// <summary>Red flags kept by the server.</summary>
public enum RedNodeType
{
    RedNodeTypeNewEquip = 1,
    RedNodeTypeClickEquipBtn = 2,
    RedNodeTypeClickTCGift = 3,
    RedNodeTypeClickFreeRename = 4,
    RedNodeTypeClickHarvestMarket = 5,
    RedNodeTypeNewBieOnline = 6,
    RedNodeTypeMultiGif = 7,
    RedNodeTypeGroupActive = 8,
    RedNodeTypeDailyBeastTide = 9,
    RedNodeTypeDailyNewYearActShop = 10,
    RedNodeTypeBlissAct = 11,
    RedNodeTypeMHZBRankChange = 12,
    RedNodeTypeMHZBBattleRecord = 13,
    RedNodeTypeSingleCharge = 14,
    RedNodeTypeSysPrivilegeCardHorse = 15,
    RedNodeTypeSysPrivilegeCardHunt = 16,
    RedNodeTypeSysPrivilegeRoleWing = 17,
    RedNodeTypeLeagueWelfare = 18,
    RedNodeTypeLeagueShop = 19,
    RedNodeTypeLeagueJoin = 20,
    RedNodeTypeWarToken = 21,
    RedNodeTypeExchangeShop = 22,
    RedNodeTypeTitle = 23,

    /// <summary>What others have decided about him in his league: the parameter is the kind of its log.</summary>
    RedNodeTypeLeagueNews = 24,
}
