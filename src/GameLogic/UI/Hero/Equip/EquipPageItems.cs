namespace GameLogic;

/// <summary>A worn piece, or the sign of an empty place.</summary>
public sealed partial class EquipPageEquipItem : UIWindowWidget
{
    const float BobTime = 0.5f,
        BobWay = 8;

    GoodsInfo? m_curGoodsInfo;

    protected override void RegisterEvent() => On(IEquipUI_Event.OnEquipLevelUpResult, (gid, success) =>
        {
            if (success && gid == m_curGoodsInfo?.ItemGID)
                ShowSign();
        });

    protected override void OnCreate() => Bob(m_goCanLvUp);

    internal static void Bob(Node sign) =>
        Tween.Run(sign, BobTime, t => sign.MoveTo(0, BobWay * t)).Ease(Engine.Ease.InOutQuad).Repeat(-1, pingPong: true).Real();

    public void Init(GoodsInfo info, EquipPosDefine pos)
    {
        m_curGoodsInfo = info;
        bool empty = GoodsInfo.IsNull(info);
        m_equipItem.RefreshData(info);
        if (!empty)
            m_equipItem.ShowType(EquipItemShowType.Equipped);
        m_goBg.Show(empty);
        m_imgBg.Set(GetDefaultIcon(pos));
        ShowSign();
    }

    void ShowSign() =>
        m_goCanLvUp.Show(Game.IsOpen(FuncType.FUNC_TYPE_DUANZAO) && Game.Me?.EquipData.CheckCanLevelUpByData(m_curGoodsInfo) == true);

    public static string GetDefaultIcon(EquipPosDefine pos) =>
        pos switch
        {
            EquipPosDefine.EquipRing => "juese_jz",
            EquipPosDefine.EquipCloth => "juese_yf",
            EquipPosDefine.EquipNecklace => "juese_xl",
            EquipPosDefine.EquipTrousers => "juese_hw",
            EquipPosDefine.EquipShoe => "juese_xz",
            _ => "juese_gj",
        };
}

/// <summary>An item of the bag, with a word to the player about it.</summary>
public sealed partial class BagEquipItem : UIWindowWidget
{
    protected override void OnCreate() => EquipPageEquipItem.Bob(m_goChange);

    /// <param name="info">null: an empty place.</param>
    public void Init(GoodsInfo? info)
    {
        var equipment = GoodsInfo.IsEquip(info) ? Game.Me?.EquipData : null;
        m_equipItem.RefreshData(info);
        if (info != null)
            m_equipItem.ShowType(equipment != null ? EquipItemShowType.BagEquip : EquipItemShowType.BagItem);
        bool isNew = equipment != null && info!.IsNewGoods,
            canWear = !isNew && equipment?.CheckCanEquipByPos(info!.EquipPos) == true;
        m_goNew.Show(isNew);
        m_goCanEquip.Show(canWear);
        m_goChange.Show(!isNew && !canWear && equipment?.CheckCanChangeEquippingEquip(info) == true);
    }
}
