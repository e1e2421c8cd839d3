namespace GameLogic;

/// <summary>The labels of goods that lie on the ground.</summary>
public sealed class LevelBootyObjUIMgr : Singleton<LevelBootyObjUIMgr>
{
    const uint Dropped = 51;

    readonly Dictionary<ulong, (HeadView Label, Node Goods)> m_bindDic = [];
    readonly Stack<HeadView> m_uiPool = [];

    public LevelBootyObjUIMgr() => GameTimerMgr.Instance.CreateLoopFrameLateTimer(nameof(LevelBootyObjUIMgr), FollowGoods);

    public void BindGameObj(ulong objId, Node goods, uint itemId, uint num, bool isFixEquip, bool isEquip, uint quality)
    {
        if (m_bindDic.ContainsKey(objId) || GetUi() is not { } label)
            return;
        SetData(label, itemId, num, isFixEquip, isEquip, (ColorQuality)quality);
        m_bindDic.Add(objId, (label, goods));
        EffectSys.Instance.PlayCommonEffect(Dropped, goods.Position, Vector3.UnitZ);
    }

    public void DeBindGameObj(ulong objId)
    {
        if (!m_bindDic.Remove(objId, out var bound))
            return;
        bound.Label.Show(false);
        m_uiPool.Push(bound.Label);
    }

    HeadView? GetUi()
    {
        while (m_uiPool.TryPop(out var free))
            if (free.Alive)
            {
                free.Show(true);
                return free;
            }
        return HeadView.Create("LevelBootyObjUI", "BootyObjRoot", true);
    }

    static void SetData(HeadView label, uint itemId, uint num, bool isFixEquip, bool isEquip, ColorQuality quality)
    {
        if (isFixEquip && ItemConfigMgr.Instance.GetEquipBootyCfg(itemId) is { } booty)
            (itemId, quality) = (booty.EquipID, (ColorQuality)booty.EquipQuality);
        var (name, icon) = ("", "");
        if (isEquip && ItemConfigMgr.Instance.GetEquipCfg(itemId) is { } equip)
            (name, icon) = (equip.Name, equip.Icon);
        else if (ItemConfigMgr.Instance.GetGoodsConfig((int)itemId) is { } goods)
        {
            (name, icon) = (goods.Name, UICommonCfg.ItemCfgIconNameBySex(goods));
            if (!isFixEquip)
                quality = (ColorQuality)goods.Quality;
        }
        label.Part<Image>("m_imgIcon")?.Set(icon);
        if (label.Part<Text>("m_textName") is not { } text)
            return;
        text.Set($"{name}x{num}");
        text.Color = UICommonCfg.GetHasOutlineQualityColor(quality, true);
    }

    void FollowGoods()
    {
        foreach (var (label, goods) in m_bindDic.Values)
            if (goods.Alive)
                label.Go.Position = UISys.ConvertToUISpace(goods.Position);
    }
}
