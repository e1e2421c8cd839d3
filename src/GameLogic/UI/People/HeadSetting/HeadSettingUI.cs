using static GameLogic.HeadUIType;

namespace GameLogic;

/// <summary>Where the player chooses what others see of him: face, frame, bubble and title.</summary>
public sealed partial class HeadSettingUI() : SceneWindow(Mood.Lake, GoldAndDiamonds)
{
    const int Hour = 3600,
        Day = 86400;

    static readonly (HeadUIType Kind, TextDefine Name, FuncType Func)[] s_kinds =
    [
        (Head_IconPage, ID_LABEL_HEAD_ICON, 0),
        (head_BorderPage, ID_LABEL_HEAD_FRAME, 0),
        (Chat_IconPage, ID_LABEL_HEAD_CHAT_FRAME, FuncType.FUNC_TYPE_HEAD_CHAT_BOX),
        (Head_TitlePage, ID_LABEL_HEAD_TITLE, FuncType.FUNC_TYPE_TITLE),
    ];

    static HeadDataMgr Heads => HeadDataMgr.Instance;
    static HeadNetMgr Requests => HeadNetMgr.Instance;

    HeadUIType m_kind;
    ulong m_chosen;

    protected override void RegisterEvent()
    {
        RefreshOn(
            IHeadSettingUI_Event.UpdateHeadInfo,
            IHeadSettingUI_Event.UpdateRoleTitleData,
            IActorLogicEvent_Event.OnMainPlayerEquipChange,
            ICommUI_Event.UpdateRedData
        );
        On(IHeadSettingUI_Event.SelectHeadItem, Choose);
    }

    protected override void OnCreate()
    {
        Requests.SendHeadInfoReq();
        m_kinds.SetTabs([.. s_kinds.Select(kind => Ui.GetText(kind.Name))], i => ShowKind(s_kinds[i].Kind), i => HasNews(s_kinds[i].Kind));
    }

    void ShowKind(HeadUIType kind)
    {
        var func = s_kinds[(int)kind].Func;
        if (func != 0 && !Game.IsOpen(func, tip: true))
        {
            m_kinds.Chosen = (int)m_kind;
            return;
        }
        m_kind = kind;
        m_chosen = 0;
        RefreshLater();
    }

    void Choose(PlayerHeadItemParam item)
    {
        m_chosen = item.m_id;
        RefreshLater();
    }

    static bool HasNews(HeadUIType kind) =>
        kind switch
        {
            Head_IconPage => Heads.HaveCanActiveIcon(),
            head_BorderPage => Heads.HaveCanActiveFrame(),
            Chat_IconPage => Heads.HaveCanActiveChatIcon(),
            _ => Heads.HaveCanActiveTitle(),
        };

    List<PlayerHeadItemParam> Items =>
        m_kind switch
        {
            Head_IconPage => Heads.GetPlayerIconList(),
            head_BorderPage => Heads.ListHeadFrame,
            Chat_IconPage => Heads.ListChatFrame,
            _ => Heads.GetRoleTitleDataLst(),
        };

    static bool IsWorn(PlayerHeadItemParam item) =>
        item.m_headImgSelectPageType == Head_TitlePage ? item.m_id == Heads.WearTitleID : Heads.IsCurUseHeadIcon(item);

    public override void Refresh()
    {
        var items = Items;
        var chosen = items.Find(item => item.m_id == m_chosen) ?? Heads.GetCurUseHeadParamByType(m_kind) ?? items.FirstOrDefault();
        m_items.Fill(items, (cell, item) =>
        {
            cell.Draw(item, IsWorn(item));
            cell.Selected = item == chosen;
            cell.Click(() => Choose(item));
        });
        for (int i = 0; i < s_kinds.Length; i++)
            m_kinds[i].SetRedNote(HasNews(s_kinds[i].Kind));
        if (chosen == null)
            return;
        Draw(chosen);
        if (IsNews(chosen))
            RedNodeDataMgr.Instance.ClearRedDataByType(RedNodeType.RedNodeTypeTitle, (int)chosen.m_id, true);
    }

    /// <summary>A title that was earned and not looked at yet.</summary>
    internal static bool IsNews(PlayerHeadItemParam item) =>
        item.m_headImgSelectPageType == Head_TitlePage
        && RedNodeDataMgr.Instance.GetRedDataByTypeAndParam((uint)RedNodeType.RedNodeTypeTitle, (uint)item.m_id);

    void Draw(PlayerHeadItemParam item)
    {
        var facts = HeadFacts.Of(item);
        bool worn = IsWorn(item),
            canTakeOff = worn && m_kind != Head_IconPage && item.m_id != Plain;
        m_look.Draw(item);
        m_textHeadName.Set(facts.Name);
        m_textDesc.Set(
            m_kind == Head_TitlePage ? $"{facts.Desc}\n{facts.Way}".Trim()
            : item.IsActive || facts.Way == "" ? facts.Desc
            : facts.Way
        );
        m_textTimeLimit.Set(Lasts(item, facts));
        m_bonus.FillAttrs(facts.Bonus);
        bool isDeed = facts.By is not (HeadActiveType.HEAD_ACTIVE_TYPE_MONEY or HeadActiveType.HEAD_ACTIVE_TYPE_ITEM);
        m_foot.Show(!worn && (item.IsActive || !isDeed || item.IsCanActive));
        m_btnTakeOff.Show(canTakeOff);
        m_textState.Set(worn && !canTakeOff ? Ui.GetText(ID_LABEL_HEAD_UESING) : "");
        if (item.IsActive)
        {
            m_foot.Set(0, 0, 0, 0, () => Wear(item));
            m_foot.SetVerb(UiCaptions.Translate("使用|Use"));
            return;
        }
        var (thing, count, money, sum) = facts switch
        {
            { By: HeadActiveType.HEAD_ACTIVE_TYPE_ITEM } => ((uint)facts.Price[0], facts.Price[1], (CurrencyType)0, 0),
            // a portrait that comes with a robe may be free
            {
                By: HeadActiveType.HEAD_ACTIVE_TYPE_MONEY or HeadActiveType.HEAD_ACTIVE_TYPE_FASHIONABLE_DRESS,
                Price: [var currency, var price, ..]
            } => (0u, 0, (CurrencyType)currency, price),
            _ => default,
        };
        m_foot.Set(
            thing,
            count,
            money,
            sum,
            () =>
            {
                if (sum == 0)
                    Unlock(item);
                else
                    Ui.ConfirmPurchase(facts.Name, money, sum, () => Unlock(item));
            },
            item.IsCanActive
        );
        m_foot.SetVerb(UiCaptions.Translate("解锁|Unlock"));
    }

    static string Lasts(PlayerHeadItemParam item, HeadFacts facts)
    {
        if (item.m_roleTitleEntry is { ExpireTime: > 0 and var end })
            return Ui.GetText(ID_LABEL_HEAD_CURRENT_TIME_LIMIT, Math.Max(0, (end - TimeUtil.GetServerSeconds()) / Day));
        return facts.Lasts < 1 ? Ui.GetText(ID_LABEL_HEAD_USE_FOREVER) : Ui.GetText(ID_LABEL_HEAD_USE_DAY, facts.Lasts / Hour);
    }

    static void Wear(PlayerHeadItemParam item)
    {
        switch (item.m_headImgSelectPageType)
        {
            case Head_IconPage when item.m_isCustom:
                Requests.SendSetHeadReq(0, 0, item.m_id);
                break;
            case Head_IconPage:
                Requests.SendSetHeadReq((uint)item.m_headConfig!.HeadID, item.m_headConfig.Sex, 0);
                break;
            case head_BorderPage:
                Requests.SendSetHeadFrameReq((uint)item.m_id);
                break;
            case Chat_IconPage:
                Requests.SetChatFrameReq((uint)item.m_id);
                break;
            default:
                Requests.RoleTitleWearReq((uint)item.m_id);
                break;
        }
    }

    void Unlock(PlayerHeadItemParam item)
    {
        switch (item.m_headImgSelectPageType)
        {
            case Head_IconPage:
                Requests.SendUnlockHeadReq((uint)item.m_headConfig!.HeadID, item.m_headConfig.Sex);
                break;
            case head_BorderPage:
                Requests.SendUnlockHeadFrameReq((uint)item.m_id);
                break;
            case Chat_IconPage:
                Requests.UnlockChatFrameReq((uint)item.m_id);
                break;
            default:
                Requests.RoleTitleActiveReq((uint)item.m_id);
                break;
        }
    }

    /// <summary>What stands where nothing was chosen; 0: nothing.</summary>
    ulong Plain =>
        m_kind switch
        {
            head_BorderPage => (ulong)HeadConfigMgr.Instance.GetHeadDefaultFrameId(),
            Chat_IconPage => (ulong)(HeadConfigMgr.Instance.GetChatSelfDefaultFrameCfg(true)?.ChatFrameID ?? 0),
            _ => 0,
        };

    void OnClickTakeOffBtn()
    {
        if (m_kind == Head_TitlePage)
            Requests.RoleTitleUnwearReq();
        else if (m_kind == head_BorderPage)
            Requests.SendSetHeadFrameReq((uint)Plain);
        else
            Requests.SetChatFrameReq((uint)Plain);
    }
}

/// <summary>What is told of any kind of look.</summary>
sealed record HeadFacts(string Name, string Desc, string Way, HeadActiveType By, int[] Price, int Lasts, ResAttrImpactData[]? Bonus)
{
    public static HeadFacts Of(PlayerHeadItemParam item)
    {
        if (item.m_headConfig is { } head)
            return new(
                head.Name,
                head.Desc,
                head.ActiveDesc,
                (HeadActiveType)head.ActiveType,
                head.ActiveCondition.ArrConditionParam,
                head.ValidTime,
                null
            );
        if (item.m_headFrameConfig is { } frame)
            return new(
                frame.Name,
                frame.Desc,
                frame.ActiveDesc,
                (HeadActiveType)frame.ActiveType,
                frame.ActiveCondition.ArrConditionParam,
                frame.ValidTime,
                frame.ImpactData
            );
        if (item.m_chatFrameConfig is { } bubble)
            return new(
                bubble.Name,
                bubble.Desc,
                bubble.ActiveDesc,
                (HeadActiveType)bubble.ActiveType,
                bubble.ActiveCondition.ArrConditionParam,
                bubble.ValidTime,
                bubble.ImpactData
            );
        if (item.m_roleTitleConfig is { } title)
            return new(
                title.TitleName,
                title.Desc,
                title.Activate.ConditionDesc,
                (HeadActiveType)title.Activate.ActivateType,
                [.. title.Activate.Param.Select(param => (int)param)],
                title.EffectiveTime,
                title.RoleAttrList
            );
        return new(Ui.GetText(ID_LABEL_HEAD_CUSTOM_DIY), "", "", 0, [], 0, null);
    }
}

public sealed partial class LookPreview
{
    protected override void OnCreate() => m_head.SetIconBtnCanClick(false);

    /// <summary>One thing is new; the rest is as he wears it now.</summary>
    public void Draw(PlayerHeadItemParam item)
    {
        var kind = item.m_headImgSelectPageType;
        m_head.Show(kind is Head_IconPage or head_BorderPage);
        m_title.Show(kind == Head_TitlePage);
        m_goBubble.Show(kind == Chat_IconPage);
        if (kind == Head_TitlePage)
            m_title.InitTitle((uint)item.m_id, false);
        else if (item.m_chatFrameConfig is { } bubble)
        {
            m_imgBubble.Set(bubble.Icon);
            m_textBubble.Set(
                $"<color=#{bubble.TextColor}>{UiCaptions.Translate("灯还亮着，慢慢说。|The lamp still burns. Take your time.")}</color>"
            );
        }
        else if (Game.Me is { } me)
        {
            m_head.SetValue(me, false);
            if (kind == Head_IconPage)
                m_head.SetHeadImg(item);
            m_head.SetFrame(item);
        }
    }
}

public sealed partial class HeadCell
{
    public void Draw(PlayerHeadItemParam item, bool worn)
    {
        bool isTitle = item.m_headImgSelectPageType == Head_TitlePage;
        m_head.Show(!isTitle);
        m_imgTitle.Show(isTitle);
        m_head.SetIconBtnCanClick(false);
        switch (item.m_headImgSelectPageType)
        {
            case Head_IconPage:
                m_head.SetHeadImg(item);
                if (HeadDataMgr.Instance.GetCurUseHeadParamByType(head_BorderPage) is { } frame)
                    m_head.SetFrame(frame); // the cell may have shown another kind before
                break;
            case head_BorderPage:
                m_head.SetIconActive(false);
                m_head.SetFrame(item);
                break;
            case Chat_IconPage:
                m_head.SetChatFrame(item);
                m_head.SetNameActive(false);
                break;
            default:
                m_imgTitle.Set(item.m_roleTitleConfig?.Icon ?? "");
                break;
        }
        m_textName.Set(HeadFacts.Of(item).Name);
        m_imgLock.Show(!item.IsActive);
        m_goInUse.Show(worn);
        m_dot.Show(item.IsCanActive || HeadSettingUI.IsNews(item));
    }
}

public sealed class HeadSettingUIController : UiController
{
    public override void RegUIMessage()
    {
        On(IHeadSettingUI_Event.ShowHeadSettingUI, () => Ui.Open<HeadSettingUI>());
        On(IActorLogicEvent_Event.OnMainPlayerChangeSex, HeadDataMgr.Instance.LoadHeadCfg);
    }
}
