namespace ResDef;

/// <summary>Battle effects that can be hidden.</summary>
public enum EffectMaskTypeDef
{
    MaskNoneDef = 0,
    MaskCloth = 1,
    MaskWeapon = 2,
    MaskHorse = 3,
    MaskWing = 4,
    MaskBattleSkill = 5,
    MaskFaBao = 6,
    MaskBianShen = 7,
    MaskSpirit = 8,
    MaskSummon = 9,
    MaskSacredBeast = 10,
    MaskElf = 11,
    MaskBeastTide = 12,
}
