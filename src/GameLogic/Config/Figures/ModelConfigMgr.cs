using static GameLogic.ResBinUtil;

namespace GameLogic;

/// <summary>Which model, picture or effect goes with an id.</summary>
public sealed class ModelConfigMgr : Singleton<ModelConfigMgr>
{
    readonly ResDictionary<ulong, PlayerModelPairConfig> m_dictPlayerModelPair = new(row => Make64Key(row.BodyType, row.ClothId));
    readonly ResDictionary<uint, BossShowConfig> m_dictBossShow = new(row => row.ModelID);
    readonly ResDictionary<uint, SpineModelConfig> m_dictSpineModelCfg = new(row => row.ModelID);
    readonly ResDictionary<uint, ModelColorDisplayConfig> m_modelColorDisplayCfg = new(row => row.ColorID);

    public ResDictionary<uint, ModelConfig> dictModelConfig { get; } = new(row => row.ModelID);
    public ResDictionary<uint, WeaponClothModelConfig> dictWeaponModelConfig { get; } = new(row => row.ModelID);
    public ResDictionary<uint, ActorEffectConfig> dictActorEffectCfg { get; } = new(row => row.ID);
    public ResDictionary<uint, FaBaoEffectConfig> dictFaBaoEffectCfg { get; } = new(row => row.ID);
    public ResDictionary<uint, FashionKindEffectConfig> dictFashionKindEffectCfg { get; } = new(row => row.ID);

    public ModelConfig? GetModelConfig(uint modelID) => modelID == 0 ? null : dictModelConfig[modelID];

    public WeaponClothModelConfig? GetWeaponModelConfig(uint modelID) => dictWeaponModelConfig[modelID];

    public ActorEffectConfig? GetActorEffectCfg(uint id) => dictActorEffectCfg[id];

    public FaBaoEffectConfig? GetFabaoEffectCfg(uint id) => dictFaBaoEffectCfg[id];

    public FashionKindEffectConfig? GetFashionKindEffectCfg(uint id) => dictFashionKindEffectCfg[id];

    public BossShowConfig? GetBossShowConfig(uint modelID) => m_dictBossShow[modelID];

    public SpineModelConfig? GetSpineModelCfg(uint modelID) => m_dictSpineModelCfg[modelID];

    public ModelColorDisplayConfig? GetModelColorDisplayConfig(uint colorID) => m_modelColorDisplayCfg[colorID];

    public uint GetPlayerModelId(RoleBodyType bodyType, uint clothId) => PairOf(bodyType, clothId)?.ModelID ?? 0;

    public string GetPlayerPictureName(RoleBodyType bodyType, uint clothId, bool useDefault = false) =>
        PairOf(bodyType, clothId)?.PictureName ?? "";

    /// <summary>The big tables read their files again when next asked.</summary>
    public void Clear()
    {
        dictModelConfig.Clear();
        m_dictPlayerModelPair.Clear();
        dictWeaponModelConfig.Clear();
        dictFashionKindEffectCfg.Clear();
        m_dictSpineModelCfg.Clear();
    }

    PlayerModelPairConfig? PairOf(RoleBodyType bodyType, uint clothId) => m_dictPlayerModelPair[Make64Key((int)bodyType, clothId)];

    public static bool SetGoAnimator(GameActor? actor, Node go, string path, BAsyncOper? oper, bool aysnLoadAnim, Action? loadSuccess) =>
        DEngineUtil.SetAnimatorController(go, path, oper, aysnLoadAnim, loadSuccess);
}
