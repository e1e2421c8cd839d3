namespace GameLogic;

/// <summary>The map of a stage: ground, gates, the place for meetings, and the number over the gate.</summary>
public sealed class LevelMapCreater
{
    const string Background = "MapBackground";

    /// <summary>The gate on the way, and those beside it.</summary>
    public static readonly string[] Sides = ["", "_L", "_R"];
    static readonly Color s_dusk = new(0.42f, 0.46f, 0.58f, 1);

    /// <summary>What kind of thing lies in each cell, from 0; 0: nothing.</summary>
    public int[,]? ObsInfo { get; private set; }
    public Node? GoMapBase { get; private set; }

    /// <summary>From the middle to where the picture of the ground ends; 0: unknown.</summary>
    public float GroundHalfLength { get; private set; }

    /// <summary>Null where nobody may pass or all may.</summary>
    public float? DefendedLine { get; private set; }
    public Node? GoGateOpen => Part("Gate/gateopen");
    public Node? NpcColliderGo => Part("Collider/Npc");

    Node? Part(string path) => GoMapBase == null ? null : GoMapBase.Find(path);

    public IEnumerable<(string Side, Node Go)> GateOpenColliders
    {
        get
        {
            foreach (string side in Sides)
                if (Part("Collider/GateOpen" + side) is { } go)
                    yield return (side, go);
        }
    }

    public bool BuildMapGridInfo(MapConfig map)
    {
        if (BattleCore.BattleLevelConfigMgr.Instance.LoadLevelData(map.LevelCfgPath) is not { } level)
        {
            DLogger.EditorFatal("读取地图{0}分布数据{1}失败", map.MapID, map.LevelCfgPath);
            return false;
        }
        ObsInfo = new int[map.Width, map.Height];
        foreach (var item in level.m_Obstacles)
        {
            if (MonsterCfgMgr.Instance.GetMapItemCfg(item.m_Id) is not { } row)
                continue;
            int x = FP.Floor(item.m_Position.x).AsInt() - 1,
                y = FP.Floor(item.m_Position.y).AsInt() - 1;
            if (x >= 0 && x < map.Width && y >= 0 && y < map.Height)
                ObsInfo[x, y] = row.Type;
        }
        return true;
    }

    /// <summary>Columns and rows count from 1.</summary>
    public bool IsWater(int x, int y) =>
        ObsInfo is { } cells
        && x >= 1
        && y >= 1
        && x <= cells.GetLength(0)
        && y <= cells.GetLength(1)
        && cells[x - 1, y - 1] == (int)BattleCore.MapItemType.MapItemWater;

    /// <summary>The tile whose banks fit the water around it.</summary>
    public string GetWaterRes(int x, int y)
    {
        string key = string.Create(9, (this, x, y), static (text, at) =>
        {
            for (int i = 0; i < text.Length; i++)
                text[i] = at.Item1.IsWater(at.x - 1 + i % 3, at.y + 1 - i / 3) ? '1' : '0';
        });
        return MonsterCfgMgr.Instance.GetWaterConfig(key)?.Res ?? "1";
    }

    static string PathOf(MapConfig map, int mapResIdx) =>
        map.BackgroundPath.ElementAtOrDefault(mapResIdx) is { Length: > 0 } own ? own : map.BackgroundPath.FirstOrDefault() ?? "";

    /// <summary>No picture is larger than that of the ground: a worker unpacks it while the loading screen waits.</summary>
    public static void Prepare(MapConfig map, int mapResIdx) =>
        DResources.LoadResourceAsset<Node>(PathOf(map, mapResIdx))?.Find("Ground")?.Get<SpriteView>()?.Sprite?.Prepare();

    public bool CreateMapObj(
        MapConfig map,
        int mapResIdx,
        Node parent,
        bool bShowBossIcon,
        bool bShowLevelNum,
        bool bShowTongGuan,
        string lvStr
    )
    {
        string path = PathOf(map, mapResIdx);
        GoMapBase = DResources.AllocGameObject(path, parent);
        if (GoMapBase == null)
        {
            DLogger.EditorFatal("载入地图：{0}失败", path);
            return false;
        }
        foreach (string side in Sides)
            SetBossIcon(side, bShowBossIcon && side == "" ? "demon" : "");
        Part("Icon/LevelIcon")?.Show(bShowLevelNum);
        var (badge, text) = (Part("Icon/LevelIcon/zd_tongguan"), Part("Icon/LevelIcon/Text"));
        badge?.Show(bShowTongGuan);
        text?.Show(!bShowTongGuan || badge == null);
        if (text?.Get<TextView>() is { } label)
            label.Content = bShowTongGuan && badge == null ? Ui.GetText(ID_LABEL_COMM_COMPLETE_LEVEL) : lvStr;
        NpcColliderGo?.Show(false);
        LayGround();
        SortByPlace();
        return true;
    }

    /// <summary>Beyond both sides the land goes on in the dark, for screens that see so far.</summary>
    void LayGround()
    {
        GroundHalfLength = 0;
        if (Part("Ground") is not { } ground || ground.Get<SpriteView>() is not { Sprite: { } picture } view)
            return;
        var size = picture.Size * 0.01f;
        GroundHalfLength = ground.ToWorld(new(0, size.Y / 2, 0)).Z;
        if (Part("Beside") != null)
            return;
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            var beside = new Node("Beside", GoMapBase)
            {
                LocalRotation = ground.LocalRotation,
                LocalScale = ground.LocalScale * new Vector3(-1, 1, 1),
            };
            beside.LocalPosition = new(side * size.X * ground.LocalScale.X, 0, 0);
            var more = beside.Add<SpriteView>();
            more.Sprite = picture;
            more.Color = s_dusk;
            more.SortingLayer = view.SortingLayer;
            more.Order = view.Order;
        }
    }

    /// <summary>Things of the map and fighters cover each other by where they stand.</summary>
    void SortByPlace()
    {
        foreach (var view in GoMapBase!.AllBelow<Renderer>())
            if (view is SpriteView or TextView && view.SortingLayer != Background)
                view.Order += LevelHelper.GetOder(
                    LevelHelper.GetSceneItemBaseOrderByZ(Stand(view.Node).Position.Z, DMoveUtil.ActorPosScale)
                );
    }

    /// <summary>The node on the ground, not the picture that rises from it.</summary>
    static Node Stand(Node picture) => picture.Parent ?? picture;

    /// <param name="withSides">They lead elsewhere than the middle one.</param>
    public void SetGateState(bool bOpen, bool withSides)
    {
        GoGateOpen?.Show(bOpen);
        Part("Gate/gateclose")?.Show(!bOpen);
        foreach (string side in Sides)
        {
            Part("Collider/GateOpen" + side)?.Show(bOpen && (side == "" || withSides));
            Part("Collider/GateClose" + side)?.Show(!bOpen);
        }
    }

    /// <param name="iconName">Empty: none.</param>
    public void SetBossIcon(string side, string iconName)
    {
        if (Part("Icon/BossIcon" + side.TrimStart('_')) is not { } sign)
            return;
        sign.Show(iconName != "");
        if (iconName != "")
            UISpriteHelper.Instance.SetSprite(sign.Find("bossicon")?.Get<SpriteView>(), iconName);
    }

    /// <param name="z">Where it is not the lower edge.</param>
    public void DrawLine(float? z = null)
    {
        if (Part("EndPos") is not { } line)
            return;
        line.Show(true);
        line.Position = line.Position with { Z = z ?? line.Position.Z };
        DefendedLine = line.Position.Z;
    }

    public void SetGateMeshTextActive(bool isActive) => Part("Icon/LevelIcon")?.Show(isActive);

    public void SafeDestroy()
    {
        ZylUtil.SafeDestroy(GoMapBase);
        (GoMapBase, DefendedLine) = (null, null);
    }
}
