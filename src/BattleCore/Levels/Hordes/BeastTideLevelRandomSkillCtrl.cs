namespace BattleCore;

/// <summary>
/// Offers skills to players who rise. A chosen skill comes back in later offers one level higher; once somebody has as many
/// skills of a kind as he may have, only those come back.
/// </summary>
public sealed class BeastTideLevelRandomSkillCtrl(BattleLevelLogic owner)
{
    private const int Offered = 3;
    private const int ActiveSkill = 1;

    private static readonly FP s_resendAfter = 2;
    private static readonly Func<BeastTideSkillConfig, uint> s_weight = row => row.Weight;
    private static readonly Func<BeastTideSkillConfig, bool> s_noPutBack = _ => false;

    private readonly List<Player> m_players = [];
    private readonly List<BeastTideSkillConfig> m_tempCfgs = [];
    private Action<EntityVisualEvent, object?, bool, bool>? m_sendLogicEventFunc;
    private uint m_idCnt = 1;
    private uint m_maxSkillLv;
    private int m_activeSkillCount;
    private int m_attackSkillCount;

    private static BeastTideConfigMgr Tables => BeastTideConfigMgr.Instance;
    private BattleContext Context => owner.Context;

    private sealed class Player(ulong roleId)
    {
        public readonly PlayerRandomSkillData Offers = new() { RoleId = roleId };
        public readonly List<RandomSkillReportData> Report = [];
        public readonly Owned Active = new();
        public readonly Owned Attached = new();

        /// <summary>What may come, each skill at the level that would come next.</summary>
        public List<BeastTideSkillConfig>? Library;

        public Owned Kind(int skillType) => skillType == ActiveSkill ? Active : Attached;
    }

    /// <summary>The skills that a player has of one kind.</summary>
    private sealed class Owned
    {
        public readonly List<uint> Numbers = [];
        public bool IsClosed;
    }

    public void Init(Action<EntityVisualEvent, object?, bool, bool> send)
    {
        m_sendLogicEventFunc = send;
        m_idCnt = 1;
        m_maxSkillLv = (uint)Tables.GetBeastTideIntParam(BeastTideParam.BEAST_TIDE_MAX_SKILL_LV);
        m_activeSkillCount = Tables.GetBeastTideIntParam(BeastTideParam.BEAST_TIDE_MAX_ACTIVE_SKILL_COUNT);
        m_attackSkillCount = Tables.GetBeastTideIntParam(BeastTideParam.BEAST_TIDE_MAX_ATTACH_SKILL_COUNT);
        m_players.Clear();
    }

    /// <summary>An offer without an answer is made again.</summary>
    public void OnUpdate()
    {
        foreach (Player player in m_players)
            CheckPlayerResend(player.Offers);
    }

    public void RequestRandomSkill(ulong roleId, RandomSkillParam param)
    {
        Player player = Of(roleId);
        if (!player.Offers.IsPlayerWaitingLearn())
        {
            DoTriggerEvent(player, param);
            return;
        }
        player.Offers.EnqueueWaitingEvent(param);
        CheckPlayerResend(player.Offers);
    }

    /// <summary>After an answer: the next offer.</summary>
    public void CheckWaitingList(ulong roleId)
    {
        Player player = Of(roleId);
        while (!player.Offers.IsPlayerWaitingLearn() && player.Offers.DequeueWaitingEvent() is { } next)
            DoTriggerEvent(player, next);
    }

    public LevelEventParam? OfferTo(ulong roleId) =>
        Of(roleId).Offers is { } offers && offers.IsPlayerWaitingLearn() ? offers.GetLastLvUpSkillParam() : null;

    public bool CheckReRandomSkillEvent(ulong roleId, uint gid) => Of(roleId).Offers.CheckReRandomSkillEvent(gid);

    /// <summary>False when nobody has offered him that. A choice raises the skill.</summary>
    public bool CheckSkillEvent(ulong roleId, uint gid, int skillId, bool remove)
    {
        Player player = Of(roleId);
        if (!player.Offers.CheckLvUpSkillEvent(gid, skillId, remove))
            return false;
        List<BeastTideSkillConfig> library = LibraryOf(player);
        int index = library.FindLastIndex(entry => entry.RandomSkillLibID == skillId);
        if (index >= 0)
            Take(player, library, index);
        Trim(player, library);
        return true;
    }

    /// <summary>The chosen skills, and the main attack at the end.</summary>
    public List<RandomSkillReportData> GetSkillReport(ulong roleId)
    {
        List<RandomSkillReportData> report = [.. Of(roleId).Report];
        foreach (ActorEntity actor in Context.actorMgr.GetPlayerEntityList())
        {
            if (actor is PlayerEntity player && player.m_roleId == roleId)
                report.Add(new RandomSkillReportData { SkillId = player.NormalSkillId, Level = 1 });
        }
        return report;
    }

    private Player Of(ulong roleId)
    {
        Player? player = m_players.Find(known => known.Offers.RoleId == roleId);
        if (player == null)
            m_players.Add(player = new Player(roleId));
        return player;
    }

    // ---- offers
    /// <summary>Who can learn nothing more is asked nothing: an empty offer could not be answered.</summary>
    private void DoTriggerEvent(Player player, RandomSkillParam param)
    {
        if (param.Type != RandomSkillEventType.RandomSkillNormal)
            return;
        LevelEventParam offer = DrawOffer(player);
        if (offer.skillCount == 0)
            return;
        player.Offers.SetPlayerWaiting(Context.time);
        player.Offers.RecordLvUpSkill(offer);
        Send(offer);
        if (Context.actorMgr.IsMultiPlayer())
            Context
                .actorMgr.FindPlayerEntityByRoleId(offer.RoleId)
                ?.BuffMgr.AddBuff(Tables.GetBeastTideIntParam(BeastTideParam.BEAST_TIDE_LV_UP_BUFF), null, false, 0);
    }

    private LevelEventParam DrawOffer(Player player)
    {
        var offer = new LevelEventParam
        {
            RoleId = player.Offers.RoleId,
            GID = m_idCnt++,
            canLearnNum = 1,
        };
        m_tempCfgs.Clear();
        m_tempCfgs.AddRange(LibraryOf(player));
        for (int i = 0; i < Offered; i++)
        {
            if (LevelBootyHelper.RandomItem(Context, m_tempCfgs, 1, s_weight, s_noPutBack) is not [var drawn])
                continue;
            offer.SkillList.Add((int)drawn.RandomSkillLibID);
            m_tempCfgs.RemoveAll(row => row.RandomSkillLibID == drawn.RandomSkillLibID);
        }
        offer.skillCount = offer.SkillList.Count;
        return offer;
    }

    private void CheckPlayerResend(PlayerRandomSkillData data)
    {
        if (
            !data.IsPlayerWaitingLearn()
            || Context.time - data.GetWaitingTime() <= s_resendAfter
            || data.GetLastLvUpSkillParam() is not { } offer
        )
            return;
        Send(offer);
        data.SetPlayerWaiting(Context.time);
    }

    private void Send(LevelEventParam offer) =>
        m_sendLogicEventFunc?.Invoke(EntityVisualEvent.LEVEL_START_LEVEL_EVENT, offer, false, false);

    // ---- what may be offered
    private List<BeastTideSkillConfig> LibraryOf(Player player)
    {
        if (player.Library != null || owner.GetCurLevelBaseCfg() is not { } level)
            return player.Library ?? [];
        return player.Library = Tables.GetRandomSkillList().FindAll(row => row.FirstShowChapterID <= level.ChapterID).ConvertAll(Copy);
    }

    private static BeastTideSkillConfig Copy(BeastTideSkillConfig row) =>
        new()
        {
            SkillNo = row.SkillNo,
            SkillType = row.SkillType,
            RandomSkillLibID = row.RandomSkillLibID,
            SkillLv = row.SkillLv,
            QualiChangeLv = row.QualiChangeLv,
            Weight = row.Weight,
        };

    /// <summary>He has it now; the next level of it takes its place.</summary>
    private void Take(Player player, List<BeastTideSkillConfig> library, int index)
    {
        BeastTideSkillConfig entry = library[index];
        Owned owned = player.Kind(entry.SkillType);
        if (!owned.Numbers.Contains(entry.SkillNo) && owned.Numbers.Count < MostOf(entry.SkillType))
            owned.Numbers.Add(entry.SkillNo);
        if (entry.SkillLv >= m_maxSkillLv)
        {
            library.RemoveAt(index);
            return;
        }
        Report(player, entry);
        if (Tables.GetSkillCfgByNoAndLv(entry.SkillNo, entry.SkillLv + 1) is not { } next)
            return;
        if (next.SkillLv == m_maxSkillLv && ChangedByGear(player.Offers.RoleId, next.RandomSkillLibID) is { } variant)
            next = variant;
        (entry.RandomSkillLibID, entry.SkillLv, entry.Weight) = (next.RandomSkillLibID, next.SkillLv, next.Weight);
    }

    private static void Report(Player player, BeastTideSkillConfig entry)
    {
        RandomSkillReportData? line = player.Report.Find(known => known.SkillId == entry.SkillNo);
        if (line == null)
            player.Report.Add(line = new RandomSkillReportData { SkillId = entry.SkillNo });
        line.Level = entry.SkillLv;
    }

    /// <summary>Sacred gear may turn the highest level into something of its own; a skill that does not exist changes nothing.</summary>
    private BeastTideSkillConfig? ChangedByGear(ulong roleId, uint libId)
    {
        foreach (
            SacredEquipEntry piece in Context
                .actorMgr.FindPlayerEntityByRoleId(roleId)
                ?.CreateData.m_playerParam?.SacredEquipData.SacredList
                ?? []
        )
        {
            int changed = SacredEquipCfgMgr.Instance.CheckSacredEquipChangeSkillId(piece, libId);
            if (changed > 0 && Tables.GetSkillCfgByLibID((uint)changed) is { RandomSkillLibID: not 0 } row)
                return row;
        }
        return null;
    }

    private int MostOf(int skillType) => skillType == ActiveSkill ? m_activeSkillCount : m_attackSkillCount;

    /// <summary>Who has all that he may have of a kind is offered nothing new of it.</summary>
    private void Trim(Player player, List<BeastTideSkillConfig> library)
    {
        foreach (int kind in (ReadOnlySpan<int>)[ActiveSkill, ActiveSkill + 1])
        {
            Owned owned = player.Kind(kind);
            if (owned.IsClosed || owned.Numbers.Count != MostOf(kind))
                continue;
            owned.IsClosed = true;
            library.RemoveAll(entry => (entry.SkillType == ActiveSkill) == (kind == ActiveSkill) && !owned.Numbers.Contains(entry.SkillNo));
        }
    }
}
