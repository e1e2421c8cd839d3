using static ResDef.MenPaiNpcFuncType;

namespace GameLogic;

/// <summary>How much somebody likes the player.</summary>
static class Favour
{
    static MenPaiNpcHaoGanConfig? Row(uint person) =>
        MenPaiCfgMgr.Instance.GetHaoGanCfg(MenPaiDataMgr.Instance.GetNpcData(person).HaoGanDuLv + 1);

    /// <summary>Each level has a colour of its own.</summary>
    public static void Draw(uint person, Image icon, Text name)
    {
        if (Row(person) is not { } row)
            return;
        icon.Set(row.Icon);
        name.Set(row.HaoGanName);
        (name.Color, name.Bottom) = (UICommonCfg.ParseColor(row.TopColor), UICommonCfg.ParseColor(row.BottomColor));
    }

    public static string Name(uint person) => Row(person)?.HaoGanName ?? "";

    /// <summary>"12/40"; nothing for who could not like him more.</summary>
    public static string Progress(uint person) =>
        MenPaiSys.Instance.NextFavour(person) is not 0 and var next ? $"{MenPaiDataMgr.Instance.GetNpcData(person).HaoGanDu}/{next}" : "";

    public static Who Figure(uint person) => new(MenPaiCfgMgr.Instance.GetNpcModelConfig(person)?.Model ?? 0);
}

public sealed partial class SectLike : UIWindowWidget
{
    uint m_person;
    (uint Level, uint Points) m_shown;

    public void Draw(uint person)
    {
        var (data, next) = (MenPaiDataMgr.Instance.GetNpcData(person), MenPaiSys.Instance.NextFavour(person));
        m_imgBar.Fill = next == 0 ? 1 : Ui.Ratio(data.HaoGanDu, next);
        m_textProgress.Set(Favour.Progress(person));
        var now = (data.HaoGanDuLv, data.HaoGanDu);
        if (m_person == person && now.CompareTo(m_shown) > 0)
        {
            m_tfGlow.MoveTo((m_imgBar.Fill - 0.5f) * m_imgBar.Node.Rect.W, 0); // where the bar ends now
            SetEffect(m_tfGlow, 0u);
            SetEffect(m_tfGlow, CommonEffectID.EffectEquipUpStarWishVal);
        }
        (m_person, m_shown) = (person, now);
    }
}

/// <summary>A visit: what he says, how much he likes the player, and what one can do there.</summary>
public sealed partial class MenPaiNpcTalkUI() : StallWindow(Mood.Bamboo)
{
    MenPaiNpcConfig m_npcCfg = new();

    protected override void RegisterEvent() =>
        RefreshOn(IMenPaiLogic_Event.OnMenPaiDataChange, IActorLogicEvent_Event.OnMainPlayerEquipChange);

    public void InitUI(uint person)
    {
        if (MenPaiCfgMgr.Instance.GetNpcCfg(person) is not { } row)
            return;
        m_npcCfg = row;
        Meet(Favour.Figure(person));
        Say(row.welcomeText);
        SetTitle(row.Name);
        RefreshLater();
    }

    public override void Refresh()
    {
        uint person = m_npcCfg.NpcID;
        m_textOffice.Set($"{MenPaiCfgMgr.Instance.GetMenPaiBaseCfg(m_npcCfg.MenPaiID)?.Name} · {m_npcCfg.Title}");
        m_textDesc.Set(m_npcCfg.Desc);
        Favour.Draw(person, m_imgLike, m_textHaoGanState);
        m_like.Draw(person);
        bool isFriend = MenPaiDataMgr.Instance.GetNpcData(person).IsXiaLv == 1,
            isOwn = m_npcCfg.MenPaiID == MenPaiDataMgr.Instance.GetCurMenPaiId(),
            mayJoin = !isFriend && Game.IsOpen(FuncType.FUNC_TYPE_HONGYAN) && MenPaiDataMgr.GoesWith(m_npcCfg, Game.Me?.BodyType ?? 0);
        m_ways.Fill(
            m_npcCfg
                .FuncBtn.Select(func => (MenPaiNpcFuncType)func)
                .Where(func =>
                    func != 0
                    && (func != MENPAI_NPC_FUNC_TYPE_XIALV || mayJoin)
                    && (isOwn || func is MENPAI_NPC_FUNC_TYPE_TALK or MENPAI_NPC_FUNC_TYPE_GIFT or MENPAI_NPC_FUNC_TYPE_XIALV)
                ),
            (cell, func) =>
            {
                var row = MenPaiCfgMgr.Instance.GetNpcFuncCfg((uint)func);
                cell.Set(
                    new(row?.Icon ?? "", row?.Name ?? "", () => Do(func), MenPaiSys.Instance.IsRed(person, func))
                    {
                        News = func == MENPAI_NPC_FUNC_TYPE_EXCHANGE ? News.GoodsOf(ExchangeShopType.EXCHANGE_SHOP_MENPAI) : null,
                    }
                );
            }
        );
        if (
            MenPaiDataMgr.Instance.News is [.., var last]
            && MenPaiCfgMgr.Instance.GetNpcTalkCfg(last.Param1) is { } said
            && said.MenPaiNpcID == person
        )
            Say(said.Text);
    }

    void Do(MenPaiNpcFuncType func)
    {
        var data = MenPaiDataMgr.Instance;
        if (func == MENPAI_NPC_FUNC_TYPE_TALK && !data.IsCanReqTalk(m_npcCfg.NpcID))
        {
            Say(MenPaiSys.Instance.GetEventString(m_npcCfg.NpcID, func)); // nobody falls silent, only the presents are over
            return;
        }
        if (func == MENPAI_NPC_FUNC_TYPE_QINGAN && Ui.Refuse(!data.IsCanQingAn(), ID_LABEL_MENPAI_CAN_NOT_QINGAN))
            return;
        MenPaiSys.Instance.RunNpcFunc(m_npcCfg.NpcID, func);
    }
}

/// <summary>What one could give him.</summary>
public sealed partial class MenPaiNpcGiftUI() : StallWindow(Mood.Lanterns)
{
    uint m_npcId,
        m_selectItemId;

    static List<MenPaiNpcGiftConfig> Gifts => MenPaiCfgMgr.Instance.GetAllNpcGiftCfgs();

    protected override void RegisterEvent()
    {
        RefreshOn(IMenPaiLogic_Event.OnMenPaiDataChange, IActorLogicEvent_Event.OnMainPlayerEquipChange);
        On(IMenPaiLogic_Event.OnSendNpcGiftSucc, (item, person, reply) => Say(MenPaiSys.Instance.Thanks(person, item, reply.BootyList)));
    }

    public void InitUI(uint person)
    {
        m_npcId = person;
        Meet(Favour.Figure(person));
        SetTitle(MenPaiCfgMgr.Instance.GetNpcCfg(person)?.Name ?? Caption);
        Say(UiCaptions.Translate("给我的？\n不用客气。……真的给我？|For me?\nThat was not needed. ... For me?"));
        m_selectItemId = (Gifts.FindLast(row => Game.Have(row.ItemID) > 0) ?? Gifts[0]).ItemID;
        RefreshLater();
    }

    public override void Refresh()
    {
        Favour.Draw(m_npcId, m_imgLike, m_textHaoGanState);
        m_like.Draw(m_npcId);
        m_gifts.Fill(Gifts, (cell, row) =>
        {
            cell.InitItem(
                BootyHelper.GetBaseShowData(row.ItemID, (int)Game.Have(row.ItemID), BootyItemType.BOOTY_ITEM_TYPE_GOODS),
                false,
                true
            );
            cell.Selected = row.ItemID == m_selectItemId;
            cell.Click(() =>
            {
                m_selectItemId = row.ItemID;
                RefreshLater();
            });
        });
        m_textGiftDesc.Set(ID_LABEL_MENPAI_GIFT_DESC, MenPaiCfgMgr.Instance.GetNpcGiftConfig(m_selectItemId)?.HaoGanDu ?? 0);
    }

    void OnClickSendBtn()
    {
        if (Ui.Refuse(!MenPaiSys.Instance.CheckSendGiftCnt(m_npcId), ID_TIPS_MENPAI_GIFT_CNT_LIMIT))
            return;
        Ui.Spend(m_selectItemId, 1, 0, 0, () => MenPaiNetMsgMgr.Instance.MenPaiSendNpcGiftReq(m_selectItemId, m_npcId));
    }
}

/// <summary>The master offers to teach, for a price.</summary>
public sealed partial class MenPaiNpcTeachUI() : StallWindow(Mood.Bamboo)
{
    protected override void OnCreate()
    {
        uint sect = MenPaiDataMgr.Instance.GetCurMenPaiId();
        if (MenPaiCfgMgr.Instance.GetNpcLeaderCfg(sect) is not { } leader || MenPaiDataMgr.Instance.Office is not { } office)
            return;
        Meet(Favour.Figure(leader.NpcID));
        Say(MenPaiCfgMgr.Instance.GetMenPaiBaseCfg(sect)?.TeachText ?? "");
        m_cost.Set(0, 0, (CurrencyType)office.TeachXiuLianMoneyType, office.TeachXiuLianMoneyCnt);
    }

    void OnClickTeachBtn() =>
        m_cost.Spend(() =>
        {
            MenPaiNetMsgMgr.Instance.MenPaiStartXiuLianReq(XiuLianType.Taught);
            Close();
        });
}

/// <summary>Somebody waits in the court with a question that has two answers.</summary>
public sealed partial class MenPaiEncouterUI() : StallWindow(Mood.Maples)
{
    protected override void RegisterEvent() => RefreshOn(IMenPaiUI_Event.OnMenPaiEncouterChanged);

    public override void Refresh()
    {
        var all = MenPaiDataMgr.Instance.Encounters;
        if (all.FirstOrDefault() is not { } waiting || MenPaiCfgMgr.Instance.GetMenPaiQiYuConfig(waiting.QiYuID) is not { } row)
        {
            Close();
            return;
        }
        var who = MenPaiCfgMgr.Instance.GetNpcCfg(row.NpcID);
        Meet(Favour.Figure(row.NpcID));
        SetTitle((who?.Name ?? Caption) + (all.Count > 1 ? $" 1/{all.Count}" : ""));
        Say(who?.welcomeText ?? "");
        m_textTalk.Set(row.Dialogue);
        m_options.Fill(row.Options, (cell, option, i) =>
        {
            var money = (CurrencyType)option.NeedMoneyType;
            cell.m_textDesc.Set(option.Desc);
            cell.m_awards.FillAwards(waiting.BootyList.ElementAtOrDefault(i));
            bool wantsThing = option.NeedItemID != 0;
            cell.m_imgCost.Show(wantsThing || money != 0);
            cell.m_textCost.Show(wantsThing || money != 0);
            if (wantsThing)
                cell.m_imgCost.Set(ItemConfigMgr.Instance.GetGoodsConfig((int)option.NeedItemID)?.IconName_Man ?? "");
            else if (money != 0)
                cell.m_imgCost.Set(UICommonCfg.GetCurrencyIconName(money));
            cell.m_textCost.Set(wantsThing ? option.NeedItemCnt : option.NeedMoneyCnt);
            cell.m_btnChoose.Click(() =>
                Ui.Spend(option.NeedItemID, option.NeedItemCnt, money, option.NeedMoneyCnt, () =>
                    MenPaiNetMsgMgr.Instance.RequestEncouterAward(row.QiYuID, (uint)i + 1)
                )
            );
        });
    }
}
