using static net.CSRankIDCommonList;

namespace GameLogic;

/// <summary>What a kind of ranking compares, and how it is written.</summary>
sealed record RankKind(TextDefine Title, Func<RankKind.Who, string> Value)
{
    const string Level = "Lv.{0}";

    /// <param name="First">The numbers that he is ranked by.</param>
    internal readonly record struct Who(uint Level, ulong Fight, uint Hunt, ulong First, ulong Second);

    static TextConfigMgr Words => TextConfigMgr.Instance;

    static readonly Func<Who, string> s_first = who => Words.GetMillionFormatStr(who.First),
        s_plain = who => $"{who.First}",
        s_floor = who => Ui.GetText(ID_LABEL_XY_PROGRESS, who.First);
    static readonly RankKind s_tower = new(ID_LABEL_ELEMENT_TEAM_RANK_VALUE, s_floor);

    static readonly Dictionary<CSRankIDCommonList, RankKind> s_kinds = new()
    {
        [RANKID_PLAYER_LEVEL] = new(ID_LABEL_RANK_LV, who => string.Format(Level, who.Level)),
        [RANKID_PLAYER_FIGHT] = new(ID_LABEL_RANK_FIGHTVALUE, who => Words.GetMillionFormatStr(who.Fight)),
        [RANKID_PLAYER_HUNT] = new(ID_LABEL_HUNT_HUNT, who => HuntRank((int)who.Hunt)),
        [RANKID_PLAYER_GUANKA_EASY] = new(ID_LABEL_RANK_TITLE_PROGRESS, who => Chapter(who, LevelDifficultType.DifficultNormal)),
        [RANKID_PLAYER_GUANKA_HARD] = new(ID_LABEL_RANK_TITLE_PROGRESS, who => Chapter(who, LevelDifficultType.DifficultElite)),
        [RANKID_PLAYER_XY] = new(ID_LABEL_RANK_TAB_CHANGE_LEVEL, who => Ui.GetText(ID_LABEL_RANK_NUM_LEVEL, who.First)),
        [RANKID_CARD_SCORE] = new(ID_LABEL_QYL_YUANFENSCORE, s_first),
        [RANKID_WORLD_BOSS] = new(ID_LABEL_RANK_TITLE_TOTAL_ATK, who =>
            Words.GetMillionFormatStr(who.Second + who.First * (ulong)ParamConfigMgr.Instance.GetIntParam(FuncIdDef.RecordMaxDamage))
        ),
        [RANKID_PLAYER_HORSE] = new(ID_LABEL_RANK_TITLE_HORSE_FIGHT, s_first),
        [RANKID_PVP_SCORE] = new(ID_LABEL_PVP_DUANWEI_SCORE, s_first),
        [RANKID_PLAYER_MIJING] = new(ID_LABEL_RANK_TITLE_MIJING_TOTAL_SCORE, s_first),
        [RANKID_PLAYER_SPIRIT] = new(ID_LABEL_RANK_FIGHTVALUE, s_plain),
        [RANKID_PLAYER_GUARD_BLITZ] = new(ID_LABEL_RANK_SHOUWEISHANJI_RANK, s_plain),
        [RANKID_PLAYER_SUMMON] = new(ID_LABEL_RANK_FIGHTVALUE, s_plain),
        [RANKID_PLAYER_PENPENGTUTENG] = new(ID_LABEL_PPTT_RANK_VALUE, s_plain),
        [RANKID_PLAYER_SKY_TOWER] = s_tower,
        [RANKID_PLAYER_CHAOS_TOWER] = s_tower,
        [RANKID_PLAYER_LAND_TOWER] = s_tower,
        [RANKID_PLAYER_OCEAN_TOWER] = s_tower,
        [RANKID_MHZB_RANK] = new(ID_LABEL_MHZB_RANK_VALUE, who => Words.GetMillionFormatStr(who.Fight)),
        [RANKID_LEAGUE_BOSS_RANK] = new(ID_LABEL_LEAGUE_RANK_VALUE, s_first),
        [RANKID_LEAGUE_FIGHT_RANK] = new(ID_LABEL_LEAGUE_RANK_FIGHT_VALUE, s_first),
    };

    public static RankKind Of(CSRankIDCommonList kind) => s_kinds.GetValueOrDefault(kind, s_kinds[RANKID_PLAYER_LEVEL]);

    public static bool IsLeague(CSRankIDCommonList kind) => kind is RANKID_LEAGUE_BOSS_RANK or RANKID_LEAGUE_FIGHT_RANK;

    public static string HuntRank(int level)
    {
        if (HuntConfigMgr.Instance.GetHuntLevelConfig(level) is not { } row)
            return "";
        var major = HuntConfigMgr.Instance.GetHuntMinorConfig(row.Minor) is { } minor
            ? HuntConfigMgr.Instance.GetHuntMajorConfig((uint)minor.Major)
            : null;
        return $"{major?.Name} {row.Name}";
    }

    static string Chapter(Who who, LevelDifficultType difficulty) =>
        LevelCfgMgr.Instance.GetChapterCfg((int)who.First, difficulty) is { } chapter
            ? $"{chapter.Name}  {Ui.GetText(ID_LABEL_RANK_NUM_LEVEL, who.Second)}"
            : Ui.GetText(ID_LABEL_XY_NO_RANK);

    // ---- the rows

    /// <summary>The player himself, ranked or not.</summary>
    public Ranked Self(CSRankIDCommonList kind, CSSelfInfo? self)
    {
        if (Game.Me is not { } me)
            return new("", "", "", _ => { });
        ulong At(int i) => self?.SpecParamCnt > i ? self.SpecParam[i] : 0;
        return new(
            me.roleName,
            kind == RANKID_PVP_SCORE ? World(me.WorldID) : Sect(MenPaiDataMgr.Instance.GetCurMenPaiId()),
            Value(new(me.Level, me.FightVal, (uint)At(0), At(0), At(1))),
            head => head.SetSelfValue()
        )
        {
            Gilt = ActorHelper.IsGolden,
        };
    }

    public Ranked Player(CSRankIDCommonList kind, CSPlayerRankData player)
    {
        var role = player.BaseData;
        ulong At(int i) => player.SpecParamCnt > i ? (ulong)player.SpecParam[i] : 0;
        bool isRobot = kind == RANKID_MHZB_RANK && At(0) == 1;
        string line = kind == RANKID_PVP_SCORE ? World((uint)At(1)) : Sect(role.MenPaiID);
        return new(
            isRobot ? Ui.GetText(ID_LABEL_MHZB_GUARD_NAME) : Ui.SafeName(role.RoleName),
            line,
            Value(new(role.Level, role.FightVal, role.Hunt, At(0), At(1))),
            head => head.SetValue(role, false, isRobot)
        )
        {
            Stand = figure =>
                figure.UpdatePlayerModel(
                    (RoleBodyType)role.BodyType,
                    (uint)role.ClothID,
                    (uint)role.WeaponID,
                    equipSuitStarLv: role.EquipSuitStarLv,
                    wingID: role.WingID,
                    faBaoIDLeft: role.WearFaBaoList.ElementAtOrDefault(0),
                    faBaoIDRight: role.WearFaBaoList.ElementAtOrDefault(1)
                ),
            Gilt = role.IsBuyXaiKeLing == 1 || role.IsBuyWarToken == 1,
            Click = () => Ask(kind, role, isRobot),
        };
    }

    public static Ranked League(CSRankIDCommonList kind, LeagueRankData league)
    {
        var data = league.LeagueData;
        string icon = data.Icon == "" ? LeagueConfigMgr.Instance.GetDeafultIconName() : data.Icon;
        return new(
            Ui.SafeName(data.LeagueName),
            "",
            Of(kind).Value(new(0, 0, 0, league.SpecParamCnt > 0 ? league.SpecParam[0] : 0, 0)),
            head => head.m_imgIcon.Set(icon)
        )
        {
            Click = () =>
            {
                if (kind == RANKID_LEAGUE_FIGHT_RANK)
                    GameEvent.Get<ILeagueUI>().ShowCheckLeagueInfoUI(data.LeagueID, true);
            },
        };
    }

    static string World(uint id) => DataCenterSys.Instance.DirMgr.GetWorldInfo((int)id)?.name ?? "";

    static string Sect(uint id) =>
        Ui.GetText(ID_LABEL_RANK_MENPAI, MenPaiCfgMgr.Instance.GetMenPaiBaseCfg(id)?.Name ?? Ui.GetText(ID_LABEL_COMM_NONE));

    static void Ask(CSRankIDCommonList kind, CSRoleBaseShowData role, bool isRobot)
    {
        if (Ui.Refuse(kind == RANKID_PVP_SCORE, ID_LABEL_PVP_RANK_DETAIL_TIP) || Ui.Refuse(isRobot, ID_LABEL_MHZB_RANK_ROBOT_TIP))
            return;
        if (!Ui.Refuse(ActorHelper.IsSelfRoleId(role.RoleID), ID_LABLE_CHAT_CLICK_SELF_TIPS))
            GameEvent.Get<IChatUI>().ShowPlayerDetail(role.RoleID, role.RoleName, role.WorldID);
    }
}
