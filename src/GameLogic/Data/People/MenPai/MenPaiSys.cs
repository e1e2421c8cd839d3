using static net.MenPaiEventType;
using static ResDef.MenPaiNpcFuncType;

namespace GameLogic;

/// <summary>What waits for the player in his sect, and what its people say.</summary>
public sealed class MenPaiSys : Singleton<MenPaiSys>
{
    const int GiftKinds = 3;

    static MenPaiDataMgr Data => MenPaiDataMgr.Instance;
    static MenPaiCfgMgr Tables => MenPaiCfgMgr.Instance;
    static MenPaiNetMsgMgr Requests => MenPaiNetMsgMgr.Instance;
    static uint Sect => Data.GetCurMenPaiId();

    // ---- red dots
    public bool CheckMainRedPoint() =>
        Game.Me != null
        && Game.IsOpen(FuncType.FUNC_TYPE_MENPAI)
        && (
            Sect == 0
            || CheckXiuLianRedPoint()
            || CheckTaskRedPoint()
            || CheckFengluRedPoint()
            || CheckGongfaRedPoint()
            || Data.CheckMenPaiEncouterEntrence()
            || CheckDonateRedPoint()
            || Tables.GetMenPaiNpcCfgs(Sect).Exists(row => CheckTalkRedPoint(row.NpcID) || CheckCanSendGifts(row.NpcID))
            || CheckOfficeRedPoint()
        );

    public bool CheckXiuLianRedPoint()
    {
        if (Data.IsInXiuLian())
            return TimeUtil.GetServerSeconds() > Data.XiuLianEnd;
        return Sect != 0
            && Data.CheckXiuLianCnt()
            && Data.Office is { } office
            && ActorHelper.CheckCurrencyEnough((CurrencyType)office.SelfXiuLianMoneyType, office.SelfXiuLianMoneyCnt, false);
    }

    public bool CheckTaskRedPoint() => Sect != 0 && (Data.IsTaskComplete() || Data.GetDoingTaskId() == 0);

    public bool CheckFengluRedPoint() => Data.CanGetFenglu();

    public bool CheckGongfaRedPoint() =>
        Sect != 0
        && Tables
            .GetAllMenPaiWuXueCfgs(Sect)
            ?.Exists(row => Game.Me?.WuXueData is { } arts && arts.CheckCanActive(arts.GetWuXueInfoByWuXueID(row.WuXueID))) == true;

    public bool CheckDonateRedPoint() =>
        Sect != 0 && Data.GetDonateLeftCnt(1) >= 1 && Tables.GetDonateCfg(1) is { } row && Game.Me?.Gold >= row.MoneyCnt;

    public bool CheckOfficeRedPoint() => Data.isCanActiveOffice();

    public bool CheckTalkRedPoint(uint person) => Data.IsCanReqTalk(person);

    public bool CheckCanSendGifts(uint person) =>
        Tables.GetNpcCfg(person) is { } row
        && row.FuncBtn.Contains((uint)MENPAI_NPC_FUNC_TYPE_XIALV)
        && CheckHaveNpcGift()
        && CheckSendGiftCnt(person);

    public bool CheckHaveNpcGift() => Tables.GetAllNpcGiftCfgs().Take(GiftKinds).Any(row => ActorHelper.GetItemNum(row.ItemID) > 0);

    public bool CheckSendGiftCnt(uint person) => Tables.GetNpcCfg(person) is { } row && Data.GetSendGiftCnt(person) < row.DailySendGiftCnt;

    // ---- offices and favour
    public bool IsMaxOffLv(uint sect, uint office) => !Tables.GetOfficeCfgs(sect).Exists(row => row.OfficeLevel > office);

    public bool IsSelfMaxOffLv() => IsMaxOffLv(Sect, Data.GetCurMenPaiOfficeLv());

    /// <summary>What the next level of liking takes; 0: there is none.</summary>
    public uint NextFavour(uint person) => Tables.GetHaoGanCfg(Data.GetNpcData(person).HaoGanDuLv + 2)?.NeedHaoGanDu ?? 0;

    public bool IsNpcHaoGanMax(uint person) => NextFavour(person) == 0;

    /// <summary>Who likes him that much would come along.</summary>
    public string CompanionsFrom => Tables.GetHaoGanCfg(Tables.MenPaiParamCfg?.XiaLvMinHaoGanLevel ?? 0)?.HaoGanName ?? "";

    /// <summary>Something that somebody says.</summary>
    public string GetEventString(uint person, MenPaiNpcFuncType how)
    {
        var lines = Tables.GetNpcTalkCfgs(person, how) ?? [];
        long at = Random.Shared.NextInt64(Math.Max(1, lines.Sum(line => (long)line.Weight)));
        return lines.Find(line => (at -= line.Weight) < 0)?.Text ?? "";
    }

    // ---- what a button under somebody does
    public void RunNpcFunc(uint person, MenPaiNpcFuncType func)
    {
        var windows = GameEvent.Get<IMenPaiUI>();
        switch (func)
        {
            case MENPAI_NPC_FUNC_TYPE_TALK:
                Requests.MenPaiNpcTalkReq(person);
                break;
            case MENPAI_NPC_FUNC_TYPE_QINGAN:
                Requests.MenPaiNpcQingAnReq(person);
                break;
            case MENPAI_NPC_FUNC_TYPE_GONGFA when Tables.GetNpcCfg(person) is { } row:
                windows.ShowMenPaiGongFaUI(row.MenPaiID);
                break;
            case MENPAI_NPC_FUNC_TYPE_EXCHANGE:
                windows.ShowMenPaiExchangeUI(ExchangeShopType.EXCHANGE_SHOP_MENPAI);
                break;
            case MENPAI_NPC_FUNC_TYPE_UPOFFICE:
                windows.ShowMenPaiUpOfficeUI();
                break;
            case MENPAI_NPC_FUNC_TYPE_GIFT:
                windows.ShowNpcGiftUI(person);
                break;
            case MENPAI_NPC_FUNC_TYPE_XIALV when Data.GetXiaLvList().Count >= Data.MostXiaLv:
                Ui.Tip(ID_LABEL_SHUANGXIU_MAX_XIALV, Data.GetXiaLvList().Count, Data.MostXiaLv);
                break;
            case MENPAI_NPC_FUNC_TYPE_XIALV when Data.GetNpcData(person).HaoGanDuLv + 1 < Tables.MenPaiParamCfg?.XiaLvMinHaoGanLevel:
                UISys.Mgr.ShowTipMsg(Ui.GetText(ID_LABEL_XIALV_ITEM_NOTEOPEN, CompanionsFrom));
                break;
            case MENPAI_NPC_FUNC_TYPE_XIALV:
                Requests.XiaLvMakeReq(person);
                break;
            default:
                Ui.Tip(ID_TIPS_NOT_OPEN);
                break;
        }
    }

    public bool IsRed(uint person, MenPaiNpcFuncType func) =>
        func switch
        {
            MENPAI_NPC_FUNC_TYPE_TALK => CheckTalkRedPoint(person),
            MENPAI_NPC_FUNC_TYPE_QINGAN => Data.IsCanQingAn(),
            MENPAI_NPC_FUNC_TYPE_GONGFA => CheckGongfaRedPoint(),
            MENPAI_NPC_FUNC_TYPE_UPOFFICE => CheckOfficeRedPoint(),
            MENPAI_NPC_FUNC_TYPE_GIFT => CheckCanSendGifts(person),
            _ => false,
        };

    // ---- what has happened
    static string Line(string name, string text) => $"<color=#ffe08a>{name}</color>  {text}";

    public IEnumerable<string> GetEventString(CSMenPaiEventEntry news)
    {
        switch ((MenPaiEventType)news.MenPaiEventType)
        {
            case MENPAI_EVENT_JOIN_MENPAI:
                return Tables.GetMenPaiNpcCfgs(Sect).OrderBy(row => row.SortID).Select(row => Line(row.Name, row.welcomeText));
            case MENPAI_EVENT_OFFICE_UP:
                return
                [
                    Ui.GetText(ID_LABEL_MENPAI_EVENT_UP_OFFICE, Game.Me?.roleName ?? "", Tables.GetOfficeName(Sect, news.Param1) ?? ""),
                ];
            case MENPAI_EVENT_TASK_FINISH:
                return
                [
                    Ui.GetText(ID_LABEL_MENPAI_EVENT_TASK, Game.Me?.roleName ?? "", Tables.GetMenPaiTaskCfg(news.Param1)?.TaskName ?? ""),
                ];
            case MENPAI_EVENT_NPC_TALK
            or MENPAI_EVENT_NPC_QINGAN when Tables.GetNpcTalkCfg(news.Param1) is { } line && Tables.GetNpcCfg(line.MenPaiNpcID) is { } who:
                return [Line(who.Name, line.Text)];
            case MENPAI_EVENT_NPC_GIFT:
                return [Thanks(news.Param1, news.Param2, news.BootyList)];
            default:
                return [];
        }
    }

    /// <summary>What somebody says to a present, and gives back.</summary>
    public string Thanks(uint person, uint item, CSBootyAwardList back) =>
        (Tables.GetNpcGiftConfig(item)?.Text ?? "")
            .Replace("{0}", Tables.GetNpcCfg(person)?.Name ?? "")
            .Replace(
                "{1}",
                string.Join(
                    UiCaptions.Translate("、|, "),
                    back.AwardItem.Select(BootyHelper.GetBaseShowData)
                        .OfType<BootyBaseShowData>()
                        .Select(shown => $"{shown.ItemName} x{shown.Num}")
                )
            );

    /// <summary>Talks with those who could become companions, and presents to them.</summary>
    public bool IsAboutFriends(CSMenPaiEventEntry news) =>
        (MenPaiEventType)news.MenPaiEventType is MENPAI_EVENT_NPC_TALK or MENPAI_EVENT_NPC_GIFT;

    // ---- leaving
    public void ReqLeaveMenPai()
    {
        if (Tables.GetMenPaiBaseCfg(Sect) is not { } row)
            return;
        uint price = (uint)(PrivilegeDataMgr.Instance.GetPrivilegeDiscount(PrivilegeType.PRIVILEGE_LEAVE_MENPAI) * row.NeedGongXian);
        string text = price != 0 ? Ui.GetText(ID_LABEL_MENPAI_LEAVE, row.Name, price) : Ui.GetText(ID_LABEL_MENPAI_LEAVE_FREE, row.Name);
        Ui.Confirm(text, () =>
        {
            if (!Ui.Refuse(Data.GetCurMenPaiGongXian() < price, ID_TIPS_MENPAI_CANT_LEAVE))
                Requests.LeaveMenPaiReq();
        });
    }
}
