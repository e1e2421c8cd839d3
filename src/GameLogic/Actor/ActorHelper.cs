namespace GameLogic;

/// <summary>Short questions about the logged-in player and the actors, and the effects that belong to worn things.</summary>
public static class ActorHelper
{
    public static float GroundHeight = 0.01f;

    public static bool IsSelfRoleId(ulong roleId) => Game.Me != null && Game.Me.roleid == roleId;

    public static string GetSelfName() => Game.Me?.roleName ?? "";

    public static uint GetItemNum(uint itemId) => Game.Me?.GetItemNum(itemId) ?? 0;

    /// <summary>He holds a token of the season.</summary>
    public static bool IsGolden => XiaKeXingDataMgr.Instance.HaveBuyXiaKeLing() || WarTokenDataMgr.Instance.IsBuy;

    public static int GetLeadStudentBootyCount() => Game.Me?.GetLeadStudentBootyCount() ?? 0;

    /// <inheritdoc cref="PlayerData.CheckCurrencyEnough"/>
    public static bool CheckCurrencyEnough(CurrencyType currencyType, uint need, bool showTip, Action? OnBuySuccessRes = null) =>
        Game.Me?.CheckCurrencyEnough(currencyType, need, showTip, OnBuySuccessRes) == true;

    public static int CheckCurrencyEnoughMultiple(CurrencyType currencyType, uint need, int multiple) =>
        Game.Me?.CheckCurrencyEnoughMultiple(currencyType, need, multiple) ?? 0;

    public static void ShowConfirmUICostDiamond(CurrencyType currencyType, uint num, Action? confirmAction, Action? closeAction = null) =>
        Game.Me?.ShowConfirmUICostDiamond(currencyType, num, confirmAction, closeAction);

    /// <param name="ShowQuickBuy">Offers what is missing, where it is sold.</param>
    public static bool CheckItemEnough(uint itemId, uint need, bool ShowQuickBuy, bool showTip)
    {
        long have = Game.Have(itemId);
        if (have >= need)
            return true;
        string name = ItemConfigMgr.Instance.GetGoodsConfig((int)itemId)?.Name ?? "";
        if (ShowQuickBuy && ShopDataMgr.Instance.OfferItem(itemId, (int)(need - have)))
        {
            if (showTip)
                Ui.Tip(ID_LABEL_CURRENCY_NOT_ENOUGH, name);
        }
        else if (showTip)
            GeGoodsWayItem.TellShort(itemId, name);
        return false;
    }

    public static bool CheckCanChangeName(bool showTips)
    {
        int limit = ParamConfigMgr.Instance.GetIntParam(FuncIdDef.RenameCardDailyUseNum);
        if (Game.Me?.DailyRoleRenameCount < limit)
            return true;
        if (showTips)
            Ui.Tip(ID_TIPS_CHANGE_NAME_NUM_LIMIT, limit);
        return false;
    }

    public static int GetMaxPassStage(int chapterId, LevelDifficultType difficult) => Game.Me?.GetMaxPassStage(difficult, chapterId) ?? 1;

    public static int GetCurUnlockChapterID(LevelDifficultType difficult, ChapterType type) =>
        Game.Me?.GetCurUnlockChapterID(difficult, type) ?? 1;

    public static bool CheckChapterUnlock(int chapterId, LevelDifficultType difficult) =>
        Game.Me?.CheckChapterUnlock(chapterId, difficult) == true;

    public static GameActor? GetGameActor(Node? go) => go == null ? null : ActorManager.Instance.GetActor(go);

    public static bool IsCtrlActor(GameActor actor) => actor.IsCtrlActor;

    public static bool IsCtrlActor(uint actorId) => ActorManager.Instance.CtrlActor is { } own && own.ActorID == actorId;

    // ---- effects of worn things
    /// <summary>null: there is no such effect; empty: the player does not want to see it.</summary>
    public static List<Node>? CreateFashionKindEffectByEffID(Node goParent, uint effectID, int layer)
    {
        if (ModelConfigMgr.Instance.GetFashionKindEffectCfg(effectID) is not { } row)
            return null;
        var effects = new List<Node>();
        if (EffectMaskSettingCfgMgr.Instance.CheckBattleEffectMask((FashionKindEffectType)row.EffectType))
            return effects;
        var (paths, dummies) = BattleSys.Instance.IsInBattle() ? (row.Path, row.Dummy) : (row.UIPath, row.UIDummy);
        for (int i = 0; i < paths.Length; i++)
            Add(effects, CreateEffect(goParent, paths[i], row.Scale, dummies.ElementAtOrDefault(i), layer));
        return effects;
    }

    public static List<Node>? CreateFaBaoEffect(Node? goFaBao, uint faBaoId, int layer, bool isYardEffect)
    {
        if (goFaBao == null || FaBaoConfigMgr.Instance.GetFaBaoBaseConfig(faBaoId) is not { } row)
            return null;
        var effects = new List<Node>();
        var models = ModelConfigMgr.Instance;
        if (isYardEffect)
            for (int i = 0; i < row.YardEffectID.Length; i++)
            {
                if (models.GetFabaoEffectCfg(row.YardEffectID[i]) is { } yard)
                    Add(effects, CreateEffect(goFaBao, yard.YardPath, yard.Scale, yard.YardDummy, layer));
                else if (models.GetFabaoEffectCfg(row.EffectID.ElementAtOrDefault(i)) is { } usual)
                    Add(effects, CreateEffect(goFaBao, usual.Path, usual.Scale, usual.Dummy, layer));
            }
        else
            foreach (uint id in row.EffectID)
            {
                if (models.GetFabaoEffectCfg(id) is not { } effect)
                    break;
                Add(effects, CreateEffect(goFaBao, effect.Path, effect.Scale, effect.Dummy, layer));
            }
        return effects;
    }

    static void Add(List<Node> effects, Node? effect)
    {
        if (effect != null)
            effects.Add(effect);
    }

    public static Node? CreateEffect(Node goParent, string effPath, float effScale, string? dummyPoint, int layer)
    {
        if (
            string.IsNullOrEmpty(effPath)
            || DResources.AllocGameObject(effPath, (string.IsNullOrEmpty(dummyPoint) ? null : goParent.FindDeep(dummyPoint)) ?? goParent)
                is not { } go
        )
            return null;
        (go.LocalScale, go.LocalPosition, go.LocalRotation) = (new(effScale), default, Quaternion.Identity);
        ZylUtil.SetLayer(go, layer);
        return go;
    }
}
