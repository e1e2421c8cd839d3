namespace GameLogic;

/// <summary>The sacred beasts of the role, and those whose realm waits to be seen.</summary>
public sealed class SacredBeastDataMgr : BaseLogicSys<SacredBeastDataMgr>
{
    readonly HashSet<int> m_shownRealms = [];
    readonly Queue<int> m_waitingRealms = [];

    sealed class State
    {
        public readonly KeyedList<int, CSSacredBeastEntry> Beasts = new(beast => beast.ID);
    }

    static State Current => PerRole<State>.Now;
    static SacredBeastCfgMgr Tables => SacredBeastCfgMgr.Instance;

    public override bool OnInit()
    {
        for (int id = 1; id <= 4; id++)
        {
            int beast = id;
            SoulSys.Instance.Takers[ResSoulType.SOUL_RES_BEAST_DRAGON + beast - 1] = (() => (uint)GetSacredBeastLv(beast), null);
        }
        return true;
    }

    public void UpdateSacredBeastData(CSNotifySacredBeastData data)
    {
        Current.Beasts.Update(false, data.SacredBeastList.Take(data.SacredBeastCnt));
        GameEvent.Get<ISacredBeastUI>().OnSacredBeastDataUpdate();
    }

    public CSSacredBeastEntry? GetSacredBeastEntryById(int id) => Current.Beasts[id];

    public int GetSacredBeastLv(int id) => Current.Beasts[id]?.Level ?? 0;

    public bool IsSacredBeastActive(int id) => Current.Beasts[id] != null;

    public ResSoulType GetSacredBeastSoulType(int id) => (ResSoulType)(Tables.GetSacredBaseCfgById(id)?.SoulResType ?? 0);

    // ---- the next steps
    public Step Waking(int id) =>
        Tables.GetSacredBaseCfgById(id) is { } row
            ? new(!IsSacredBeastActive(id), true, new((uint)row.ActiveItemID, row.ActiveItemCnt))
            : default;

    public Step NextLevel(int id) =>
        Current.Beasts[id] is { } beast
            ? SacredBeastSteps.Level(Tables.GetSacredLvUpCfgByLevel(id, beast.Level + 1), (int)(Game.Me?.Level ?? 0))
            : default;

    public Step NextRealm(int id) =>
        Current.Beasts[id] is { } beast
            ? SacredBeastSteps.Realm(
                Tables.GetSacredBeastRealmCfg((uint)id, (uint)beast.FieldLevel),
                Tables.GetSacredBeastRealmCfg((uint)id, (uint)beast.FieldLevel + 1),
                beast.Level
            )
            : default;

    // ---- red dots
    public bool ActiveRedPoint(int id) => Game.Can(Waking(id));

    public bool LevelUpRedPoint(int id) => Game.Can(NextLevel(id));

    public bool RealmUpRedPoint(int id) => Game.Can(NextRealm(id));

    public bool WakeUpRedPoint(int id) =>
        IsSacredBeastActive(id) && SoulCfgMgr.Instance.GetSoulBaseCfgs(GetSacredBeastSoulType(id)).Exists(SoulSys.Instance.CheckSoulCanUp);

    public bool CheckBeastRedPoint(int id) => ActiveRedPoint(id) || LevelUpRedPoint(id) || RealmUpRedPoint(id) || WakeUpRedPoint(id);

    public bool HaveRedPoint() => Enumerable.Range(1, 4).Any(CheckBeastRedPoint);

    public bool CheckPageRedPoint(SacredBeastUIPageType page, SacredBeastType beast) =>
        page switch
        {
            SacredBeastUIPageType.BASIC => ActiveRedPoint((int)beast) || LevelUpRedPoint((int)beast),
            SacredBeastUIPageType.REALM => RealmUpRedPoint((int)beast),
            SacredBeastUIPageType.WAKEUP => WakeUpRedPoint((int)beast),
            _ => false,
        };

    // ---- realms that open in a fight
    /// <summary>Only a beast's first one in a fight holds it up.</summary>
    public bool IsShowRealm(int type) => type is >= 1 and <= 4 && m_shownRealms.Add(type);

    public void AddWaitingQueue(int type) => m_waitingRealms.Enqueue(type);

    public int PopWaitingQueue() => m_waitingRealms.TryDequeue(out int type) ? type : -1;

    public void ForgetRealms()
    {
        m_shownRealms.Clear();
        m_waitingRealms.Clear();
    }
}
