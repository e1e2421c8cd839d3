namespace GameLogic;

/// <summary>The map of a stage: ground, gates, the place for meetings, and the number over the gate.</summary>
public sealed class LevelMapCreater
{
    const string Background = "MapBackground";

    static readonly string[] s_sides = ["", "_L", "_R"];

    public Node? GoMapBase { get; private set; }
    public Node? GoGateOpen => Part("Gate/gateopen");
    public Node? NpcColliderGo => Part("Collider/Npc");

    Node? Part(string path) => GoMapBase == null ? null : GoMapBase.Find(path);

    public IEnumerable<(string Side, Node Go)> GateOpenColliders
    {
        get
        {
            foreach (string side in s_sides)
                if (Part("Collider/GateOpen" + side) is { } go) yield return (side, go);
        }
    }

    public bool CreateMapObj(MapConfig map, int mapResIdx, Node parent, bool bShowBossIcon, bool bShowLevelNum, bool bShowTongGuan, string lvStr)
    {
        string path = map.BackgroundPath.ElementAtOrDefault(mapResIdx) is { Length: > 0 } own ? own : map.BackgroundPath.FirstOrDefault() ?? "";
        GoMapBase = DResources.AllocGameObject(path, parent);
        if (GoMapBase == null)
        {
            DLogger.EditorFatal("载入地图：{0}失败", path);
            return false;
        }
        foreach (string icon in (ReadOnlySpan<string>)["BossIcon", "BossIconL", "BossIconR"]) Part("Icon/" + icon)?.Show(bShowBossIcon);
        if (bShowBossIcon) UISpriteHelper.Instance.SetSprite(Part("Icon/BossIcon/bossicon")?.Get<SpriteView>(), "boss");
        Part("Icon/LevelIcon")?.Show(bShowLevelNum);
        var (badge, text) = (Part("Icon/LevelIcon/zd_tongguan"), Part("Icon/LevelIcon/Text"));
        badge?.Show(bShowTongGuan);
        text?.Show(!bShowTongGuan || badge == null);
        if (text?.Get<TextView>() is { } label) label.Content = bShowTongGuan && badge == null ? Ui.GetText(ID_LABEL_COMM_COMPLETE_LEVEL) : lvStr;
        NpcColliderGo?.Show(false);
        SortByPlace();
        return true;
    }

    /// <summary>Things of the map and fighters cover each other by where they stand.</summary>
    void SortByPlace()
    {
        foreach (var view in GoMapBase!.AllBelow<Renderer>())
            if (view is SpriteView or TextView && view.SortingLayer != Background)
                view.Order += LevelHelper.GetOder(LevelHelper.GetSceneItemBaseOrderByZ(Stand(view.Node).Position.Z, DMoveUtil.ActorPosScale));
    }

    /// <summary>The node on the ground, not the picture that rises from it.</summary>
    static Node Stand(Node picture) => picture.Parent ?? picture;

    public void SetGateState(bool bOpen)
    {
        GoGateOpen?.Show(bOpen);
        Part("Gate/gateclose")?.Show(!bOpen);
        foreach (string side in s_sides)
        {
            Part("Collider/GateOpen" + side)?.Show(bOpen);
            Part("Collider/GateClose" + side)?.Show(!bOpen);
        }
    }

    public void SetEndPosState(bool bShow) => Part("EndPos")?.Show(bShow);
    public void SetGateMeshTextActive(bool isActive) => Part("Icon/LevelIcon")?.Show(isActive);

    public void SafeDestroy()
    {
        ZylUtil.SafeDestroy(GoMapBase);
        GoMapBase = null;
    }
}
