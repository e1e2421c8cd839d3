using System.Reflection;

namespace GameLogic;

/// <summary>Battles that the server does not see: the first steps of a new player, and games on the side.</summary>
public sealed partial class BattleSys
{
    const int CritRatioUnit = 10000;

    static readonly (FieldInfo Own, FieldInfo Fought)[] s_attributes =
    [
        .. from own in typeof(CSActorAttrData).GetFields()
        join fought in typeof(CSActorBattleAttrData).GetFields() on own.Name equals fought.Name
        where !own.IsStatic && own.FieldType.IsPrimitive
        select (own, fought),
    ];

    public bool IsClientOnly { get; private set; }

    /// <param name="mapID">0: the first of the stage's own.</param>
    public void StartBattleClient(int chapterID, int mapID)
    {
        if (Game.Me is not { } me || !ChangeChapter(chapterID, LevelDifficultType.DifficultNormal, 0))
            return;
        (IsClientOnly, m_battleStatus) = (true, 0);
        m_listRunData.Clear();
        m_listRunData.Add(new(chapterID, OwnFighter(me)));
        StartLevelForClient(mapID, false);
        DEngineUtil.SetFrameRate(BattleFrameRate);
    }

    internal void StartLevelForClient(int mapID, bool nextLevel)
    {
        if (nextLevel)
            m_curStage++;
        EnterLevel(
            new(
                new()
                {
                    MapID = (uint)(mapID == 0 ? GetRandomMapID() : mapID),
                    RandomSeed = DateTime.Now.Millisecond,
                    BattleType = (int)Mode.Rules,
                }
            )
        );
    }

    int GetRandomMapID() =>
        GetCurLevelBaseCfg() is { } stage && LevelCfgMgr.Instance.GetLevelMapGroupCfg(stage.LevelGroupID) is [var first, ..]
            ? (int)first.MapID
            : 0;

    /// <summary>What the server would tell about this role at the start of a chapter.</summary>
    internal static CSActorBattleData OwnFighter(PlayerData me)
    {
        var attributes = new CSActorBattleAttrData();
        foreach (var (own, fought) in s_attributes)
            fought.SetValue(
                attributes,
                own.GetValue(me.AttrData) is float value
                    ? FP.FromFloat(own.Name == nameof(CSActorAttrData.CritAtkRatio) ? value * CritRatioUnit : value).RawValue
                    : Convert.ChangeType(own.GetValue(me.AttrData), fought.FieldType)
            );
        return new()
        {
            ActorLevel = 1,
            PlayerData = new()
            {
                BaseData = new()
                {
                    RoleID = me.roleid,
                    RoleName = me.roleName,
                    BodyType = (byte)me.BodyType,
                    PlayerLevel = (ushort)me.Level,
                    WeaponID = me.EquipData.GetWornItemID(EquipPosDefine.EquipWeapon),
                    ClothID = me.EquipData.GetWornItemID(EquipPosDefine.EquipCloth),
                },
                ActorRunData = new() { Hp = me.AttrData.MaxHP },
                AttrData = attributes,
            },
        };
    }

    /// <summary>Ends a battle that runs in the client alone, without the server's result.</summary>
    void StopClientBattle(bool fromFightFailed)
    {
        if (ClientGm.SaveBattleRecord)
            SaveRecord();
        // the tutorial fight counts as done, also when it was skipped or lost
        if (IsCurGuideChapter)
            GuideSys.Instance.PassGuide();
        var results = GameEvent.Get<IChannelMiniGameUI>();
        void Over(bool won)
        {
            GameEvent.Get<IBattleUI>().CloseReliveUI();
            if (GuideSys.Instance.HavePassGuide())
                GameEvent.Get<IChannelMiniGameLogic>().OnMiniGameOver(won);
            LeaveBattle(true, null);
        }
        if (GuideSys.Instance.HavePassGuide() && GameEvent.IsHeard(IChannelMiniGameUI_Event.ShowMiniGameResult))
            results.ShowMiniGameResult(
                !fromFightFailed,
                () => Over(!fromFightFailed),
                () => results.ShowMiniGameResult(true, () => Over(true), null, null),
                // a refused start stays in the hub
                ChannelMiniGameSys.Instance.IsInMiniGame
                    ? () => LeaveBattle(true, ChannelMiniGameSys.Instance.Repeat)
                    : null
            );
        else
            Over(!fromFightFailed);
    }
}
