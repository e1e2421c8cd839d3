namespace ResDef;

/// <summary>Whom a pet's attribute or skill serves.</summary>
public enum PetFeaturesType
{
    FEATURE_TYPE_SELF = 1,
    FEATURE_TYPE_SELF_OWER = 2,
    FEATURE_TYPE_OWER = 3,
}
