using System.Globalization;

namespace GameLogic;

public sealed partial class ClientGm
{
    /// <summary>These go into the battle's own record, as the player's moves do.</summary>
    static readonly string[] s_battle =
    [
        "addbuff",
        "rmvbuff",
        "seeattr",
        "seerundata",
        "nodeath",
        "playskill",
        "seeskill",
        "stopskill",
        "seebuff",
        "seesubskill",
        "learnskill",
        "smash",
        "maxhp",
        "niubi",
        "addmp",
        "setdecspeed",
        "setnodeath",
        "setshield",
        "setmp",
    ];

    void RegisterAll()
    {
        RegGmCmd("gc", _ =>
        {
            ZylUtil.CollectGC();
            DResources.UnloadUnusedAssets();
        });
        RegGmCmd("seeab", _ =>
        {
            DResources.UnloadUnusedAb();
            DResources.SeeAllAssetBundle();
        });
        RegGmCmd("seepreload", args => ShowText($"{args[0]} preload:{Assets.IsLoaded(args[0])}"));
        RegGmCmd("snap", _ => BLogger.Warning("not support snap"));
        RegGmCmd("fps", _ => DebugSys.Instance.OpenFpsPannel());
        RegGmCmd("bt", args => ShowText(PerformBenchSys.Run(Whole(args[0]))));
        RegGmCmd("tp", args => ZylProfiler.SetProfileLevel(args.Count > 0 ? Whole(args[0]) : -1));
        RegGmCmd("open", args =>
        {
            if (BattleSys.Instance.IsInBattle())
                BattleSys.Instance.GetLevelMgr().OpenGate(Whole(args[0]) == 1);
        });
        RegGmCmd("gomap", args =>
        {
            var (map, chapter) = (Whole(args[0]), Whole(args[1]));
            BattleSys.Instance.LeaveBattle(false, null);
            BattleSys.Instance.StartBattleClient(chapter, map);
            Ui.Close<GMPanel>();
        });
        RegGmCmd("minigame", args =>
        {
            Ui.Close<GMPanel>();
            ChannelMiniGameSys.Instance.Try((ChannelMiniGameType)Whole(args[0]), Whole(args[1]));
        });
        RegGmCmd("setcnid", args =>
        {
            var channels = ChannelMiniGameEntryDataMgr.Instance;
            uint next = uint.Parse(args[0], CultureInfo.InvariantCulture);
            if (channels.CheckCfgExist())
            {
                Ui.Tip(ID_LABEL_QDXYX_NOT_OPEN);
                return;
            }
            uint old = channels.GetCurChannelId();
            channels.SetChannelIdFormGM(next);
            ShowText($"oldChannelId:{old}. newChannelId:{channels.GetCurChannelId()}");
        });
        RegGmCmd("visitbattle", args =>
        {
            if (args.Count == 0)
                ShowText("usage:visitbattle log_file");
            else if (BattleSys.Instance.StartVisitLevel(args[0]) is not CSBattleCheckResult.CS_BATTLE_CHECK_OK and var why)
                ShowText($"{args[0]}: {why}");
            else
                Ui.Close<GMPanel>();
        });
        RegGmCmd("testbattle", _ => TestBattle());
        RegGmCmd("stepdebug", _ => ShowText($"stepdebug: {BattleCoreSys.Instance.StepDebug = !BattleCoreSys.Instance.StepDebug}"));
        RegGmCmd("SaveBattleRecord", _ =>
            ShowText(SaveBattleRecord ? $"已开启保存战斗录像功能.\n保存路径为{RecordFile.Folder}." : "已关闭保存战斗录像功能.")
        );
        RegGmCmd("mapid", _ =>
        {
            if (BattleSys.Instance.IsInBattle())
                ShowText($"MapID:{BattleSys.Instance.GetLevelMgr().GetCurMapId()}");
        });
        RegGmCmd("drop", args =>
        {
            uint model = (uint)Whole(args[0]);
            if (!BattleSys.Instance.IsInBattle() || ActorManager.Instance.CtrlActor is not { } hero)
                return;
            LevelBootyObjMgr.Instance.DropCoins(model, hero.Position);
            Ui.Close<GMPanel>();
        });
        RegGmCmd("pptt", _ =>
            LevelNetMsgMgr.Instance.StartChapterReq(LevelCfgMgr.Instance.PengPengTuTengChapterID, LevelDifficultType.DifficultNormal)
        );
        RegGmCmd("ShowBossAttr", _ => ShowText(TargetAttributes()));
        RegGmCmd("DebugNScreen", _ => debugNotchScreen = !debugNotchScreen);
        RegGmCmd("DebugWXScreen", _ => debugWXScreen = !debugWXScreen);
        RegGmCmd("clearPrivacy", _ =>
        {
            LoginSys.Instance.SetFirstOpenUserPrivacy(true);
            LoginSys.Instance.SetAgreeUserPrivacy(false);
            ShowText("clearPrivacy");
        });
        foreach (string name in s_battle)
            RegGmCmd(name, args => ToBattle([name, .. args]));
        // the battle counts in hundredths
        RegGmCmd("setskillspeed", args =>
            ToBattle([
                "setskillspeed",
                ((int)(float.Parse(args[0], CultureInfo.InvariantCulture) * 100)).ToString(CultureInfo.InvariantCulture),
                .. args.Skip(1),
            ])
        );
    }

    /// <summary>Is the fight, as it would be told, still the same one, and does the server see it end as it stands now?</summary>
    static void TestBattle()
    {
        var told = new CSLevelFinStageClientData();
        if (BattleSys.Instance.GetLevelMgr().Status != LevelStatus.StatusLoaded)
            ShowText("not in battle");
        else if (BattleCoreUtil.CurrBattle is not { } battle)
            ShowText("Invalid battle");
        else if (!BattleCoreSys.Instance.FillRecord(told))
            ShowText($"FillCSStartParam failed: {BattleSys.Instance.GetLevelMgr().GetCurMapId()}");
        else if (BattleRecord.Commands(told.InputData) is not { } copy)
            ShowText("from serize data failed");
        else if (!copy.Compare(battle.InputSet))
            ShowText("input seriaze and deserialize check failed");
        else
        {
            ShowText($"RunFrame[{copy.TotalRunFrameCount}] serilize input size: {told.InputData.DataSize}");
            Net.Request(
                new CSGmTestBattleReq
                {
                    StartParam = told.StartParam,
                    InputData = told.InputData,
                    PlayerRunCheckData = told.PlayerRunCheckData,
                },
                reply => ShowText($"simulat check result: {(CSBattleCheckResult)reply.CheckResult}")
            );
        }
    }

    /// <summary>Of whoever the hero aims at.</summary>
    static string TargetAttributes() =>
        BattleCoreSys.GetCurrCtrlEntity()?.Target is not { } target
            ? ""
            : string.Join(
                '\n',
                from row in AttrDataConfigMgr.Instance.GetShowAttrCfg()
                let value = target.ActorData.AttrData.Seen((ActorAttrDataType)row.AttrID)
                where value != 0
                select string.Create(CultureInfo.InvariantCulture, $"{row.AttrName}     {value}")
            );

    static void ToBattle(IEnumerable<string> words)
    {
        string line = string.Join(' ', words);
        BattleSys.Instance.BattleGMList.Add(line);
        BattleCoreSys.Instance.SendBattleGm(line);
    }
}
