namespace Engine;

/// <summary>Material properties that the programs read.</summary>
static class Props
{
    public static readonly int MainTex = NameId.Of("_MainTex"),
        IsCircle = NameId.Of("_IsCircle"),
        OutlineColor = NameId.Of("_OutlineColor"),
        OutlineWidth = NameId.Of("_OutlineWidth"),
        MaskTex = NameId.Of("_MaskTex"),
        MaskPlace = NameId.Of("_MaskUVAndWH"),
        SpritePlace = NameId.Of("_SpriteUVAndWH"),
        FadeAlpha = NameId.Of("_FadeAlpha"),
        Alpha = NameId.Of("_Alpha"),
        BaseColor = NameId.Of("_BaseColor"),
        HighLightColor = NameId.Of("_HighLightColor"),
        HighLightBias = NameId.Of("_HighLightBias"),
        RimColor = NameId.Of("_RimColor"),
        ShadowIntensity = NameId.Of("_ShadowIntensity");

    public const string Gray = "GRAY_ON",
        HighLight = "HIGHLIGHT_ON",
        Additive = "ADDITIVE",
        Light = "LIGHT_MAP";
}
