namespace GameLogic;

/// <summary>The flash and the fading of all materials of an actor.</summary>
public sealed class ImpactShaderEffect(GameActor ownActor)
{
    public Vector3 HighLightColor { get; set; }
    public float HighLightBias { get; set; } = -0.5f;

    /// <summary>Colour and bias reach the materials when this is written.</summary>
    public bool HighLightOn
    {
        set
        {
            if (ownActor.GetCmpt<ShaderSelector>() is not { } selector)
                return;
            selector.DisableKeyword(value ? ShaderKeywordDefine.HighLightOff : ShaderKeywordDefine.HighLightOn);
            selector.EnableKeyword(value ? ShaderKeywordDefine.HighLightOn : ShaderKeywordDefine.HighLightOff);
            if (!value)
                return;
            selector.SetAllMatVector3Val(ShaderParamDefine.HighLightColor, new(HighLightColor, 0));
            selector.SetAllMatFloatVal(ShaderParamDefine.HighLightBias, HighLightBias);
        }
    }

    public void SetAlpha(bool enable, float value)
    {
        if (ownActor.GetCmpt<ShaderSelector>() is not { } selector)
            return;
        selector.SetAlphaFadeShader(enable);
        if (enable)
            selector.SetAllMatFloatVal(ShaderParamDefine.FadeAlpha, value);
    }
}
