namespace GameLogic;

/// <summary>The fire that takes gear apart.</summary>
public sealed partial class SalvageFire : UIWindowWidget
{
    const float Burning = 0.9f;

    /// <summary>As long as it does, the list above it must stay as it is.</summary>
    public bool Burns { get; set; }

    protected override void OnCreate() => SetEffect(m_tfFlame, Mood.Sparks);

    public IEnumerable<float> Burn(Action done)
    {
        Burns = true;
        AudioSys.GameMgr.PlayUISoundEffect(SysEffectSoundID.SysSoundEquipDecompose);
        SetEffect(m_tfBurst, 0u);
        SetEffect(m_tfBurst, CommonEffectID.EffectLevelUp2);
        try
        {
            yield return Burning;
        }
        finally
        {
            Burns = false;
            done();
        }
    }
}
