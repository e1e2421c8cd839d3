namespace GameLogic;

/// <summary>How the way to the next stage opens.</summary>
public sealed partial class LevelMgr
{
    const uint OpenGateEffect = 2, OpenBossGateEffect = 12;

    readonly List<ulong> m_realmEffids = [];
    ulong m_openGateEffId;
    uint m_loopSoundId;

    public void SetGateMeshTextActive(bool active) => m_mapCreater.SetGateMeshTextActive(active);

    public void OpenGate(bool open)
    {
        GameEvent.Get<IBattleLogic>().OnOpenGate(open);
        if (m_isGateOpen == open) return;
        m_isGateOpen = open;
        m_mapCreater.SetGateState(open);
        if (!open) return;
        ShowNormalGateEffect();
        Battle.LogicVisual.OpenGate();
        if (Battle.GetCurChapterCfg() is { SoundID: > 0 } chapter) AudioSys.GameMgr.PlayChapterSoundEffect(chapter.SoundID);
    }

    void ShowNormalGateEffect()
    {
        if (m_openGateEffId != 0 || m_mapCreater.GoGateOpen is not { } gate) return;
        uint id = Battle.GetCurChapterCfg() is { } chapter ? chapter.IdOfOpenGateEff is > 0 and var own ? (uint)own : OpenGateEffect : IsNextBossLevel() ? OpenBossGateEffect : OpenGateEffect;
        if (CommonEffectConfigMgr.Instance.GetCommonEffectConfig(id) is not { } row) return;
        var at = m_mapCreater.GateOpenColliders.Select(side => side.Go).FirstOrDefault() ?? gate;
        m_openGateEffId = EffectSys.Instance.CreateWorldPosEffect(row.EffectPath, at.Position, Vector3.UnitZ, row.Scale, row.DurTime, row.DelayDestroyTime);
        AudioSys.GameMgr.PlayUISoundEffect(SysEffectSoundID.SysSoundOpenDoor);
        m_loopSoundId = AudioSys.GameMgr.PlayUISoundEffect(SysEffectSoundID.SysSoundOpenDorrLoop);
        Battle.CameraMgr.Shake(CameraShakeType.eOpenDoor);
    }

    void StopDoorAudio()
    {
        if (m_loopSoundId != 0) AudioSys.GameMgr.StopAudioClip(m_loopSoundId);
        m_loopSoundId = 0;
    }

    /// <summary>What a sacred beast spreads over the whole ground.</summary>
    public void ShowSacredBeastRealmEffect(int type)
    {
        const uint First = 130009, Second = 130008;
        if (type is not (1 or 2) || !Battle.IsInBattle() || EffectMaskSettingCfgMgr.Instance.CheckBattleEffectMask(EffectMaskTypeDef.MaskSacredBeast)) return;
        m_realmEffids.Add(EffectSys.Instance.PlayCommonEffect(type == 1 ? First : Second, Vector3.Zero, Vector3.UnitZ));
    }

    void ClearGate()
    {
        foreach (ulong effect in m_realmEffids) EffectSys.Instance.DestroyEffect(effect, true);
        m_realmEffids.Clear();
        EffectSys.Instance.End(ref m_openGateEffId, true);
        StopDoorAudio();
    }
}
