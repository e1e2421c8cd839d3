namespace GameLogic;

/// <summary>Skills to begin with, all of them: the player may exchange them for others until the time is up.</summary>
public abstract partial class SkillOfferWindow(Mood mood, Who who) : StallWindow(mood, who), ISkillChoice
{
    /// <summary>Seconds to look at them, however late they came.</summary>
    const int Least = 5;
    const int MostInWords = 5;

    protected uint Gid { get; private set; }
    int m_levelTimeLimit;
    CurrencyType m_costType;
    uint m_cost;
    GameTimer? m_leftTimeTimer;

    public override bool IsFixedUI() => true;

    public override bool IsSpecUI() => true;

    public override bool HoldsNews => true;

    public override ModalType GetModalType() => ModalType.NormalType;

    /// <summary>Which steps of prices other skills have.</summary>
    protected abstract int PriceId { get; }

    /// <summary>Seconds to choose, from the start of the level on.</summary>
    protected abstract int Seconds { get; }

    /// <summary>Where nobody else waits, he takes as long as he likes.</summary>
    protected virtual bool IsHurried => true;
    protected abstract void Rerandom(uint gid);
    protected abstract void Confirm(uint gid);

    protected override void OnCreate()
    {
        GameEvent.Get<IBattleLogic>().BreakTouchMove();
        Own(Ui.PauseBattle());
        HideClose();
        m_levelTimeLimit = Math.Max(Least, Seconds + BattleSys.Instance.CurWorBossLevelTime - TimeUtil.GetServerSeconds());
        m_textTime.Show(IsHurried);
        if (IsHurried)
            m_leftTimeTimer = GameTimerMgr.Instance.CreateUnscaleLoopTimer("m_leftTimeTimer", 1, RefreshLeftTime);
    }

    protected override void OnDestroy() => GameTimerMgr.Instance.DestroyTimer(m_leftTimeTimer);

    /// <param name="cnt">How often he has exchanged them.</param>
    public void Init(uint gid, int skillCnt, int[] skillList, int cnt)
    {
        Gid = gid;
        var skills = skillList.Take(skillCnt);
        m_skills.Fill(skillCnt > MostInWords ? [] : skills, (row, skill) => row.Draw(skill));
        m_icons.Fill(skillCnt > MostInWords ? skills : [], (icon, skill) => icon.RefreshData(skill, true));
        var step = LadderPriceCfgMgr.Instance.GetLadderPriceCfg(PriceId, cnt + 1);
        (m_costType, m_cost) =
            step == null ? (CurrencyType.CURRENCY_DIAMOND, 0u) : ((CurrencyType)step.CurrencyType, (uint)step.CurrencyNum);
        m_purse.SetShowType(Counter.All.Where(counter => counter.Money == m_costType).Sum(counter => 1 << (int)counter.Type));
        m_imgIcon.Set(UICommonCfg.GetCurrencyIconName(m_costType));
        m_textCost.Set(m_cost);
        m_textTime.Set(ID_LABEL_WORLD_BOSS_SKILL_TIME, Math.Max(0, m_levelTimeLimit));
    }

    void RefreshLeftTime()
    {
        m_textTime.Set(ID_LABEL_WORLD_BOSS_SKILL_TIME, Math.Max(0, --m_levelTimeLimit));
        // asked again each second until the server has heard it
        if (m_levelTimeLimit <= 0 && GameClient.Instance.IsEntered)
            OnClickStartBtn();
    }

    void OnClickRerandomBtn()
    {
        if (ActorHelper.CheckCurrencyEnough(m_costType, m_cost, true))
            ActorHelper.ShowConfirmUICostDiamond(m_costType, m_cost, () => Rerandom(Gid));
    }

    void OnClickStartBtn() => Confirm(Gid);

    /// <summary>They are taken as they lie there.</summary>
    void ISkillChoice.Choose(int index) => OnClickStartBtn();
}

public sealed partial class OfferedSkill : UIWindowWidget
{
    public void Draw(int skill)
    {
        var row = SkillConfigMgr.Instance.GetRandomSkillLibraryConfigById((uint)skill);
        m_skill.RefreshData(skill, false);
        m_textName.Set(row?.Name ?? "");
        m_textDes.Set(row?.Desc ?? "");
    }
}

/// <summary>Before the first gate of a hell chapter.</summary>
public sealed partial class HellLevelLearnSkillUI() : SkillOfferWindow(new("ch_sunken-moon", "wine", Mood.Sparks), new(3144, 0.9f))
{
    static HellLevelCfgMgr Tables => HellLevelCfgMgr.Instance;

    protected override int PriceId => Tables.GetHellLevelIntParam(HellFuncIdDef.HellLevelReRandSkillPriceID);
    protected override int Seconds => Tables.GetHellLevelIntParam(HellFuncIdDef.HellLevelRandomSkillTime);

    protected override void Rerandom(uint gid) => LevelNetMsgMgr.Instance.HellLevelReRandSkillReq(gid);

    protected override void Confirm(uint gid) => LevelNetMsgMgr.Instance.HellLevelConfirmSkillReq(gid);

    protected override void OnCreate()
    {
        base.OnCreate();
        Say(UiCaptions.Translate("我没看见你。\n带上这些，别回头。|I have not seen you.\nTake these. Do not look back."));
    }
}

/// <summary>Before a fight for a seat, or with a boss: whoever was there last has left something.</summary>
public sealed partial class WorldBossLearnSkillUI() : SkillOfferWindow(Mood.Island with { Air = Mood.Leaves }, new(3131, 0.9f))
{
    /// <param name="Price">Which steps of prices other skills have.</param>
    sealed record Mode(int Price, Action<uint> Rerandom, Action<uint> Confirm, string Words);

    static readonly Mode s_seats = new(
        XianYuanConfigMgr.Instance.GetIntParam(XianYuanParam.XIANYUAN_PARAM_RERAND_SKILL_PRICEID),
        XianYuanNetMgr.Instance.XianYuanReRandSkillReq,
        XianYuanNetMgr.Instance.XianYuanConfirmSkillReq,
        "上一位坐太久，东西都忘了。\n你拿去，他还在里面。|The last one sat so long that he forgot these.\nTake them. He is still in there."
    );
    static readonly Mode s_world = new(
        ParamConfigMgr.Instance.GetIntParam(FuncIdDef.WorldBossReRandSkillPriceID),
        LevelNetMsgMgr.Instance.ReqBossReRandSkillReq,
        LevelNetMsgMgr.Instance.RequestBossConfirmSelectSkillReq,
        "前面的人跑得急，掉了一地。\n捡三样，排队进去。|Those before you left in a hurry and dropped things.\nPick up three and queue."
    );

    static readonly Mode s_champions = new(
        (int)CustomBossCfgMgr.Instance.GetCustomBossParam((int)CustomBossFuncID.CustomBossRerandSkillPriceid),
        CustomBossNetMgr.Instance.CustomBossReRandSkillReq,
        CustomBossNetMgr.Instance.CustomBossConfirmSkillReq,
        "规矩：上台前挑三样。\n不挑也行，那是他的规矩。|House rule: three things before you go up.\nGoing without is his rule."
    );

    static readonly Mode s_islands = new(
        MHZBConfigMgr.Instance.GetIntParam(MHZBFuncID.MHZB_PARAM_RERAND_SKILL_PRICEID),
        MHZBNetMgr.Instance.MHZBReRandSkillReq,
        MHZBNetMgr.Instance.MHZBConfirmSkillReq,
        "船上捡的，都是前几位掉海里的。\n擦干再用。|Fished out of the sea on the way over.\nDry them before use."
    );

    static readonly Mode s_cellar = new(
        FiveElemCellarConfigMgr.Instance.GetIntParam(WuXingDungeonFuncID.WX_DUNGEON_RERAND_SKILL_PRICEID),
        FiveElementCellarNetMgr.Instance.WuXingBossReRandSkillReq,
        FiveElementCellarNetMgr.Instance.WuXingBossConfirmSkillReq,
        "他在下面打呼噜。\n压在石板底下的，你先用着。|He is snoring down there.\nThese lay under the slabs. Use them."
    );

    static Mode Now
    {
        get
        {
            if (BattleSys.Instance.IsCellar)
                return s_cellar;
            if (BattleSys.Instance.IsWorldBoss)
                return s_world;
            if (BattleSys.Instance.IsCustomBoss)
                return s_champions;
            if (BattleSys.Instance.IsMHZB)
                return s_islands;
            return s_seats;
        }
    }

    protected override int PriceId => Now.Price;
    protected override int Seconds => ParamConfigMgr.Instance.GetIntParam(FuncIdDef.WorldBossRandomSkill);

    protected override void Rerandom(uint gid) => Now.Rerandom(gid);

    protected override void Confirm(uint gid) => Now.Confirm(gid);

    protected override void OnCreate()
    {
        base.OnCreate();
        Say(UiCaptions.Translate(Now.Words));
    }
}

/// <summary>Before the trial of the league.</summary>
public sealed partial class LeagueLearnSkillUI() : SkillOfferWindow(Mood.Arena, new(5843))
{
    protected override int PriceId => LeagueConfigMgr.Instance.GetIntParam(LeagueFuncID.LEAGUE_RERAND_SKILL_PRICEID);
    protected override int Seconds => ParamConfigMgr.Instance.GetIntParam(FuncIdDef.WorldBossRandomSkill);

    protected override void Rerandom(uint gid) => LeagueNetMgr.Instance.LeagueBossReRandSkillReq(gid);

    protected override void Confirm(uint gid) => LeagueNetMgr.Instance.LeagueBossConfirmSkillReq(gid);

    protected override void OnCreate()
    {
        base.OnCreate();
        Say(UiCaptions.Translate("我押你。\n别让我白押，拿着。|My money is on you.\nTake these, it is an investment."));
    }
}

/// <summary>What a skill of each element brings in hell, and whether the hero has one.</summary>
public sealed partial class FiveElemActivePage : UIWindowWidget
{
    public void Init() => m_items.Fill(HellLevelCfgMgr.Instance.GetWuXingSkillActiveAddAttrCfgs(), (item, row) => item.Init(row));
}

public sealed partial class FiveElemActivePageItem : UIWindowWidget
{
    static readonly Color s_active = UICommonCfg.ParseColor("7BF13C"),
        s_none = UICommonCfg.ParseColor("BDBDBD");

    public void Init(WuXingSkillActiveAddAttrConfig subCfg)
    {
        bool active = CheckCanActive(subCfg);
        m_textDes.Set(subCfg.AddSkillDesc);
        m_textDes.Color = active ? s_active : s_none;
        m_imgAttr.Set(HellLevelCfgMgr.Instance.GetHellLevelTypeIcon(subCfg.HellLevelType));
        m_imgAttr.Gray(!active);
    }

    /// <summary>Each skill of the group is counted by itself.</summary>
    static bool CheckCanActive(WuXingSkillActiveAddAttrConfig subCfg) =>
        HellLevelCfgMgr
            .Instance.GetRandomSkillLibGroupCfgList(subCfg.RandomSkillLibGroupID)
            ?.Exists(entry => GetHasLearnSkillNum((uint)entry.RandomSkillLibID) >= subCfg.ActiveNeedNum) == true;

    static int GetHasLearnSkillNum(uint skillId) =>
        BattleSys.Instance.GetRunData(0)?.GetSkillList().Count(learnt => learnt == skillId) ?? 0;
}
