namespace GameLogic;

/// <summary>The properties of the actors' materials.</summary>
public static class ShaderParamDefine
{
    public static readonly int FadeAlpha = NameId.Of("_FadeAlpha"),
        HighLightColor = NameId.Of("_HighLightColor"),
        HighLightBias = NameId.Of("_HighLightBias"),
        RayRimColor = NameId.Of("_RimColor"),
        RayRimRange = NameId.Of("_RimRange"),
        RayRimScale = NameId.Of("_RimScale"),
        RayAlpha = NameId.Of("_Alpha"),
        NPRBaseColor = NameId.Of("_BaseColor"),
        NPRBasePos = NameId.Of("_SunColor_Step"),
        NPRBaseSmooth = NameId.Of("_BaseShade_Feather"),
        NPRItemColor = NameId.Of("_ItemColor"),
        NPRItemShadow = NameId.Of("_ShadowColor1"),
        NPRSkinColor = NameId.Of("_SkinColor"),
        NPRSkinShadow = NameId.Of("_SSS_ShadowColor1"),
        NPRShadowScale = NameId.Of("_ShadowScale"),
        NPRHighColor = NameId.Of("_HighColor"),
        NPRRimColor = RayRimColor,
        NPRRimPos = NameId.Of("_Rim_Step"),
        NPRRimSmooth = NameId.Of("_Rim_Feather"),
        NPRRimScale = RayRimScale,
        NPRRimXPos = NameId.Of("_X_RimPos"),
        NPRRimXSmooth = NameId.Of("_X_RimSmooth"),
        NPRYRimPos = NameId.Of("_Y_RimPos"),
        NPRShadowColor = NameId.Of("_ShadowColor"),
        NPRShadowPos = NameId.Of("_ShadowPos"),
        NPRShadowOn = NameId.Of("_shadow_ON"),
        NPRShadowIntensity = NameId.Of("_ShadowIntensity");
}

public static class ShaderKeywordDefine
{
    public const string HighLightOn = "HIGHLIGHT_ON",
        HighLightOff = "HIGHLIGHT_OFF";
}

public static class ShaderParamValue
{
    public static readonly Vector4 ShadowColor = new Vector4(30, 22, 21, 156) / 255;

    public static Vector4 Color(ColorData? row) => row == null ? Vector4.UnitW : Color(row.ColorR, row.ColorG, row.ColorB);

    public static Vector4 Color(ColorRGB? row) => row == null ? Vector4.UnitW : Color(row.ColorR, row.ColorG, row.ColorB);

    static Vector4 Color(int r, int g, int b) => new(r / 255f, g / 255f, b / 255f, 1);
}
