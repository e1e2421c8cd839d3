namespace GameLogic;

/// <summary>Short effects over every other window. While a draw holds them back their time stands still.</summary>
public sealed partial class TopEffectUI : UIWindow
{
    sealed record Playing(uint Id, string Source, UIEffectGo Effect, float Seconds)
    {
        public float Left = Seconds;
    }

    readonly List<Playing> m_effectList = [];

    /// <summary>Any number at a time; one for each source that names itself.</summary>
    public void PlayUIEffect(uint effectId, string? source)
    {
        if (CheckRepeat(effectId, source) || CommonEffectConfigMgr.Instance.GetCommonEffectConfig(effectId) is not { } row) return;
        if (UIEffectHelper.CreateUIEffectGoById(effectId, m_rectTopAnchors, UIEffectSortingLayer.On(m_rectTopAnchors, 1)) is { } effect)
            m_effectList.Add(new(effectId, source ?? "", effect, row.DurTime));
    }

    public bool CheckRepeat(uint effectId, string? source) => !string.IsNullOrEmpty(source) && m_effectList.Exists(playing => playing.Source == source && playing.Id == effectId);

    protected override void OnUpdate()
    {
        m_rectTopAnchors.Active = !Ui.TopEffectsHeld;
        for (int i = m_effectList.Count - 1; i >= 0; i--)
        {
            var playing = m_effectList[i];
            playing.Left = m_rectTopAnchors.Shown ? playing.Left - Time.RealDelta : playing.Seconds;
            if (playing.Left < 0)
            {
                playing.Effect.Destroy();
                m_effectList.RemoveAt(i);
            }
            else if (Time.Scale == 0) playing.Effect.UnscaleUpdate(Time.RealDelta);
        }
    }

    protected override void OnDestroy()
    {
        foreach (var playing in m_effectList) playing.Effect.Destroy();
    }
}

public sealed class TopEffectUIMgr : Singleton<TopEffectUIMgr>
{
    public void PlayUIEffect(uint effectId, string? source) => Ui.Open<TopEffectUI>(window => window.PlayUIEffect(effectId, source));
    public void CreateUIWhileNull(bool isActive) => Ui.Open<TopEffectUI>(window => window.Root.Active = isActive);
}
