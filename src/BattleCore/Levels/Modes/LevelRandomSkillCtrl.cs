namespace BattleCore;

/// <summary>
/// Offers of skills, three at most, drawn from the library of the chapter. What may not come twice leaves the player's
/// library with the offer. In the secret realm the offers also wait for one another.
/// </summary>
public sealed class LevelRandomSkillCtrl(BattleLevelLogic owner)
{
    private const int MaxSkills = 3;
    private static readonly FP s_resendTime = 2;

    private readonly Dictionary<ulong, List<RandomSkillConfig>> m_playerSkillLibrary = [];
    private readonly Dictionary<ulong, List<LevelEventParam>> m_playerSkillCache = [];
    private readonly Dictionary<(ulong Role, int Skill), int> m_learnt = [];
    private readonly List<RandomSkillConfig> m_tempCfgs = [];
    private List<RandomSkillConfig> m_baseLibrary = [];
    private BattleMiJingSkillData? m_playerMiJingSkillData;
    private uint m_idCnt = 1;

    public void Init(int chapterId, int difficult)
    {
        m_idCnt = 1;
        m_baseLibrary = SkillConfigMgr.Instance.GetRandomSkillCfgList((uint)chapterId, (uint)difficult) ?? [];
        m_playerSkillLibrary.Clear();
        m_playerSkillCache.Clear();
        m_playerMiJingSkillData = owner.LogicType == LevelLogicType.MiJingLevelType ? new BattleMiJingSkillData() : null;
    }

    /// <summary>Null when nothing is left to learn: nobody could answer.</summary>
    public LevelEventParam? GetLvUpRandomSkillParam(ulong roleId) => GetRandomSkillParam(roleId, row => (uint)row.LevelUpRandomWeight);

    /// <summary>Three or none, without those that would be idle.</summary>
    public LevelEventParam? GetFullOffer(ulong roleId, Predicate<RandomSkillConfig> isIdle)
    {
        int left = m_baseLibrary
            .FindAll(row => row.LevelUpRandomWeight > 0 && !isIdle(row) && IsWorthLearning(roleId, row.RandomSkillLibraryId))
            .Count;
        return left < MaxSkills ? null : GetRandomSkillParam(roleId, row => isIdle(row) ? 0 : (uint)row.LevelUpRandomWeight);
    }

    /// <summary>Null when nothing is left to learn.</summary>
    public LevelEventParam? GetFirstLevelRandomSkillParam(ulong roleId) =>
        GetRandomSkillParam(roleId, row => (uint)row.FirstLevelRandomSkillWeight);

    /// <summary>Whether this skill stands in this open offer.</summary>
    /// <param name="remove">It is answered with it.</param>
    public bool CheckSkillEvent(ulong roleId, uint gid, int skillId, bool remove)
    {
        if (!m_playerSkillCache.TryGetValue(roleId, out List<LevelEventParam>? offers))
            return false;
        int index = offers.FindIndex(offer => offer.GID == gid && offer.SkillList.Contains(skillId));
        if (index < 0)
            return false;
        if (remove)
        {
            offers.RemoveAt(index);
            m_playerMiJingSkillData?.RemoveLvUpSkillData(gid, skillId);
        }
        return true;
    }

    public void OnLearnt(ulong roleId, int skillId) => m_learnt[(roleId, skillId)] = m_learnt.GetValueOrDefault((roleId, skillId)) + 1;

    public LevelEventParam? FirstOffer(ulong roleId) =>
        m_playerSkillCache.TryGetValue(roleId, out List<LevelEventParam>? offers) && offers.Count > 0 ? offers[0] : null;

    // The queue of the secret realm.

    public void RequestRandomSkill(ulong roleId, RandomSkillParam param)
    {
        if (m_playerMiJingSkillData is not { } data)
            return;
        if (data.RoleId == 0)
            data.RoleId = roleId;
        if (!data.IsPlayerWaitingLearn())
        {
            DoTriggerEvent(data);
            return;
        }
        data.EnqueueWaitingEvent(param);
        CheckPlayerResend(data);
    }

    /// <summary>After an answer: the next one.</summary>
    public void CheckWaitingList()
    {
        if (m_playerMiJingSkillData is not { } data)
            return;
        if (data.IsPlayerWaitingLearn())
            CheckPlayerResend(data);
        else if (data.DequeueWaitingEvent() != null)
            DoTriggerEvent(data);
    }

    public void OnUpdate()
    {
        if (m_playerMiJingSkillData is { } data)
            CheckPlayerResend(data);
    }

    public bool IsMijingSkillCacheFinish() => m_playerMiJingSkillData?.CheckSkillFinish() ?? true;

    private void DoTriggerEvent(BattleMiJingSkillData data)
    {
        if (GetLvUpRandomSkillParam(data.RoleId) is not { } offer)
            return;
        data.SetPlayerWaiting(owner.Context.time);
        data.RecordLvUpSkill(offer);
        Send(offer);
    }

    /// <summary>The answer may have been lost on the way.</summary>
    private void CheckPlayerResend(BattleMiJingSkillData data)
    {
        FP now = owner.Context.time;
        if (!data.IsPlayerWaitingLearn() || now - data.GetWaitingTime() <= s_resendTime || data.GetLastLvUpSkillParam() is not { } offer)
            return;
        Send(offer);
        data.SetPlayerWaiting(now);
    }

    private void Send(LevelEventParam offer) => owner.SendVisualEvent(EntityVisualEvent.LEVEL_START_LEVEL_EVENT, offer, false, false);

    /// <summary>A second time only what changes the attack adds something, as long as its table goes on.</summary>
    private bool IsWorthLearning(ulong roleId, int skillId)
    {
        if (!m_learnt.TryGetValue((roleId, skillId), out int times))
            return true;
        SkillConfigMgr tables = SkillConfigMgr.Instance;
        return tables.GetRandomSkillLibraryConfigById((uint)skillId) is { Type: (byte)RandomSkillType.SubSkillIDType } row
            && tables.GetSubSkillAttrConfig((uint)row.SkillID, times + 1) != tables.GetSubSkillAttrConfig((uint)row.SkillID, times);
    }

    private LevelEventParam? GetRandomSkillParam(ulong roleId, Func<RandomSkillConfig, uint> weight)
    {
        if (!m_playerSkillLibrary.TryGetValue(roleId, out List<RandomSkillConfig>? library))
            m_playerSkillLibrary.Add(roleId, library = [.. m_baseLibrary]);
        var offer = new LevelEventParam
        {
            RoleId = roleId,
            GID = m_idCnt++,
            canLearnNum = 1,
        };
        m_tempCfgs.Clear();
        m_tempCfgs.AddRange(library.FindAll(row => IsWorthLearning(roleId, row.RandomSkillLibraryId)));
        for (int i = 0; i < MaxSkills; i++)
        {
            List<RandomSkillConfig> drawn = LevelBootyHelper.RandomItem(owner.Context, m_tempCfgs, 1, weight, _ => false);
            if (drawn.Count == 0)
                continue;
            int skill = drawn[0].RandomSkillLibraryId;
            offer.SkillList.Add(skill);
            m_tempCfgs.RemoveAll(row => row.RandomSkillLibraryId == skill);
            if (drawn[0].CanRepeatSelect != 1)
                library.Remove(drawn[0]);
        }
        offer.skillCount = offer.SkillList.Count;
        if (offer.skillCount == 0)
            return null;
        if (!m_playerSkillCache.TryGetValue(roleId, out List<LevelEventParam>? open))
            m_playerSkillCache.Add(roleId, open = []);
        open.Add(offer);
        return offer;
    }
}
