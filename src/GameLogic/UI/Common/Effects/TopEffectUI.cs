namespace GameLogic;

/// <summary>Short effects over all windows, such as the flash of gold that has just come in.</summary>
public sealed partial class TopEffectUI : UIWindow
{
    sealed class Playing
    {
        public required string? Source { get; init; }
        public required uint Id { get; init; }
        public required UIEffectGo Effect { get; init; }
        public required float Lasts { get; init; }
        public float EndTime;
    }

    readonly List<Playing> m_effectList = [];

    public override bool IsOnlySeen => true;

    protected override void OnCreate() => Root.LetTouchesThrough();

    /// <summary>One at a time for each source.</summary>
    public bool CheckRepeat(uint effectId, string? source) =>
        !string.IsNullOrEmpty(source) && m_effectList.Exists(playing => playing.Id == effectId && playing.Source == source);

    public void PlayUIEffect(uint effectId, string? source, Vector3 at)
    {
        if (CheckRepeat(effectId, source) || CommonEffectConfigMgr.Instance.GetCommonEffectConfig(effectId) is not { } row)
            return;
        if (UIEffectHelper.CreateUIEffectGoById(effectId, m_rectTopAnchors, UIEffectSortingLayer.On(m_rectTopAnchors, 1)) is not { } effect)
            return;
        effect.localPosition = m_rectTopAnchors.ToLocal(at);
        m_effectList.Add(
            new()
            {
                Source = source,
                Id = effectId,
                Effect = effect,
                Lasts = row.DurTime,
                EndTime = GameTime.unscaledTime + row.DurTime,
            }
        );
    }

    protected override void OnUpdate()
    {
        for (int i = m_effectList.Count - 1; i >= 0; i--)
        {
            var playing = m_effectList[i];
            // a held flash starts over, so that nobody misses it
            playing.Effect.SetActive(!Ui.TopEffectsHeld);
            if (Ui.TopEffectsHeld)
                playing.EndTime = GameTime.unscaledTime + playing.Lasts;
            if (GameTime.unscaledTime > playing.EndTime)
            {
                playing.Effect.Destroy();
                m_effectList.RemoveAt(i);
            }
            else if (Time.Scale == 0)
                playing.Effect.UnscaleUpdate(Time.RealDelta);
        }
    }

    protected override void OnDestroy()
    {
        foreach (var playing in m_effectList)
            playing.Effect.Destroy();
    }
}

public static class TopEffectUIMgr
{
    public static void PlayUIEffect(uint effectId, string? source, Vector3 at) =>
        Ui.Open<TopEffectUI>(window => window.PlayUIEffect(effectId, source, at));
}
