namespace GameLogic;

/// <summary>Where the gates of a hell stage lead.</summary>
public sealed class HellLevelGateType
{
    public HellLevelType GateType { get; private set; }
    public HellLevelType GateTypeL { get; private set; }
    public HellLevelType GateTypeR { get; private set; }

    /// <param name="types">One for all gates, or the middle, the left and the
    /// right one; with any other number they lead nowhere in particular.</param>
    public void Set(ReadOnlySpan<int> types) =>
        (GateType, GateTypeL, GateTypeR) = types switch
        {
            [var all] => ((HellLevelType)all, (HellLevelType)all, (HellLevelType)all),
            [var middle, var left, var right] => ((HellLevelType)middle, (HellLevelType)left, (HellLevelType)right),
            _ => default,
        };

    public bool IsSame => GateType == GateTypeL && GateType == GateTypeR;

    public HellLevelType Behind(string side) =>
        side switch
        {
            "_L" => GateTypeL,
            "_R" => GateTypeR,
            _ => GateType,
        };
}

/// <summary>How the way to the next stage opens.</summary>
public sealed partial class LevelMgr
{
    const uint OpenGateEffect = 2,
        OpenBossGateEffect = 12,
        SideGateEffect = 48;

    readonly List<ulong> m_stageEffects = [],
        m_openGateEffIds = [];
    uint m_loopSoundId;

    public HellLevelGateType HellLevelGateType { get; } = new();
    public IEnumerable<(string Side, Node Go)> Gates => m_mapCreater.GateOpenColliders;

    public bool CheckGateTypeIsSame() => HellLevelGateType.IsSame;

    public void SetGateMeshTextActive(bool active) => m_mapCreater.SetGateMeshTextActive(active);

    public void OpenGate(bool open)
    {
        GameEvent.Get<IBattleLogic>().OnOpenGate(open);
        if (m_isGateOpen == open)
            return;
        m_isGateOpen = open;
        m_mapCreater.SetGateState(open, !CheckGateTypeIsSame());
        if (!open)
            return;
        ShowOpenGateEffect();
        if (Battle.IsHellLevel && !IsLastLevel())
            ShowHellGates();
        Battle.LogicVisual.OpenGate();
        if (Battle.GetCurChapterCfg() is { SoundID: > 0 and not (int)SysEffectSoundID.SysSoundOpenDoor } chapter)
            AudioSys.GameMgr.PlayChapterSoundEffect(chapter.SoundID);
    }

    /// <summary>Signs over the gates tell what waits behind them.</summary>
    void ShowHellGates()
    {
        var levels = HellLevelCfgMgr.Instance;
        m_mapCreater.SetGateMeshTextActive(false);
        foreach (string side in LevelMapCreater.Sides)
            m_mapCreater.SetBossIcon(
                side,
                side == "" || !CheckGateTypeIsSame() ? levels.GetHellLevelTypeIcon(HellLevelGateType.Behind(side)) : ""
            );
        foreach (var (side, at) in m_mapCreater.GateOpenColliders)
            if (side != "" && at.Active)
                m_openGateEffIds.Add(EffectSys.Instance.PlayCommonEffect(SideGateEffect, at.Position with { Y = 0 }, -Vector3.UnitZ));
        if (HellLevelGateType.GateType == HellLevelType.HELL_LEVEL_TYPE_BOSS)
            Ui.Tip(ID_LABEL_HELL_BOSS_COMING_SOON);
    }

    /// <summary>One light in each open gate, and one sound for all.</summary>
    void ShowOpenGateEffect()
    {
        if (m_openGateEffIds.Count > 0 || m_mapCreater.GoGateOpen is not { } gate)
            return;
        uint id = Battle.GetCurChapterCfg() switch
        {
            { IdOfOpenGateEff: > 0 and var own } => (uint)own,
            null when IsNextBossLevel() => OpenBossGateEffect,
            _ => OpenGateEffect,
        };
        if (CommonEffectConfigMgr.Instance.GetCommonEffectConfig(id) is not { } row)
            return;
        foreach (var at in m_mapCreater.GateOpenColliders.Where(side => side.Go.Active).Select(side => side.Go).DefaultIfEmpty(gate))
            m_openGateEffIds.Add(
                EffectSys.Instance.CreateWorldPosEffect(
                    row.EffectPath,
                    at.Position,
                    Vector3.UnitZ,
                    row.Scale,
                    row.DurTime,
                    row.DelayDestroyTime
                )
            );
        AudioSys.GameMgr.PlayUISoundEffect(SysEffectSoundID.SysSoundOpenDoor);
        m_loopSoundId = AudioSys.GameMgr.PlayUISoundEffect(SysEffectSoundID.SysSoundOpenDorrLoop);
        Battle.CameraMgr.Shake(CameraShakeType.eOpenDoor);
    }

    void StopDoorAudio()
    {
        if (m_loopSoundId != 0)
            AudioSys.GameMgr.StopAudioClip(m_loopSoundId);
        m_loopSoundId = 0;
    }

    void ShowBirthplaces()
    {
        const uint Birthplace = 121;
        var corner = new Vector2(-(int)(CurrMapCfg!.Width / 2), -(int)(CurrMapCfg.Height / 2));
        foreach (
            var cell in BattleCore.GuardBlitzConfigMgr.Instance.GetBornPosConfigList(GuardBlitzBornPosType.GuardBlitzMonsterPosType) ?? []
        )
            m_stageEffects.Add(
                EffectSys.Instance.PlayCommonEffect(
                    Birthplace,
                    LevelHelper.ConvertToPosition(corner, new(cell.Column.AsFloat(), cell.Row.AsFloat()), true),
                    Vector3.UnitZ
                )
            );
    }

    /// <summary>Where the totems come from.</summary>
    public void ShowTotemGate(Vector3 place)
    {
        const uint gate = 136;
        m_stageEffects.Add(EffectSys.Instance.PlayCommonEffect(gate, place, Vector3.UnitZ));
    }

    /// <summary>What a sacred beast spreads over the whole ground.</summary>
    public void ShowSacredBeastRealmEffect(int type)
    {
        const uint First = 130009,
            Second = 130008;
        if (
            type is not (1 or 2)
            || !Battle.IsInBattle()
            || EffectMaskSettingCfgMgr.Instance.CheckBattleEffectMask(EffectMaskTypeDef.MaskSacredBeast)
        )
            return;
        m_stageEffects.Add(EffectSys.Instance.PlayCommonEffect(type == 1 ? First : Second, Vector3.Zero, Vector3.UnitZ));
    }

    void ClearGate()
    {
        foreach (var effects in (ReadOnlySpan<List<ulong>>)[m_stageEffects, m_openGateEffIds])
        {
            foreach (ulong effect in effects)
                EffectSys.Instance.DestroyEffect(effect, true);
            effects.Clear();
        }
        HellLevelGateType.Set([]);
        StopDoorAudio();
    }
}
