namespace GameLogic;

/// <summary>Another player: what he wears, how far he has come, what he owns; and what one can do about him.</summary>
public sealed partial class PlayerDetailUI() : SceneWindow(Mood.Bamboo)
{
    static readonly EquipPosDefine[] s_left = [EquipPosDefine.EquipWeapon, EquipPosDefine.EquipCloth, EquipPosDefine.EquipTrousers], s_right = [EquipPosDefine.EquipRing, EquipPosDefine.EquipNecklace, EquipPosDefine.EquipShoe];

    OtherPlayerData? m_role;

    protected override void RegisterEvent() => RefreshOn(IFriendUI_Event.UpdateFriendData);
    protected override void OnCreate() => GameEvent.Get<IChatUI>().OnShowPlayerDetail();
    protected override void OnDestroy() => GameEvent.Get<IChatUI>().OnClosePlayerDetail();

    public void Init(OtherPlayerData role)
    {
        m_role = role;
        m_actor.UpdateMainPlayerModel(role);
        m_actor.ChangeScale(128);
        m_actor.ChangeLocalPos(new(0, 0, 300));
        m_actor.ChangeRotaY(-180);
        RefreshLater();
    }

    public override void Refresh()
    {
        if (m_role is not { } role) return;
        SetTitle(role.roleName);
        m_title.InitTitle(role.Base.TitleID, true);
        m_textPower.Set(TextConfigMgr.Instance.GetThousandFormatStr(role.Base.FightVal));
        m_left.Fill(s_left, Draw);
        m_right.Fill(s_right, Draw);
        m_facts.Fill(Facts(role), (tile, fact) => tile.Set(fact.Icon, UiCaptions.Translate(fact.Name), fact.Value));
        m_textSign.Set(role.Base.Sign == "" ? Ui.GetText(ID_LABLE_PLAYERDETAIL_SIGN_EMPTY) : role.Base.Sign);
        var looks = role.FashionData.GetShowFashionInfoList().OrderByDescending(look => look.FashionCfgData?.FashionQuality ?? 0).ToList();
        m_shelves.Fill(looks.Count > 0 ? 1 : 0, (shelf, _) =>
        {
            shelf.m_textName.Set(UiCaptions.Translate("时装|Fashion"));
            shelf.m_textCount.Set(looks.Count);
            shelf.m_items.Fill(looks, (cell, look) =>
            {
                cell.m_item.RefreshDataByFashionInfo(look);
                cell.m_item.Click(() => Ui.ShowItem(ItemConfigMgr.Instance.GetFashionItemID(look.FashionID)));
            });
        });
        bool friend = FriendMgr.Instance.IsFriend(role.roleid), blocked = FriendMgr.Instance.IsInBlackList(role.roleid);
        List<Way> ways = [];
        if (!friend && !blocked) ways.Add(new("friends", UiCaptions.Translate("加好友|Befriend"), () => FriendNetMsgMgr.Instance.FriendAddReq(role.roleid, role.worldID)));
        ways.Add(new("shield", UiCaptions.Translate(blocked ? "解除|Unblock" : "拉黑|Block"), () =>
        {
            if (blocked) FriendNetMsgMgr.Instance.FriendDelBlackReq(role.roleid, role.worldID);
            else FriendNetMsgMgr.Instance.SetFriendBlackReq(role.roleid, role.worldID);
        }));
        if (Ui.IsOpen(FuncType.FUNC_TYPE_TERRITORY)) ways.Add(new("home", UiCaptions.Translate("领地|Land"), () => TerritoryNetMgr.Instance.VisitTerrReq(role.roleid, () =>
        {
            Close();
            GameEvent.Get<ITerritoryUI>().ShowTerrMainUI();
        })));
        m_acts.Fill(ways, (act, way) => act.Set(way));
        m_btnChat.Show(!blocked);
    }

    void Draw(WornCell cell, EquipPosDefine pos)
    {
        var piece = m_role!.EquipData.GetEquippedEquipDataByPos(pos);
        cell.m_item.RefreshData(GoodsInfo.IsEquip(piece) ? piece : null);
        cell.m_item.SetTextNumString(piece is { Level: > 1 } ? $"+{piece.Level}" : "");
        cell.m_item.Click(() => EquipItem.CommonClickFunc(piece, 0, true, true, false, true, false, false));
    }

    static (string Icon, string Name, string Value)[] Facts(OtherPlayerData role)
    {
        int chapter = role.GetCurUnlockChapterID(LevelDifficultType.DifficultNormal, ChapterType.CHAPTER_TYPE_NORMAL);
        string story = LevelCfgMgr.Instance.GetChapterCfg(chapter, LevelDifficultType.DifficultNormal) is { } row ? $"{Ui.ChapterName(row)} {role.GetMaxPassStage(LevelDifficultType.DifficultNormal, chapter)}/{row.StageCount}" : "";
        string league = role.Base.LeagueName is { Length: > 0 } name ? name : Ui.GetText(ID_LABEL_COMM_NONE);
        return [("exp", "等级|Level", $"{role.Base.Level}"), ("guild", "联盟|League", league), ("sect", "门派|Sect", MenPaiCfgMgr.Instance.GetMenPaiBaseCfg(role.Sect)?.Name ?? Ui.GetText(ID_LABEL_COMM_NONE)), ("map", "进度|Story", story)];
    }

    void OnClickChatBtn()
    {
        if (m_role is not { } role) return;
        Close();
        GameEvent.Get<IChatUI>().CreatePrivateChatChannal(role.ForChat());
    }
}
