using static ResDef.CurrencyType;

namespace GameLogic;

public enum TianFuDataType
{
    QiYuan = 0,
    QiHun = 1,
}

/// <summary>One talent: a favour that hangs in the tree, or the soul that strengthens some of them.</summary>
public sealed partial class TianFuInfo
{
    static TianFuConfigMgr Tables => TianFuConfigMgr.Instance;

    /// <summary>What the rows of both kinds say alike.</summary>
    readonly record struct Traits(uint Item, uint MaxLevel, uint Column, float Back, uint AttrType, float Rate);

    public uint TianFuGID { get; private set; }
    public uint TianFuID { get; private set; }
    public uint Level { get; private set; }

    /// <summary>0 in the bag, 1 the soul's place, 2 and up the others.</summary>
    public uint EquipPos { get; private set; }
    public TianFuDataType DataType { get; private set; }
    public CSQiHunEntry? QiHunEntry { get; private set; }

    public void UpdateInfo(CSQiYuanEntry entry)
    {
        TianFuGID = entry.QiYuanGID;
        TianFuID = entry.QiYuanID;
        Level = entry.Level;
        EquipPos = entry.EquipPos;
        DataType = TianFuDataType.QiYuan;
        QiHunEntry = null;
    }

    public void UpdateInfo(CSQiHunEntry entry)
    {
        TianFuGID = entry.QiHunGID;
        TianFuID = entry.QiHunID;
        Level = (uint)entry.Level;
        EquipPos = (uint)entry.EquipPos;
        DataType = TianFuDataType.QiHun;
        QiHunEntry = entry;
    }

    public bool IsSoul => DataType == TianFuDataType.QiHun;
    public QiYuanConfig? GetQiYuanConfig => Tables.GetQiYuanConfig(TianFuID);
    public QiHunConfig? GetQiHunConfig => Tables.GetQiHunConfig(TianFuID);

    Traits Row
    {
        get
        {
            if (IsSoul)
                return GetQiHunConfig is { } soul
                    ? new(
                        soul.QiHunItemID,
                        soul.MaxLevel,
                        soul.UpLvCostValIdx,
                        soul.TiLianBackRate,
                        soul.AttrCfgType,
                        soul.AttrQiangHuaRate
                    )
                    : new(0, 0, 2, 1, 1, 1);
            if (GetQiYuanConfig is { } one)
                return new(one.QiYuanItemID, one.MaxLevel, one.UpLvCostValIdx, one.TiLianBackRate, one.AttrCfgType, one.AttrQiangHuaRate);
            return new(0, 0, 2, 1, 1, 1);
        }
    }

    public uint ItemID => Row.Item;
    public uint MaxLv => Row.MaxLevel;
    public uint GetQiYuanType => IsSoul ? 0 : GetQiYuanConfig?.QiYuanType ?? 0;
    public CurrencyType GetCurrencyType => IsSoul ? CURRENCY_QIHUNZHENQI : CURRENCY_QIYUANZHENQI;
    public BootyItemType GetBootyItemType => IsSoul ? BootyItemType.BOOTY_ITEM_TYPE_QIHUN : BootyItemType.BOOTY_ITEM_TYPE_QIYUAN;
    public ItemConfigData? Item => ItemConfigDataMgr.Instance.GetItemConfig(ItemID);
    public ColorQuality QiYuanQuality => (ColorQuality)(IsSoul ? Item?.Quality ?? 1 : (int)(GetQiYuanConfig?.Quality ?? 1));

    /// <summary>So many of its kind hang in the tree already that no other fits.</summary>
    public bool IsMaxEquipNum =>
        !IsSoul
        && Tables.GetQiYuanTypeConfig(GetQiYuanType) is { } kind
        && TianFuDataMgr.Instance.GetEquipInfoByQiYuanType(GetQiYuanType).Count >= kind.MaxEquipCnt;

    // ---- levels
    public Step LevelUp => LevelFrom(Level);

    public Step LevelFrom(uint level) =>
        TianFuSteps.Level(
            Tables.GetQiYuanQiHunLvUpConfig(level),
            Tables.GetQiYuanQiHunLvUpConfig(level + 1),
            Row.Column,
            MaxLv,
            (int)(Game.Me?.Level ?? 0),
            GetCurrencyType
        );

    public bool IsMaxLv => LevelUp is not { Exists: true, May: true };
    public uint GetUpLevelNeedNum => (uint)LevelUp.Price.Count;

    /// <summary>True qi that comes back when it is refined.</summary>
    public int GetTiLianGetNum => (int)(TianFuSteps.Spent(Tables.GetQiYuanQiHunLvUpConfig(Level), Row.Column) * Row.Back);

    // ---- what it gives
    public List<ResAttrImpactData> GetAttrs(uint level)
    {
        float rate = Row.Rate * (IsSoul ? 1 : 1 + TianFuDataMgr.Instance.GetQiHunAddRate(GetQiYuanType));
        return
        [
            .. (Tables.GetQiYuanQiHunAttrConfig(level, Row.AttrType)?.AttrList ?? [])
                .Where(attr => attr.DataType != 0 && attr.Value > 0)
                .Select(attr => AttrHelper.Data(attr.DataType, attr.AddType, attr.Value * rate)),
        ];
    }

    public float GetFight =>
        GetAttrs(Level)
            .Sum(attr => (AttrDataConfigMgr.Instance.GetAttrDataConfigByAttrID(attr.DataType)?.FightValWeight ?? 1) * attr.Value);

    public static string GetTianFuTypeName(TianFuDataType type) =>
        Ui.GetText(type == TianFuDataType.QiYuan ? ID_LABEL_TIANFU_QIYUAN_NAME : ID_LABEL_TIANFU_QIHUN_NAME);

    public static string GetQiYuanName(uint qiYuanType) =>
        Tables.GetAllQiYuanConfig().Find(row => row.QiYuanType == qiYuanType)?.QiYuanName ?? "";
}
