namespace GameLogic;

/// <summary>Another player: what he wears, how far he has come, what he owns; and what one can do about him.</summary>
public sealed partial class PlayerDetailUI() : SceneWindow(Mood.Bamboo)
{
    static readonly EquipPosDefine[] s_left = [EquipPosDefine.EquipWeapon, EquipPosDefine.EquipCloth, EquipPosDefine.EquipTrousers],
        s_right = [EquipPosDefine.EquipRing, EquipPosDefine.EquipNecklace, EquipPosDefine.EquipShoe];

    OtherPlayerData? m_role;

    protected override void RegisterEvent() => RefreshOn(IFriendUI_Event.UpdateFriendData, ITeamLogic_Event.OnTeamInfoChange);

    protected override void OnCreate() => GameEvent.Get<IChatUI>().OnShowPlayerDetail();

    protected override void OnDestroy() => GameEvent.Get<IChatUI>().OnClosePlayerDetail();

    public void Init(OtherPlayerData role)
    {
        m_role = role;
        m_actor.UpdateMainPlayerModel(role);
        m_actor.ChangeScale(122);
        m_actor.ChangeLocalPos(new(0, 0, 300));
        m_actor.ChangeRotaY(-180);
        RefreshLater();
    }

    public override void Refresh()
    {
        if (m_role is not { } role)
            return;
        SetTitle(role.roleName);
        m_title.InitTitle(role.Base.TitleID, true);
        m_textPower.Set(TextConfigMgr.Instance.GetThousandFormatStr(role.Base.FightVal));
        m_left.Fill(s_left, Draw);
        m_right.Fill(s_right, Draw);
        m_facts.Fill(Facts(role), (tile, fact) => tile.Set(fact.Icon, UiCaptions.Translate(fact.Name), fact.Value));
        m_textSign.Set(role.Base.Sign == "" ? Ui.GetText(ID_LABLE_PLAYERDETAIL_SIGN_EMPTY) : role.Base.Sign);
        m_shelves.Fill(Shelves(role).Where(own => own.Cells.Length > 0), (shelf, own) =>
        {
            shelf.m_textName.Set(UiCaptions.Translate(own.Name));
            shelf.m_textCount.Set(own.Count);
            shelf.m_btnAll.Show(own.Together != null);
            shelf.m_btnAll.Click(() => own.Together?.Invoke());
            shelf.m_items.Fill(own.Cells, (cell, draw) =>
            {
                cell.m_imgFights.Show(false);
                draw(cell);
            });
        });
        m_attrs.FillAttrs([.. role.Attributes]);
        bool friend = FriendMgr.Instance.IsFriend(role.roleid),
            blocked = FriendMgr.Instance.IsInBlackList(role.roleid);
        List<Way> ways = [];
        if (!friend && !blocked)
            ways.Add(new("friends", UiCaptions.Translate("加好友|Befriend"), () =>
                {
                    if (Ui.IsOpen(FuncType.FUNC_TYPE_FIREND, tip: true))
                        FriendNetMsgMgr.Instance.FriendAddReq(role.roleid, role.worldID);
                }));
        if (TeamSys.Instance.IsTeammate(role.roleid))
            ways.Add(new("squad", UiCaptions.Translate("请离队伍|Send off"), () =>
                {
                    if (!Ui.Refuse(!TeamSys.Instance.IsSelfCaptain(), ID_TIPS_TEAM_ONLY_TEAMER_CAN_KICK))
                        TeamNetMsgMgr.Instance.KickBattleTeamPlayerReq(role.roleid, Close);
                }));
        else
            ways.Add(new("shield", UiCaptions.Translate(blocked ? "解除|Unblock" : "拉黑|Block"), () =>
                {
                    if (blocked)
                        FriendNetMsgMgr.Instance.FriendDelBlackReq(role.roleid, role.worldID);
                    else if (Ui.IsOpen(FuncType.FUNC_TYPE_FIREND, tip: true))
                        FriendNetMsgMgr.Instance.SetFriendBlackReq(role.roleid, role.worldID);
                }));
        if (Ui.IsOpen(FuncType.FUNC_TYPE_TERRITORY))
            ways.Add(new("home", UiCaptions.Translate("领地|Land"), () => TerritoryNetMgr.Instance.VisitTerrReq(role.roleid, () =>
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
        if (piece != null)
            piece.Owner = m_role;
        cell.m_goFree.Show(!GoodsInfo.IsEquip(piece));
        cell.m_imgFree.Set(EquipPageEquipItem.GetDefaultIcon(pos));
        cell.m_item.RefreshData(GoodsInfo.IsEquip(piece) ? piece : null);
        cell.m_item.SetTextNumString(piece is { Level: > 1 } ? $"+{piece.Level}" : "");
        cell.m_item.Click(() => EquipItem.CommonClickFunc(piece, 0, true, true, false, true, false, false));
    }

    /// <summary>What he has of each kind, the best first; each cell draws itself. Together: tells what all of them give.</summary>
    static (string Name, string Count, Action<WornCell>[] Cells, Action? Together)[] Shelves(OtherPlayerData role)
    {
        var looks = role.FashionData.GetShowFashionInfoList().OrderByDescending(look => look.FashionCfgData?.FashionQuality ?? 0).ToArray();
        var pets = role.PetData.GetAllPetInfos(true, true);
        role.PetData.SortPetInfos(pets);
        return
        [
            (
                "圣装|Sacred gear",
                $"{role.SacredFight}",
                [
                    .. role.SacredGear.Select(piece =>
                        (Action<WornCell>)(
                            cell =>
                                Draw(cell, piece.IconName, piece.Quality, $"Lv{piece.Level}", () =>
                                    Ui.Open<SacredEquipPropertyTipsUI>(w => w.Init(piece, role.SacredGear))
                                )
                        )
                    ),
                ],
                () => Ui.Open<EquipPropertyDetailUI>(w => w.Fill(role.SacredFight, SacredEquipData.Together(role.SacredGear)))
            ),
            (
                "时装|Outfits",
                $"{looks.Length}",
                [
                    .. looks.Select(look =>
                        (Action<WornCell>)(
                            cell =>
                            {
                                cell.m_item.RefreshDataByFashionInfo(look);
                                cell.m_item.Click(() => Ui.Open<FashionItemTipsUI>(w => w.Init(Preview.Of(look)))); // most looks are no things
                            }
                        )
                    ),
                ],
                null
            ),
            (
                "宠物|Pets",
                $"{role.PetData.GetFightingPetPower()}",
                [
                    .. pets.Select(pet =>
                        (Action<WornCell>)(
                            cell =>
                            {
                                Draw(cell, pet.Picture, (ColorQuality)pet.PetQuality, $"Lv{pet.PetLevel}", () =>
                                    Ui.Open<EquipPropertyDetailUI>(w => w.Fill(pet.PetFight, pet.AttrsAt(pet.PetLevel, null)))
                                );
                                cell.m_imgFights.Show(role.PetData.IsFighting(pet.PetGID));
                            }
                        )
                    ),
                ],
                null
            ),
            Arts(WuXueConfigType.GongFa),
            Arts(WuXueConfigType.ZhaoShi),
        ];

        (string, string, Action<WornCell>[], Action?) Arts(WuXueConfigType type)
        {
            var arts = role.WuXueData.GetWuXueInfosByWuXueType(type, includeNotActive: false) ?? [];
            role.WuXueData.SortZhaoShiUseList(arts);
            return (
                role.WuXueData.GetWuXueTapName(type),
                $"{arts.Count}",
                [
                    .. arts.Select(art =>
                        (Action<WornCell>)(
                            cell =>
                            {
                                Draw(
                                    cell,
                                    art.WuXueBaseConfigData.WuXueIcon,
                                    (ColorQuality)Math.Max(1, art.WuXueBaseConfigData.Quality),
                                    $"Lv{art.WuXueLevel}",
                                    () => Ui.Open<WuXueDetailUI>(w => w.Init(role.WuXueData, art.WuXueID))
                                );
                                cell.m_imgFights.Show(art.WuXueInstallPos != WuXueInstallPos.WUXUE_INSTALL_POS_NONE);
                            }
                        )
                    ),
                ],
                null
            );
        }
    }

    static void Draw(WornCell cell, string icon, ColorQuality quality, string level, Action look)
    {
        cell.m_item.Picture(icon, quality, level);
        cell.m_item.Click(look);
    }

    static (string Icon, string Name, string Value)[] Facts(OtherPlayerData role)
    {
        int chapter = role.GetCurUnlockChapterID(LevelDifficultType.DifficultNormal, ChapterType.CHAPTER_TYPE_NORMAL);
        string story = LevelCfgMgr.Instance.GetChapterCfg(chapter, LevelDifficultType.DifficultNormal) is { } row
            ? $"{Ui.ChapterName(row)} {role.GetMaxPassStage(LevelDifficultType.DifficultNormal, chapter)}/{row.StageCount}"
            : "";
        string league = role.Base.LeagueName is { Length: > 0 } name ? name : Ui.GetText(ID_LABEL_COMM_NONE);
        List<(string, string, string)> facts =
        [
            ("exp", "等级|Level", $"{role.Base.Level}"),
            ("guild", "联盟|League", league),
            ("sect", "门派|Sect", MenPaiCfgMgr.Instance.GetMenPaiBaseCfg(role.Sect)?.Name ?? Ui.GetText(ID_LABEL_COMM_NONE)),
            ("map", "进度|Story", story),
            ("role", "编号|No.", $"{role.Base.RoleNO}"),
        ];
        if (
            role.Base.Level >= FuncOpenCfgMgr.Instance.GetFuncOpenCfg((uint)FuncType.FUNC_TYPE_HUNT)?.OpenLevel
            && RankKind.HuntRank(role.HuntLevel) is { Length: > 0 } hunt
        )
            facts.Add(("func_203", "狩境|Hunt", hunt));
        if (role.EquipData.GetMinStarLvInfo().GetEquipStarLvSuitConfig is { } stars)
            facts.Add(("star", "淬炼套装|Star set", $"{stars.Level}"));
        if (
            ItemConfigMgr.Instance.GetEquipQualitySuitCfg(
                role.EquipData.GetEquippedMinPinJie(),
                (uint)role.EquipData.GetEquippedMinQuality()
            ) is
            { } suit
        )
            facts.Add(("armour", "品质套装|Quality set", $"{suit.Level}"));
        return [.. facts];
    }

    void OnClickChatBtn()
    {
        if (m_role is not { } role)
            return;
        Close();
        GameEvent.Get<IChatUI>().CreatePrivateChatChannal(role.ForChat());
    }
}
