namespace GameLogic;

public sealed class CustomBossNetMgr : NetModule<CustomBossNetMgr>
{
    /// <summary>So many extras fit into a request.</summary>
    const int MostBuffs = 20;

    static CustomBossDataMgr Data => CustomBossDataMgr.Instance;

    public override void Init()
    {
        On<CSNotifyCustomBossData>(Data.HandBossData);
        On<CSNotifyCustomBossPlayerData>(Data.HandCustomBossPlayerData);
    }

    /// <summary>Once he has been called, the fight begins.</summary>
    public void CustomBossCustomReq(int boss, IReadOnlyCollection<int> buffs)
    {
        uint[] chosen = [.. buffs.Take(MostBuffs).Select(buff => (uint)buff)];
        Request(
            new CSCustomBossCustomReq
            {
                BossID = (uint)boss,
                BuffCnt = (ushort)chosen.Length,
                BuffList = chosen,
            },
            _ => LevelNetMsgMgr.Instance.StartChapterReq(LevelCfgMgr.Instance.CustomBossChapterID, LevelDifficultType.DifficultNormal)
        );
    }

    public void CustomBossReRandSkillReq(uint gid) =>
        Request(new CSCustomBossReRandSkillReq { EventGID = gid }, res =>
            GameEvent
                .Get<IBattleUI>()
                .RefreshWorldBossLearnSkill(res.EventData.EventGID, res.EventData.SkillCount, res.EventData.SkillList, res.ReRandNum)
        );

    public void CustomBossConfirmSkillReq(uint gid) =>
        Request(new CSCustomBossConfirmSkillReq { EventGID = gid }, _ => GameEvent.Get<IBattleUI>().CloseWorldBossLearnSkill());

    public void CustomBossAwardReq(bool isAll, int hardPoint) =>
        Request(new CSCustomBossAwardReq { IsAll = (byte)(isAll ? 1 : 0), HardPoint = (uint)hardPoint });

    public void GetCustomBossRecordReq() => Request(new CSGetCustomBossRecordReq(), Data.HandbattleHistory);
}
