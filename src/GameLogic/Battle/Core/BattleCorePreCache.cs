using BattleCacheHelper = BattleCore.BattleCacheHelper;

namespace GameLogic;

/// <summary>Everything that a battle may show or play, so that nothing has to be loaded in its middle.</summary>
public static class BattleCorePreCache
{
    public static IReadOnlyCollection<string> Collect(StartLevelParam start)
    {
        var meta = new BattleCore.BattleCacheMetaData();
        BattleCacheHelper.BeginCollect();
        BattleCacheHelper.CollectMonsterMeta(meta, start.m_mapID);
        foreach (var player in start.m_playerCreateParam) BattleCacheHelper.CollectPlayerWeaponMeta(meta, player.weaponID);
        BattleCacheHelper.EndCollect();

        var paths = new HashSet<string>(meta.m_prefabList);
        foreach (int buff in meta.m_buffList)
            if (BuffConfigMgr.Instance.GetBuffVisualConfig(buff) is { } look) paths.UnionWith([.. look.Effect.Select(effect => effect.Effect), look.EndEffect.Effect]);
        foreach (uint model in meta.m_modelIdList)
            if (ModelConfigMgr.Instance.GetModelConfig(model) is { } row) paths.UnionWith([row.ModelFile, row.HitEffect]);
        paths.Remove("");
        return paths;
    }
}
