using static ResDef.ActivityType;
using static ResDef.FuncType;

namespace GameLogic;

/// <summary>The mount of the role, and what it has learnt.</summary>
public sealed class HorseSys()
    : ClimberSys<HorseSys>(
        new(
            FUNC_TYPE_HORSE,
            FUNC_TYPE_HORSE_AWAKE,
            FUNC_TYPE_HORSE,
            FUNC_TYPE_HORSE_FASHION,
            FashionType.HorseFashionType,
            ResSoulType.SOUL_RES_HORSE,
            (FUNC_TYPE_SYS_PRIVILEGE_CARD_HORSE, ACTIVITY_TYPE_SYS_PRIVILEGE_CARD_HORSE, RedNodeType.RedNodeTypeSysPrivilegeCardHorse)
        )
    )
{
    readonly HorseDataMgr m_data = new();

    static HorseCfgMgr Tables => HorseCfgMgr.Instance;
    static HorseNetMsgMgr Asks => HorseNetMsgMgr.Instance;
    static IHorseLogic Logic => GameEvent.Get<IHorseLogic>();

    public override Ladder Ladder => Tables.Ladder;

    public HorseDataMgr GetDataMgr() => m_data;

    public override bool OnInit()
    {
        Net.On<CSNotifyHorseData>(data =>
        {
            Take(data.Level, data.Stage, data.AwakeLevel, data.FightVal);
            Logic.OnHorseDataChange();
        });
        Net.On<CSNotifyHorseIsRiding>(data =>
        {
            InUse = data.IsRiding == 1;
            Logic.OnHorseRideStateChange();
        });
        m_data.OnInit();
        return base.OnInit();
    }

    public override void LevelUp(Action grown) => Asks.HorseLevelUpReq(grown);

    public override void Break(Action grown) => Asks.HorseStageUpReq(grown);

    public override void Awaken(Action grown) => Asks.HorseAwakeLevelUpReq(grown);

    public override void Use(bool ride)
    {
        if (ride)
            Asks.HorseRideOnReq();
        else
            Asks.HorseRideOffReq();
    }

    public HorseStageConfig? GetCurHorseStageCfg() => Tables.GetHorseStageCfg(Stage);

    public uint GetCurHorseModelId() => Tables.GetHorseFashionExCfg(Look)?.ModelID ?? 0;

    // ---- skills
    public override IEnumerable<ResAttrImpactData> Learnt =>
        m_data.GetSkillDic().SelectMany(skill => Tables.GetHorseSkillConfig(skill.m_skillID)?.AttrList ?? []);

    public uint GetCurCanLearnSkillNum() => GetCurHorseStageCfg()?.MaxSkillNum ?? 0;

    public bool CheckBookCanLearn(uint itemID) =>
        Tables.GetHorseSkillConfig(Tables.GetSkillIDByBook(itemID)) is { } skill
        && ActorHelper.CheckCurrencyEnough((CurrencyType)skill.ConsumeMoneyType, skill.ConsumeMoneyNum, false)
        && m_data.CanActiveSkillByGroup(skill.ActiveGroupID);

    public bool CanLearn() =>
        m_data.GetSkillDic().Count < GetCurCanLearnSkillNum()
        && Game.Me?.EquipData.GetAllHorseSkillItemInfos(false).Exists(book => CheckBookCanLearn(book.ItemID)) == true;

    public override bool CheckPageRedPoint(ClimberPage page) =>
        page switch
        {
            ClimberPage.Skills => Game.IsOpen(FUNC_TYPE_HORSESKILL) && (CanLearn() || m_data.HasSkillCanUpLevel()),
            ClimberPage.Looks when Game.IsOpen(FUNC_TYPE_HORSE_FASHION) && Game.Me?.FashionData.BYuanFenShowRed == true => true,
            _ => base.CheckPageRedPoint(page),
        };
}
