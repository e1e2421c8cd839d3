namespace GameLogic;

/// <summary>The skill editor's one battle. It begins anew for each caster, and whenever content has changed.</summary>
public static class SkillEditorBattle
{
    const string Ground = "Map/Demo/ridge-ground",
        Sky = "UI/Places/stage-dawn";
    const float GroundScale = 0.0139f,
        Clear = 9,
        Edge = 26,
        FirstZoom = -8.5f;
    const uint Target = 101;
    const int FirstSkill = 1001,
        Seed = 7;

    static readonly SkillEditorRunParam s_param = new() { targetResID = Target, needTarget = true };
    static readonly Vector2 s_pieces = new(12, 44),
        s_firstLook = new(18, -115);
    static readonly Vector2[] s_corners = [new(0, 1), new(1, 1), new(1, 0), new(0, 0)];
    static readonly Color s_shade = UICommonCfg.ParseColor("5C8CB0");

    public static SkillEditorPreview Preview { get; } = new();

    /// <param name="skill">A file of content/skills; null: the hero's own blow.</param>
    /// <param name="caster">A monster, or 0 for the hero; null: whoever has this skill.</param>
    public static void Open(int? skill, uint? caster)
    {
        HangSky();
        LayGround();
        Choose(skill ?? FirstSkill, caster);
        var camera = SkillEditorCameraMgr.Instance.CurrCamera.FollowCtrl;
        camera.ProcessDrag(s_firstLook);
        camera.ProcessZoom(FirstZoom);
        Ui.Open<SkillEditorTouchCtrlUI>();
    }

    public static void Choose(int skill, uint? caster = null)
    {
        (s_param.skillDispId, s_param.casterResID) = (skill, caster ?? CasterOf(skill));
        Restart();
    }

    static uint CasterOf(int skill) =>
        MonsterCfgMgr
            .Instance.All.FirstOrDefault(monster =>
                monster.Skills.Any(id => id != 0 && SkillConfigMgr.Instance.GetSkillDispIdBySkillId(id) == skill)
            )
            ?.MonsterID
        ?? 0;

    /// <summary>With tables and skills as they are now.</summary>
    /// <param name="skill">null: the same as before.</param>
    public static void Renew(int? skill)
    {
        if (skill is { } other && other != s_param.skillDispId)
            Choose(other);
        else
            Restart();
    }

    static void Restart()
    {
        uint weapon = (uint)ParamConfigMgr.Instance.GetIntParam(FuncIdDef.DefaultWeaponID);
        uint blow = MainAttack(weapon);
        s_param.m_nextSkillId = SkillConfigMgr.Instance.GetSkillDispIdBySkillId(blow) == s_param.skillDispId ? 0 : (int)blow;
        var hero = new BattleRunData(0, BattleSys.OwnFighter(Game.Me!)).GetPlayerParam();
        (hero.weaponID, hero.bodyType) = (weapon, Math.Max(1, hero.bodyType));
        var start = new StartLevelParam { LevelType = LevelLogicType.SkillEditorType, SkillEditorParam = s_param };
        start.AddPlayerCreateParam(hero);
        bool runs = BattleCoreSys.Instance.InitBattle(start, new(new() { RandomSeed = Seed }));
        Preview.Set(runs ? BattleCoreSys.GetCurrCtrlEntity() : null, s_param);
        if (!SkillConfigMgr.Instance.All.Any(row => row.SkillDispID == s_param.skillDispId))
            ContentFaultsUI.Show($"[SkillBaseConfg]: no row has SkillDispID {s_param.skillDispId}");
    }

    /// <summary>What the caster does when he does nothing special; many skills answer to it.</summary>
    static uint MainAttack(uint weapon)
    {
        if (s_param.casterResID != 0)
            return MonsterCfgMgr.Instance.GetMonsterCfg(s_param.casterResID)?.Skills.FirstOrDefault() ?? 0;
        var items = BattleCore.ItemConfigMgr.Instance;
        return items.GetWeaponConfig((WeaponType)(items.GetEquipCfg(weapon)?.WeaponType ?? 0))?.AttackSkillID ?? 0;
    }

    /// <summary>It stands still behind the world, whichever way the camera looks.</summary>
    static void HangSky()
    {
        int layer = Layers.Of("UI");
        var root = new Node("Sky") { Keep = true, Layer = layer };
        var camera = root.Add<Camera>();
        (camera.Order, camera.Clear, camera.Layers) = (-10, new(0, 0, 0), 0);
        var canvas = new Node("Canvas", root) { Layer = layer }.Add<Canvas>();
        (canvas.Camera, canvas.Design) = (camera, UISys.Design);
        var sky = new Node("Picture", canvas.Node)
        {
            Layer = layer,
            AnchorLow = default,
            AnchorHigh = Vector2.One,
            ExtraSize = default,
        };
        sky.Add<Image>().Sprite = DResources.LoadResourceAsset<Sprite>(Sky);
    }

    /// <summary>
    /// A map's ground without its trees, which are painted for one
    /// direction. Mirrored it goes on, until it fades into the sky.
    /// </summary>
    static void LayGround()
    {
        var land = new Node("Land", BattleSys.Instance.TransSceneRoot);
        new Node("Sun", land) { LocalEuler = new(55, 45, 0) }
            .Add<Light>()
            .Ambient = s_shade;
        var floor = new Node("Floor", land) { Layer = GameLayer.WalkerLayer, LocalPosition = new(0, -0.5f, 0) };
        floor.Add<BoxShape>().Size = new(DPhysics.MAX_SCENE_SIZE, 1, DPhysics.MAX_SCENE_SIZE);
        if (DResources.LoadResourceAsset<Sprite>(Ground) is not { } picture)
            return;
        var ground = new Node("Ground", land).Add<MeshView>();
        var material = new Material();
        material.Set(NameId.Of("_MainTex"), picture.Texture);
        (ground.Shared, ground.SortingLayer, ground.Mesh) = ([material], "MapBackground", GroundMesh(picture.Size * GroundScale));
    }

    /// <summary>Small pieces: the drawing of a large one would bend its picture.</summary>
    static Mesh GroundMesh(Vector2 size)
    {
        var mesh = new Mesh();
        var step = size / s_pieces;
        for (float x = -MathF.Ceiling(Edge / step.X); x * step.X < Edge; x++)
        for (float z = -MathF.Ceiling(Edge / step.Y); z * step.Y < Edge; z++)
            foreach (var corner in s_corners)
            {
                var at = new Vector2(x + corner.X, z + corner.Y) * step;
                float far = Math.Clamp((at.Length() - Clear) / (Edge - Clear), 0, 1);
                mesh.Corners.Add(
                    new()
                    {
                        Position = new(at.X, 0, at.Y),
                        Color = new(1, 1, 1, 1 - far * far),
                        Uv = new(Mirror(at.X / size.X + 0.5f), Mirror(0.5f - at.Y / size.Y)),
                    }
                );
            }
        return mesh;
    }

    static float Mirror(float at) => 1 - Math.Abs(1 - (at % 2 + 2) % 2);
}
