namespace GameLogic;

/// <summary>The ground of a small game, what stands on it, and its walls.</summary>
public sealed class MiniBattleLevelMgr
{
    const float WallHigh = 6,
        Thick = 1;

    /// <summary>Rows behind the player and beyond the goal.</summary>
    const float Near = -9.2f,
        Far = 10;

    readonly LevelMapCreater m_ground = new();
    readonly List<Node> m_obstacleGoList = [];
    readonly List<BoxShape> m_obstacleBoxColList = [];
    Vector2 m_startPos;

    static Node Root => BattleSys.Instance.TransSceneRoot;

    public bool InitMap(uint mapID)
    {
        if (LevelCfgMgr.Instance.GetMapCfg(mapID) is not { } map)
        {
            DLogger.EditorFatal("找不到关卡地图配置表:{0}", mapID);
            return false;
        }
        m_startPos = new(-(int)(map.Width / 2), -(int)(map.Height / 2));
        LevelHelper.MapHeight = (int)map.Height;
        if (!m_ground.CreateMapObj(map, 0, Root, bShowBossIcon: false, bShowLevelNum: false, bShowTongGuan: false, ""))
            return false;
        m_ground.GoMapBase!.Find("Collider")?.Show(false);
        if (BattleCore.BattleLevelConfigMgr.Instance.LoadLevelData(map.LevelCfgPath) is not { } data)
        {
            DLogger.EditorFatal("读取地图{0}分布数据{1}失败", mapID, map.LevelCfgPath);
            return false;
        }
        foreach (var obstacle in data.m_Obstacles)
            if (MonsterCfgMgr.Instance.GetMapItemCfg(obstacle.m_Id) is { } item)
                Stand(item, ConvGridPosToMapPos(new(obstacle.m_Position.x.AsFloat(), obstacle.m_Position.y.AsFloat())));
        float side = map.Width / 2f + Thick / 2;
        foreach (float x in (ReadOnlySpan<float>)[-side, side])
            AddWall(new(x, 0, 0), new(Thick, 0, map.Height * 2));
        foreach (float row in (ReadOnlySpan<float>)[Near, Far])
            AddWall(new(0, 0, row), new(map.Width + 2 * Thick, 0, Thick));
        return true;
    }

    /// <summary>Columns and rows count from 1, at the lower left.</summary>
    public Vector3 ConvGridPosToMapPos(Vector2 cell) => new(cell.X + m_startPos.X - 1, 0, cell.Y + m_startPos.Y - 1);

    void Stand(MapItemCfg item, Vector3 at)
    {
        if (DResources.AllocGameObject(item.ResPath[0], Root) is not { } go)
            return;
        go.LocalPosition = at;
        LevelItemVisual.Sort(go, isWater: false);
        m_obstacleGoList.Add(go);
        AddWall(at + new Vector3((item.Width - 1) / 2f, 0, (item.Height - 1) / 2f), new(item.Width, 0, item.Height));
    }

    /// <summary>Something from which the ball comes back, in columns and rows.</summary>
    public void AddWall(Vector3 middle, Vector3 size)
    {
        var wall = new Node("Wall", Root) { LocalPosition = middle, Layer = GameLayer.ColliderSceneBoxLayer };
        var box = wall.Add<BoxShape>();
        box.Size = size with { Y = WallHigh };
        m_obstacleGoList.Add(wall);
        m_obstacleBoxColList.Add(box);
    }

    /// <summary>While the ball follows its way nothing else turns it.</summary>
    public void SetAllObstacleObjIsTrigger(bool isTrigger)
    {
        foreach (var box in m_obstacleBoxColList)
            box.Trigger = isTrigger;
    }

    public void SafeDestroy()
    {
        foreach (var go in m_obstacleGoList)
            ZylUtil.SafeDestroy(go);
        m_obstacleGoList.Clear();
        m_obstacleBoxColList.Clear();
        if (m_ground.GoMapBase?.Find("Collider") is { } colliders)
            colliders.Active = true; // the ground goes back to its pool
        m_ground.SafeDestroy();
    }
}
