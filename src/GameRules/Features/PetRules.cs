namespace ResDef;

/// <summary>What a pet lends to its master, and where it may sit: the server and the windows ask the same.</summary>
public static class PetRules
{
    const int CountsForMaster = 3;
    const byte Flat = (byte)ActorAttrAddType.ABSOLUTE_VAL;
    const double OfMaster = 0.011,
        OfMasterPerQuality = 0.004;

    /// <param name="taming">Raises what its quality gives.</param>
    public static IEnumerable<ResAttrImpactData> Lends(
        PetQualityConfig? row,
        uint level,
        DomesticateLevelConfig? taming,
        IEnumerable<PetTalentConfig?> talents,
        IEnumerable<PetSkillConfig?> skills
    ) =>
        (row?.Attr ?? [])
            .Where(attr => attr.DataType != 0)
            .Select(attr => new ResAttrImpactData
            {
                DataType = attr.DataType,
                AddType = attr.AddType,
                Value = (attr.Value + attr.LvAddValue * level) * (1 + (taming?.DomesticateCoefficient ?? 0)),
            })
            .Concat(talents.Where(talent => talent?.TalentType == CountsForMaster).Select(talent => talent!.Attr))
            .Concat(skills.Where(skill => Serves(skill?.FeatureType, PetFeaturesType.FEATURE_TYPE_OWER)).SelectMany(skill => skill!.Attr))
            .Where(attr => attr.DataType != 0);

    /// <summary>How hard it strikes: a part of its master's attack, more with its quality, its taming and its tricks.</summary>
    public static long Bite(long master, int quality, DomesticateLevelConfig? taming, IEnumerable<PetSkillConfig?> skills)
    {
        ResAttrImpactData[] own =
        [
            .. skills
                .Where(skill => Serves(skill?.FeatureType, PetFeaturesType.FEATURE_TYPE_SELF))
                .SelectMany(skill => skill!.Attr)
                .Where(attr => attr.DataType == (int)ActorAttrDataType.Damage),
        ];
        double flat = own.Where(attr => attr.AddType == Flat).Sum(attr => attr.Value),
            ratio = own.Where(attr => attr.AddType != Flat).Sum(attr => attr.Value);
        return (long)
            Math.Max(
                1,
                (
                    master * (OfMaster + OfMasterPerQuality * quality + (taming?.Domesticateinherit ?? 0))
                    + (taming?.DomesticateBaseVal ?? 0)
                    + flat
                ) * (1 + ratio)
            );
    }

    /// <summary>Some things serve both.</summary>
    public static bool Serves(uint? whom, PetFeaturesType who) => whom == (uint)who || whom == (uint)PetFeaturesType.FEATURE_TYPE_SELF_OWER;

    /// <summary>Where some kinds are named, only these; else every one that is good enough.</summary>
    public static bool Fits(PetAltarConfig altar, PetBaseConfig pet, int quality, int level, bool varied)
    {
        var named = altar.PetRequire.Where(kind => kind.PetID != 0).ToArray();
        return quality >= altar.NeedQuality
            && level >= altar.NeedLevel
            && (
                named.Length > 0
                    ? named.Any(kind => kind.PetID == pet.PetID && (varied || kind.IsVaried == 0))
                    : pet.Order >= altar.NeedOrder && (varied || altar.NeedVaried == 0)
            );
    }
}
