namespace GameLogic;

/// <summary>Another player: what he wears, how far he has come, what he owns; and what one can do about him.</summary>
public sealed partial class PlayerDetailUI() : SceneWindow(Mood.Bamboo)
{
    static readonly EquipPosDefine[] s_left = [EquipPosDefine.EquipWeapon, EquipPosDefine.EquipCloth, EquipPosDefine.EquipTrousers],
        s_right = [EquipPosDefine.EquipRing, EquipPosDefine.EquipNecklace, EquipPosDefine.EquipShoe];

    static readonly SacredTypeDefine[] s_sacred =
    [
        SacredTypeDefine.SacredHelmet,
        SacredTypeDefine.SacredEarrings,
        SacredTypeDefine.SacredGloves,
        SacredTypeDefine.SacredBelt,
    ];
    static readonly Color s_plain = new(1, 1, 1);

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
        SetTitle(Ui.SafeName(role.roleName));
        m_title.InitTitle(role.Base.TitleID, true);
        m_textPower.Set(TextConfigMgr.Instance.GetThousandFormatStr(role.Base.FightVal));
        m_left.Fill(s_left, Draw);
        m_right.Fill(s_right, Draw);
        m_head.SetValue(role.HeadInfo, role.BodyType, role.Base.Level);
        m_head.SetIconBtnCanClick(false);
        m_imgSex.Set(UICommonCfg.GetSexIcon(role.BodyType));
        m_textName.Set(Ui.SafeName(role.roleName));
        m_textName.Gild(role.Base.IsBuyXaiKeLing == 1 || role.Base.IsBuyWarToken == 1, s_plain);
        m_facts.Fill(Facts(role), (tile, fact) =>
        {
            tile.Set(fact.Icon, UiCaptions.Translate(fact.Name), fact.Value);
            tile.Click(fact.Look);
        });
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
                cell.m_goFree.Show(false);
                cell.m_item.Show(true);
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
                    if (Game.IsOpen(FuncType.FUNC_TYPE_FIREND, tip: true))
                        FriendNetMsgMgr.Instance.FriendAddReq(role.roleid, role.worldID);
                }));
        if (TeamSys.Instance.IsTeammate(role.roleid))
            ways.Add(new("squad", UiCaptions.Translate("请出队伍|Send off"), () =>
                {
                    if (!Ui.Refuse(!TeamSys.Instance.IsSelfCaptain(), ID_TIPS_TEAM_ONLY_TEAMER_CAN_KICK))
                        TeamNetMsgMgr.Instance.KickBattleTeamPlayerReq(role.roleid, Close);
                }));
        else
            ways.Add(new("shield", UiCaptions.Translate(blocked ? "解除|Unblock" : "拉黑|Block"), () =>
                {
                    if (blocked)
                        FriendNetMsgMgr.Instance.FriendDelBlackReq(role.roleid, role.worldID);
                    else if (Game.IsOpen(FuncType.FUNC_TYPE_FIREND, tip: true))
                        Block(role, friend);
                }));
        if (Game.IsOpen(FuncType.FUNC_TYPE_TERRITORY))
            ways.Add(new("home", UiCaptions.Translate("领地|Land"), () => TerritoryNetMgr.Instance.VisitTerrReq(role.roleid, () =>
                    {
                        Close();
                        GameEvent.Get<ITerritoryUI>().ShowTerrMainUI();
                    })));
        m_acts.Fill(ways, (act, way) => act.Set(way));
        m_btnChat.Show(!blocked);
    }

    static void Block(OtherPlayerData role, bool friend)
    {
        void Send() => FriendNetMsgMgr.Instance.SetFriendBlackReq(role.roleid, role.worldID);
        if (friend)
            Ui.Confirm(
                string.Format(
                    UiCaptions.Translate("拉黑{0}？你们将不再是好友|Block {0}? You will no longer be friends"),
                    Ui.SafeName(role.roleName)
                ),
                Send
            );
        else
            Send();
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
        cell.m_item.Click(() => EquipItem.CommonClickFunc(piece, isOtherPlayer: true));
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
                Power(role.SacredFight),
                [
                    .. (role.SacredGear.Length == 0 ? [] : s_sacred).Select(kind =>
                        (Action<WornCell>)(
                            cell =>
                            {
                                if (Array.Find(role.SacredGear, piece => piece.Type == kind) is { } piece)
                                    Draw(cell, piece.IconName, piece.Quality, $"Lv.{piece.Level}", () =>
                                        Ui.Open<SacredEquipPropertyTipsUI>(w => w.Init(piece, role.SacredGear))
                                    );
                                else
                                    Leave(cell, UICommonCfg.GetSacredEquipDefIcon(kind));
                            }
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
                                // most looks are no things
                                cell.m_item.Click(() => Ui.Open<FashionItemTipsUI>(w => w.Init(Preview.Of(look))));
                            }
                        )
                    ),
                ],
                null
            ),
            (
                "宠物|Pets",
                Power(role.PetData.GetFightingPetPower()),
                [
                    .. pets.Select(pet =>
                        (Action<WornCell>)(
                            cell =>
                            {
                                Draw(cell, pet.Picture, (ColorQuality)pet.PetQuality, $"Lv.{pet.PetLevel}", () =>
                                    Ui.Open<PlayerPetUI>(w => w.Init(pet))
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
                                    $"Lv.{art.WuXueLevel}",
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

    static string Power(uint fight) => fight == 0 ? "" : $"{UiCaptions.Translate("战力|Power")} {Ui.Number(fight)}";

    static void Draw(WornCell cell, string icon, ColorQuality quality, string level, Action look)
    {
        cell.m_item.Picture(icon, quality, level);
        cell.m_item.Click(look);
    }

    static void Leave(WornCell cell, string kind)
    {
        cell.m_item.Show(false);
        cell.m_goFree.Show(true);
        cell.m_imgFree.Set(kind);
    }

    static (string Icon, string Name, string Value, Action? Look)[] Facts(OtherPlayerData role)
    {
        int chapter = role.GetCurUnlockChapterID(LevelDifficultType.DifficultNormal, ChapterType.CHAPTER_TYPE_NORMAL);
        string story = LevelCfgMgr.Instance.GetChapterCfg(chapter, LevelDifficultType.DifficultNormal) is { } row
            ? $"{Ui.ChapterName(row)} {role.GetMaxPassStage(LevelDifficultType.DifficultNormal, chapter)}/{row.StageCount}"
            : "";
        string league = role.Base.LeagueName is { Length: > 0 } name ? Ui.SafeName(name) : Ui.GetText(ID_LABEL_COMM_NONE);
        List<(string, string, string, Action?)> facts = [("exp", "等级|Level", $"{role.Base.Level}", null)];
        if (Game.IsOpen(FuncType.FUNC_TYPE_LEAGUE))
            facts.Add(("guild", "联盟|League", league, null));
        facts.Add(("sect", "门派|Sect", MenPaiCfgMgr.Instance.GetMenPaiBaseCfg(role.Sect)?.Name ?? Ui.GetText(ID_LABEL_COMM_NONE), null));
        facts.Add(("map", "进度|Story", story, null));
        facts.Add(("role", "编号|No.", $"{role.Base.RoleNO}", null));
        if (
            role.Base.Level >= FuncOpenCfgMgr.Instance.GetFuncOpenCfg((uint)FuncType.FUNC_TYPE_HUNT)?.OpenLevel
            && RankKind.HuntRank(role.HuntLevel) is { Length: > 0 } hunt
        )
            facts.Add(
                ("func_203", "境界|Hunt", hunt, () =>
                    Ui.Open<EquipPropertyDetailUI>(w => w.Fill(HuntConfigMgr.Instance.GetHuntLevelConfig(role.HuntLevel)?.Attr ?? []))
                )
            );
        if (role.EquipData.GetMinStarLvInfo().GetEquipStarLvSuitConfig is { } stars)
            facts.Add(("star", "觉醒套装|Awakened set", $"{stars.Level}", null));
        if (
            ItemConfigMgr.Instance.GetEquipQualitySuitCfg(
                role.EquipData.GetEquippedMinPinJie(),
                (uint)role.EquipData.GetEquippedMinQuality()
            ) is
            { } suit
        )
            facts.Add(("armour", "品质套装|Quality set", $"{suit.Level}", null));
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

/// <summary>Somebody else's pet: what it is, what it can do, and what it gives.</summary>
public sealed partial class PlayerPetUI() : StallWindow(Mood.Jade)
{
    public void Init(PetInfo pet)
    {
        var quality = (ColorQuality)pet.PetQuality;
        Meet(new(pet.Model));
        SetTitle(pet.Name);
        Say(UiCaptions.Translate("（它先闻了闻你，\n再看了看你的口袋。）|(It smells at you first.\nThen it looks at your pockets.)"));
        m_textKind.Set(
            $"{UICommonCfg.GetEquipQualityName(quality)} · {Game.Me?.PetData.GetPetPrefixName((PrefixType)pet.PetPrefix)} · Lv.{pet.PetLevel}"
        );
        m_textKind.SetQuality(quality);
        m_textFight.Set(pet.PetFight);
        m_stats.FillAttrs(pet.AttrsAt(pet.PetLevel, null)); // how tame it is only its master is told
        (string Icon, string Name, uint Quality, string Desc)[] skills =
        [
            .. pet.Talents.Select(talent => (talent.TalentIcon, talent.TalentName, talent.Quality, talent.Desc)),
            .. Enumerable
                .Range(0, (int)pet.SlotCount)
                .Select(slot => pet.SkillIn((uint)slot))
                .OfType<PetSkillConfig>()
                .Select(trick => (trick.PetSkillIcon, $"{trick.PetSkillName} Lv.{trick.PetSkillLev}", trick.Quality, trick.Desc)),
        ];
        m_skills.Fill(skills, (row, skill) =>
        {
            row.m_imgIcon.Set(skill.Icon);
            row.m_textName.Set(skill.Name);
            row.m_textName.SetQuality((ColorQuality)skill.Quality);
            row.m_textDesc.Set(skill.Desc);
        });
    }
}
