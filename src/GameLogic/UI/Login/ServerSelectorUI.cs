namespace GameLogic;

/// <summary>Worlds to choose from: those the player knows or should see first, and all of them in ranges of numbers.</summary>
public sealed partial class ServerSelectorUI() : StallWindow(Mood.Moonrise)
{
    static readonly string[] s_tabs = ["推荐|For you", "全部|All"];

    Action? m_action;
    bool m_recommended;
    int m_area = -1;

    static WorldDirMgr Dir => DataCenterSys.Instance.DirMgr;
    static int Span => ParamConfigMgr.Instance.GetIntParam(FuncIdDef.SelectSvrGroupSpan);

    /// <param name="action">Runs after the choice.</param>
    public void Init(Action? action) => m_action = action ?? m_action;

    protected override void RegisterEvent() => RefreshOn(ILoginUI_Event.OnLoadDirSuccess);

    protected override void OnCreate()
    {
        m_textNormalTips.Set(ID_LABEL_SVR_STATE_NEW);
        m_textHotTips.Set(ID_LABEL_SVR_STATE_HOT);
        m_textStopTips.Set(ID_LABEL_SVR_STATE_MAINTENANCE);
        m_area = Dir.GetServerAreaList().FindIndex(area => area.IsWorldInArea(Dir.SelectWorldId));
        m_tabs.SetTabs([.. s_tabs.Select(UiCaptions.Translate)], index =>
        {
            m_recommended = index == 0;
            RefreshLater();
        });
        m_svrSelectTabItems.OnChoose(index =>
        {
            m_area = index;
            RefreshLater();
        });
    }

    public override void Refresh()
    {
        m_tabs.Chosen = m_recommended ? 0 : 1;
        m_goAllSvrNode.Show(!m_recommended);

        var areas = Dir.GetServerAreaList();
        m_svrSelectTabItems.Fill(areas.Count, (tab, i) =>
            tab.m_textName.Set(ID_LABEL_SELECT_SVR_GROUP, (areas[i].AreaIdx - 1) * Span + 1, areas[i].AreaIdx * Span)
        );
        m_svrSelectTabItems.Chosen = m_area;
        if (!m_recommended)
            FillWorlds(areas.ElementAtOrDefault(m_area)?.ListServer.OrderBy(world => world.world_id));
        else if (Dir.GetAllHaveRoleDataSvrInfo() is { Count: > 0 } known)
            FillWorlds(known);
        else
            FillWorlds(Dir.GetAllRecommendSvrInfo());
    }

    void FillWorlds(IEnumerable<WorldInfo>? listed)
    {
        List<WorldInfo> worlds = [.. listed ?? []];
        m_svrItems.Fill(worlds, (item, world) =>
        {
            item.m_textSvrName.Set(world.name ?? "");
            item.m_imgSvrState.Set(world.StateIconName);
            item.m_textHeroLv.SetOrHide(Dir.GetAccoundSvrLoginInfo(world.world_id) is { } role ? "Lv " + role.m_playerLevel : null);
            item.Selected = world.world_id == Dir.SelectWorldId;
            item.Click(() => Choose(world));
        });
        m_svrItems.ScrollTo(Math.Max(0, worlds.FindIndex(world => world.world_id == Dir.SelectWorldId)));
    }

    void Choose(WorldInfo world)
    {
        Dir.SelectWorldId = world.world_id;
        if (m_action != null && MiniGameLib.IsMiniGame())
        {
            var saved = ClientSaveData.Instance.GetSaveData<LoginSaveData>();
            saved.m_switchLoginSvrId = world.world_id;
            saved.Save();
            m_action();
        }
        Close();
    }
}
