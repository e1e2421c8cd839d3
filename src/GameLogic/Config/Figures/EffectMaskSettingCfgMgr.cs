using System.Globalization;

namespace GameLogic;

/// <summary>Classes of battle effects that a player may hide.</summary>
public sealed class EffectMaskSettingCfgMgr : Singleton<EffectMaskSettingCfgMgr>
{
    readonly ResDictionary<uint, BattleEffectMaskConfig> m_effectMaskCfgDic = new(row => row.MaskTypeID);

    public List<BattleEffectMaskConfig> GetBattleEffectMaskCfgLst() => m_effectMaskCfgDic.RawList;

    public bool CheckBattleEffectMask(EffectMaskTypeDef type)
    {
        if (!BattleSys.Instance.IsInBattle())
            return false;
        if (m_effectMaskCfgDic[(uint)type] is { } row && (row.MaskParam == 0 || !Game.IsOpen((FuncType)row.FuncID)))
            return false;
        return ClientSaveData
                .Instance.GetSaveData<EffectMaskSaveData>()
                .EffectMaskDic.GetValueOrDefault(((int)type).ToString(CultureInfo.InvariantCulture)) == 1;
    }

    public bool CheckBattleEffectMask(FashionKindEffectType type) => CheckBattleEffectMask(GetEffectMaskType(type));

    public EffectMaskTypeDef GetEffectMaskType(FashionKindEffectType type) =>
        type switch
        {
            FashionKindEffectType.Horse => EffectMaskTypeDef.MaskHorse,
            FashionKindEffectType.Wing => EffectMaskTypeDef.MaskWing,
            FashionKindEffectType.Cloth => EffectMaskTypeDef.MaskCloth,
            FashionKindEffectType.Weapon => EffectMaskTypeDef.MaskWeapon,
            FashionKindEffectType.BianShen => EffectMaskTypeDef.MaskBianShen,
            FashionKindEffectType.Spirit => EffectMaskTypeDef.MaskSpirit,
            _ => EffectMaskTypeDef.MaskNoneDef,
        };
}
