/*
 * Plays the loot of a level as a sequence: a piece waits its turn, falls in an arc, lies on the
 * ground, flies to the controlled player and is removed. OnLevelDrop turns a drop into
 * BootyObjData entries, and TimerCheck, called by a looping late-frame timer, advances them
 * between StartLevel and LeaveLevel. Coins and recovery items are world effects found by EffectId,
 * while goods are plain nodes bound to LevelBootyObjUIMgr by Id. Item drops of a boss wait in a
 * list of their own until OnFinStage.
 */
namespace GameLogic;

/// <summary>
/// What monsters leave behind: it bursts out, lies there, and flies to the player when the stage is won. Only to look at.
/// </summary>
public sealed class LevelBootyObjMgr : Singleton<LevelBootyObjMgr>
{
    enum BootyObjType
    {
        TYPE_GOLD,
        TYPE_RECOVER_ITEM,
        TYPE_GOODS,
    }

    /// <summary>
    /// The order counts: TimerCheck takes everything from OnGround upwards as having landed.
    /// </summary>
    enum Phase
    {
        Delayed,
        Dropping,
        OnGround,
        Flying,
    }

    sealed class BootyObjData
    {
        public ulong Id,
            EffectId;
        public BootyObjType ObjType;
        public Phase Phase;
        /// <summary>
        /// originPos is the start of the current leg: the place of the drop while falling, the
        /// landing place while flying.
        /// </summary>
        public Vector3 originPos,
            targetPos;
        /// <summary>
        /// Start of the current phase. It may lie in the future, and Delayed and Flying pieces wait
        /// until it has passed.
        /// </summary>
        public float beginTime;
        public uint modelId;
        /// <summary>
        /// Set only for goods; the other kinds are moved through their effect.
        /// </summary>
        public Node? Anchor;
    }

    readonly List<BootyObjData> m_allBootyObjDatas = [];
    readonly List<LevelDropParam> m_bossDropParamList = [];
    readonly Node m_rootTrans = new("LevelBootyObjRoot") { Keep = true };
    /// <summary>
    /// Read once when the singleton is made, unlike the parameters fetched through Param at each
    /// use.
    /// </summary>
    readonly float m_rangeMin = Param(FuncIdDef.DropItemRangeMin),
        m_rangeMax = Param(FuncIdDef.DropItemRangeMax),
        m_recoverWait = Param(FuncIdDef.RecoverItemWaitTime),
        m_dropTime = Param(FuncIdDef.DropDurationTime),
        m_flyTime = Param(FuncIdDef.FlyDurationTime),
        m_flyShowTime = Param(FuncIdDef.FlyArtShowTime),
        m_interval = Param(FuncIdDef.DropInterval);
    /// <summary>
    /// Not reset between levels, so an id does not return with the next one.
    /// </summary>
    ulong m_idCount;
    /// <summary>
    /// m_playedPickUp limits the pick-up sound to one per level, however many pieces arrive.
    /// </summary>
    bool m_isLevelClear,
        m_isInLevel,
        m_playedPickUp;

    public LevelBootyObjMgr()
    {
        GameEvent.AddListener(IBattleLogic_Event.OnLevelClear, () => m_isLevelClear = true);
        // The timer also runs outside a level, where TimerCheck returns at once.
        GameTimerMgr.Instance.CreateLoopFrameLateTimer(nameof(LevelBootyObjMgr), TimerCheck);
    }

    static float Param(FuncIdDef id) => ParamConfigMgr.Instance.GetFloatParam(id);

    public void StartLevel()
    {
        (m_isLevelClear, m_playedPickUp, m_isInLevel) = (false, false, true);
        m_bossDropParamList.Clear();
    }

    public void LeaveLevel()
    {
        m_isInLevel = false;
        // Remove leaves the list alone, so it may be called inside the loop; the list is emptied
        // afterwards.
        foreach (var drop in m_allBootyObjDatas)
            Remove(drop);
        m_allBootyObjDatas.Clear();
    }

    // ---- what drops
    /// <summary>What a boss leaves is shown when the server has counted the stage.</summary>
    public void OnLevelDrop(LevelDropParam param)
    {
        // A clone is stored because the entry is held beyond this call. Boss drops without an
        // item, such as gold, are shown right away.
        if (param.IsBoss && param.itemID != 0)
            m_bossDropParamList.Add(param.Clone());
        else
            ProcessLevelDrop(param);
    }

    public void OnFinStage()
    {
        foreach (var param in m_bossDropParamList)
            ProcessLevelDrop(param);
        m_bossDropParamList.Clear();
    }

    /// <summary>
    /// One drop shows one kind: recovery goes before goods, and goods before gold. Gold plays its
    /// own sound and returns early, so it does not shake the camera.
    /// </summary>
    void ProcessLevelDrop(LevelDropParam param)
    {
        var origin = BattleCoreUtil.TsToVec(param.dropPos);
        if (param.RecoverNum >= 1)
            DropSome((uint)Param(FuncIdDef.RecoverItemId), BootyObjType.TYPE_RECOVER_ITEM, origin, param.RecoverNum);
        else if (param.itemID >= 1 && param.itemNum >= 1)
            DropOneGoods(param, origin);
        else
        {
            if (param.DropGold != 0)
                DropGold(origin);
            return;
        }
        AudioSys.GameMgr.PlayUISoundEffect(
            param.IsBoss && param.RecoverNum < 1 ? SysEffectSoundID.SysSoundBossDiaoluo : SysEffectSoundID.SysSoundDropLevelBooty
        );
        BattleSys.Instance.CameraMgr.Shake(CameraShakeType.eUnderAtk);
    }

    const int FewestCoins = 5,
        MostCoins = 7;

    /// <summary>For developers: how a thing looks that lies about.</summary>
    public void DropCoins(uint modelId, Vector3 origin) =>
        DropSome(modelId, BootyObjType.TYPE_GOLD, origin, DEngineUtil.RandomRangeInt(FewestCoins, MostCoins));

    void DropGold(Vector3 origin)
    {
        const int OftenSound = 51;
        int num = BattleSys.Instance.IsMulti() ? 1 : DEngineUtil.RandomRangeInt(FewestCoins, MostCoins);
        // When much is lying about, fewer coins fall. The product is cut to a whole number: 5
        // coins at 0.5 make 2, and a single coin at 0.5 makes none.
        if (DroppedObjCount() > Param(FuncIdDef.StartCtrlLevelBootyObjCount))
            num = (int)(num * Param(FuncIdDef.StartCtrlLevelBootyObjProb));
        DropSome((uint)Param(FuncIdDef.BattleBootyGoldID), BootyObjType.TYPE_GOLD, origin, num);
        AudioSys.GameMgr.PlayUISoundEffect(
            DEngineUtil.RandomRangeInt(0, 100) >= OftenSound
                ? SysEffectSoundID.SysSoundDropLevelBooty
                : SysEffectSoundID.SysSoundNoBossJinbiDiaoluo01
        );
    }

    /// <summary>
    /// Pieces waiting, falling or flying are not counted.
    /// </summary>
    public int DroppedObjCount() => m_allBootyObjDatas.Count(drop => drop.Phase == Phase.OnGround);

    void DropSome(uint modelId, BootyObjType type, Vector3 origin, int num)
    {
        for (int i = 0; i < num; i++)
        {
            // Phase keeps its default, Delayed. With an interval of 0.1 the third piece is due 0.2
            // seconds after the first.
            var drop = new BootyObjData
            {
                Id = m_idCount++,
                ObjType = type,
                modelId = modelId,
                originPos = origin,
                targetPos = RandomDropPos(origin),
                beginTime = GameTime.time + m_interval * i,
            };
            m_allBootyObjDatas.Add(drop);
            if (i == 0)
                DropOne(drop);
        }
    }

    void DropOneGoods(LevelDropParam param, Vector3 origin)
    {
        var drop = new BootyObjData
        {
            Id = m_idCount++,
            ObjType = BootyObjType.TYPE_GOODS,
            originPos = origin,
            targetPos = RandomDropPos(origin),
            beginTime = GameTime.time,
            Phase = Phase.Dropping,
        };
        // Goods have no effect to create, so they start out falling, and this node is what Fall
        // and Fly move.
        drop.Anchor = new($"dropItem[{param.itemID}][{param.itemNum}]", m_rootTrans) { Position = origin };
        LevelBootyObjUIMgr.Instance.BindGameObj(
            drop.Id,
            drop.Anchor,
            (uint)param.itemID,
            (uint)param.itemNum,
            param.IsFixEquip,
            param.IsEquip,
            param.Quality
        );
        m_allBootyObjDatas.Add(drop);
    }

    /// <summary>
    /// Keeps x and z each at least m_rangeMin away from the origin. With 1 and 3 as limits a draw
    /// of 0.5 becomes 1.5 and one of -2 becomes -3; the height stays.
    /// </summary>
    Vector3 RandomDropPos(Vector3 origin)
    {
        float range = m_rangeMax - m_rangeMin;
        float Away()
        {
            float d = DEngineUtil.RandomRangeFloat(-range, range);
            return d > 0 ? d + m_rangeMin : d - m_rangeMin;
        }
        return origin + new Vector3(Away(), 0, Away());
    }

    static float GetScale(BootyObjType type) =>
        type == BootyObjType.TYPE_GOLD ? Param(FuncIdDef.DropGoldObjScale) : Param(FuncIdDef.DropRecoverObjScale);

    static string ModelFile(BootyObjData drop) => ModelConfigMgr.Instance.GetModelConfig(drop.modelId)?.ModelFile ?? "";

    /// <summary>
    /// A model that is to fly needs a second file under this name, so "coin" flies as "coin_fly".
    /// </summary>
    public static string Flying(string modelFile) => modelFile + "_fly";

    /// <summary>
    /// The clock starts anew here, so a piece whose turn was noticed late still falls for the full
    /// time.
    /// </summary>
    void DropOne(BootyObjData drop)
    {
        (drop.Phase, drop.beginTime) = (Phase.Dropping, GameTime.time);
        drop.EffectId = EffectSys.Instance.CreateWorldPosEffect(
            ModelFile(drop),
            drop.originPos,
            Calc.FromEuler(new(0, DEngineUtil.RandomRangeInt(0, 90), 0)),
            GetScale(drop.ObjType),
            0
        );
    }

    // ---- on their way
    static Node? ObjectOf(BootyObjData drop) =>
        drop.ObjType == BootyObjType.TYPE_GOODS ? drop.Anchor : EffectSys.Instance.GetEffectTransform(drop.EffectId);

    void TimerCheck()
    {
        if (!m_isInLevel)
            return;
        // Worked out before the loop, so all pieces are judged by the same state. After the level
        // is cleared, nothing lying starts on this ground while another piece still waits or
        // falls; those already flying do not hold it up.
        bool allLie = true;
        foreach (var drop in m_allBootyObjDatas)
            allLie &= drop.Phase >= Phase.OnGround;
        // Runs backwards, so that RemoveAt does not shift entries still to be visited.
        for (int i = m_allBootyObjDatas.Count - 1; i >= 0; i--)
        {
            var drop = m_allBootyObjDatas[i];
            float passed = GameTime.time - drop.beginTime;
            switch (drop.Phase)
            {
                case Phase.Delayed when passed >= 0:
                    DropOne(drop);
                    break;
                case Phase.Dropping:
                    Fall(drop, passed);
                    break;
                case Phase.OnGround
                    when m_isLevelClear && allLie || drop.ObjType == BootyObjType.TYPE_RECOVER_ITEM && passed - m_dropTime <= m_recoverWait:
                    BeginFly(drop);
                    break;
                // Without a controlled actor the piece stays where it is and is tried again at the
                // next check.
                case Phase.Flying when passed >= 0 && ActorManager.Instance.CtrlActor is { } player && Fly(drop, player, passed):
                    m_allBootyObjDatas.RemoveAt(i);
                    break;
            }
        }
    }

    void Fall(BootyObjData drop, float passed)
    {
        // 4t(1 - t) is 0 at both ends and 1 halfway, so this is the greatest height above the
        // straight line.
        const float Arc = 1.2f;
        // A drop time of zero or less lands the piece at once instead of dividing by it.
        float t = m_dropTime <= 0 ? 1 : Math.Clamp(passed / m_dropTime, 0, 1);
        if (ObjectOf(drop) is { } go)
            go.Position = Vector3.Lerp(drop.originPos, drop.targetPos, t) + new Vector3(0, Arc * 4 * t * (1 - t), 0);
        // one that never appears must not hold up the others
        if (t >= 1)
            drop.Phase = Phase.OnGround;
    }

    /// <summary>
    /// The start lies m_flyShowTime ahead, so the flying effect is seen at rest before it sets off.
    /// </summary>
    void BeginFly(BootyObjData drop)
    {
        (drop.Phase, drop.beginTime, drop.originPos) = (Phase.Flying, GameTime.time + m_flyShowTime, drop.targetPos);
        if (drop.ObjType == BootyObjType.TYPE_GOODS)
            return;
        ulong flying = EffectSys.Instance.CreateWorldPosEffect(
            Flying(ModelFile(drop)),
            drop.originPos,
            Vector3.UnitZ,
            GetScale(drop.ObjType),
            0
        );
        // The lying effect has to be ended before its id is overwritten, or it could no longer be
        // reached.
        EffectSys.Instance.End(ref drop.EffectId);
        drop.EffectId = flying;
    }

    /// <summary>
    /// Aims at the player's present position each time, so the piece follows a moving player. True
    /// means it has arrived and been removed, and the caller must take it off the list.
    /// </summary>
    bool Fly(BootyObjData drop, GameActor player, float passed)
    {
        if (passed < m_flyTime)
        {
            if (ObjectOf(drop) is { } go)
                go.Position = Vector3.Lerp(drop.originPos, player.Position, passed / m_flyTime);
            return false;
        }
        if (!m_playedPickUp)
            AudioSys.GameMgr.PlayUISoundEffect(SysEffectSoundID.SysSoundGetLevelBooty);
        m_playedPickUp = true;
        Remove(drop);
        return true;
    }

    /// <summary>
    /// Releases only what is shown; taking the entry off the list is up to the caller.
    /// </summary>
    static void Remove(BootyObjData drop)
    {
        if (drop.ObjType == BootyObjType.TYPE_GOLD)
            GameEvent.Get<IBattleUI>().RefreshBattleUIGold();
        if (drop.ObjType != BootyObjType.TYPE_GOODS)
        {
            EffectSys.Instance.End(ref drop.EffectId);
            return;
        }
        LevelBootyObjUIMgr.Instance.DeBindGameObj(drop.Id);
        ZylUtil.SafeDestroy(drop.Anchor);
    }
}
