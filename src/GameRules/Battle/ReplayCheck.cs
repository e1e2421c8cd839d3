using BattleCore;
using net;
using static net.CSBattleCheckResult;

namespace BattleReplay;

/// <summary>Fights a recorded battle again and says where its end differs from the one that was told.</summary>
public static class ReplayCheck
{
    const int FrameSlack = 3;

    /// <param name="battleVersion">Battles of other versions cannot be compared.</param>
    /// <param name="end">How the battle really ended; null when it could not be fought.</param>
    public static CSBattleCheckResult Run(CSLevelFinStageClientData data, int battleVersion, out CSBattlePlayerRunCheckData? end)
    {
        end = null;
        if (data.BattleVersion != battleVersion)
            return CS_BATTLE_CHECK_BATTLE_VERSION_FAIL;
        if (BattleRecord.Commands(data.InputData) is not { } record)
            return CS_BATTLE_CHECK_INPUT_INVALID;

        var start = data.StartParam;
        using var runner = BattleRunner.StartReplay(
            BattleHelper.CreateBattleParam(start),
            record,
            start.RandomSeed,
            start.Fps,
            start.MonsterHpWeakenRatio
        );
        if (runner == null)
            return CS_BATTLE_CHECK_INPUT_INVALID;
        runner.RunTo(record.TotalRunFrameCount);
        var result = Look(runner.Battle, record, data, out end);
        // a victory may be detected some frames after the last reported one; a surrender must end at exactly the reported frame
        while (result != CS_BATTLE_CHECK_OK && !runner.IsFinished && runner.Frame < record.TotalRunFrameCount + FrameSlack)
        {
            runner.RunFrame();
            if (Look(runner.Battle, record, data, out var later) == CS_BATTLE_CHECK_OK)
                (result, end) = (CS_BATTLE_CHECK_OK, later);
        }
        return result;
    }

    static CSBattleCheckResult Look(
        Battle battle,
        InputCmdDataSet record,
        CSLevelFinStageClientData data,
        out CSBattlePlayerRunCheckData end
    )
    {
        BattleRecord.FillEnd(battle.GetCurrSnap(), end = new());
        BattleRecord.CountPaid(battle.GetCurrSnap(), end);
        return Compare(battle, record, data.PlayerRunCheckData);
    }

    /// <summary>The first difference wins.</summary>
    public static CSBattleCheckResult Compare(Battle battle, InputCmdDataSet record, CSBattlePlayerRunCheckData told)
    {
        if (Math.Abs((long)battle.BattleStep!.CurrFrameId - record.TotalRunFrameCount) > FrameSlack)
            return CS_BATTLE_CHECK_FRAMECOUNT_ERR;
        if (Compare(battle.GetCurrSnap(), told) is not CS_BATTLE_CHECK_OK and var difference)
            return difference;
        return battle.Context.IsBattleFinish ? CS_BATTLE_CHECK_OK : CS_BATTLE_CHECK_BATTLE_NOT_FIN;
    }

    public static CSBattleCheckResult Compare(BattleRuntimeCheckSnap snap, CSBattlePlayerRunCheckData told)
    {
        if (snap.m_playerCount != told.PlayerCount)
            return CS_BATTLE_CHECK_PLAYER_COUNT;
        if (snap.m_monsterCount != told.MonsterCount)
            return CS_BATTLE_CHECK_PLAYER_MONSTERCNT_ERR;
        for (int i = 0; i < snap.m_playerCount; i++)
            if (Compare(snap.m_playerData[i], told.PlayerRunData[i]) is not CS_BATTLE_CHECK_OK and var difference)
                return difference;
        return CS_BATTLE_CHECK_OK;
    }

    static CSBattleCheckResult Compare(BattlePlayRuntimeData d, CSBattlePlayerRunData r)
    {
        if ((long)d.m_HP != r.HP)
            return CS_BATTLE_CHECK_PLAYER_HP_ERR;
        if (d.m_autoReliveNum != r.AutoReliveNum || d.m_autoReliveHpRate.AsFloat() != r.AutoReliveHpRate)
            return CS_BATTLE_CHECK_PLAYER_AUTORELIVE_NUM;
        if (d.NeedLearnBuffID != r.NeedLearnBuffID)
            return CS_BATTLE_CHECK_PLAYER_NEED_LEARN_BUFFID;
        if (d.m_totalReliveNum != r.TotalReliveNum)
            return CS_BATTLE_CHECK_PLAYER_AUTORELIVE_NUM;
        if (d.NoDeathCount != r.NoDeathCount || d.NoDeathCountNew != r.NoDeathCountNew)
            return CS_BATTLE_CHECK_PLAYER_NODEATH;
        if (d.Shield != r.Shield)
            return CS_BATTLE_CHECK_PLAYER_SHILED;
        if (d.ShieldNew != r.ShieldNew)
            return CS_BATTLE_CHECK_PLAYER_SHILEDNEW;
        if (d.HaveGuardBlitzExtraData && d.m_guardBlitzExtraData.GuardBlitzTotalScore != r.GuardBlitzCheckDataEntry.TotalScore)
            return CS_BATTLE_CHECK_GUARDSCORE_VAL;
        if (d.HavePPTTExtraData && d.m_ppttExtraData.PPTTTotalScore != r.PPTTCheckDataEntry.TotalScore)
            return CS_BATTLE_CHECK_PPTT_SCORE;
        if (d.HaveHDMXExtraData && d.m_hdmxExtraData.HDMXTotalScore != r.HDMXCheckDataEntry.TotalScore)
            return CS_BATTLE_CHECK_HDMX_SCORE;
        if (d.HaveMiJingleExtraData && d.MiJingExtraData.MiJingScore != r.MiJingData.MiJingScore)
            return CS_BATTLE_CHECK_MIJING_SCORE;
        if (d.HaveMiJingleExtraData && d.MiJingExtraData.MiJingMaxWave != r.MiJingData.MiJingMaxWave)
            return CS_BATTLE_CHECK_MIJING_MAX_WAVE;
        if (d.BuffRecordList.Count != r.BuffRecordCnt)
            return CS_BATTLE_CHECK_BUFF_RECORD_CNT_FAILED;
        for (int i = 0; i < r.BuffRecordCnt; i++)
            if (
                d.BuffRecordList[i].m_buffId != r.BuffRecordList[i].BuffId
                || d.BuffRecordList[i].m_stackNum != r.BuffRecordList[i].stackNum
            )
                return CS_BATTLE_CHECK_BUFF_RECORD_DATA_FAILED;
        return CompareBooty(d, r.BootyAwardList);
    }

    static CSBattleCheckResult CompareBooty(BattlePlayRuntimeData d, CSBootyAwardList told)
    {
        var real = new CSBootyAwardList();
        BattleRecord.SetStageBootyList(d, real);
        if (real.AwardItemCnt != told.AwardItemCnt)
            return CS_BATTLE_CHECK_PLAYER_AWARD_COUNT;
        for (int i = 0; i < real.AwardItemCnt; i++)
        {
            if (real.AwardItem[i].AwardItemID != told.AwardItem[i].AwardItemID)
                return CS_BATTLE_CHECK_PLAYER_AWARD_ID;
            if (real.AwardItem[i].AwardItemCnt != told.AwardItem[i].AwardItemCnt)
                return CS_BATTLE_CHECK_PLAYER_AWARD_ITEM_COUNT;
        }
        return CS_BATTLE_CHECK_OK;
    }
}
