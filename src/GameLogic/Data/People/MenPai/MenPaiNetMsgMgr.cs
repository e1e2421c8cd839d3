namespace GameLogic;

/// <summary>What the player asks of his sect. Its new state arrives by itself.</summary>
public sealed class MenPaiNetMsgMgr : Singleton<MenPaiNetMsgMgr>
{
    static IMenPaiUI Windows => GameEvent.Get<IMenPaiUI>();

    public void JoinMenPaiReq(uint sect) => Net.Request(new CSJoinMenPaiReq { MenPaiID = sect }, _ => Windows.ShowEnterTipsUI());

    public void LeaveMenPaiReq() => Net.Request(new CSLeaveMenPaiReq());

    public void MenPaiDonateReq(byte type) => Net.Request(new CSMenPaiDonateReq { DonateType = type }, _ =>
        {
            Ui.Tip(ID_TIPS_MENPAI_DONATE_SUCC);
            AudioSys.GameMgr.PlayUISoundEffect(SysEffectSoundID.SysSoundDonateSuccess);
        });

    public void MenPaiUpOfficeReq(uint office) => Net.Request(new CSMenPaiUpOfficeReq { DesOfficeLv = office }, _ =>
        {
            uint sect = MenPaiDataMgr.Instance.GetCurMenPaiId();
            Ui.Tip(ID_TIPS_MENPAI_UP_OFFICE_SUCC, MenPaiCfgMgr.Instance.GetOfficeName(sect, office) ?? "");
            if (MenPaiSys.Instance.IsMaxOffLv(sect, office))
                Windows.CloseMenPaiUpOfficeUI();
        });

    public void MenPaiGetOfficeAwardReq() => Net.Request(new CSMenPaiGetOfficeAwardReq(), _ => Windows.CloseMenPaiFengluUI());

    public void MenPaiStartXiuLianReq(XiuLianType type) => Net.Request(new CSMenPaiStartXiuLianReq { XiuLianType = (byte)type });

    public void MenPaiFinishXiuLianReq() => Net.Request(new CSMenPaiFinishXiuLianReq());

    public void MenPaiStartTaskReq(uint task) => Net.Request(new CSMenPaiStartTaskReq { TaskID = task });

    /// <summary>Whoever takes less than his office allows may have chosen it by mistake.</summary>
    public static void Offer(uint task, Action<uint> take)
    {
        var cfg = MenPaiCfgMgr.Instance;
        var office = MenPaiDataMgr.Instance.GetCurMenPaiOfficeLv();
        if (cfg.GetMenPaiTaskCfg(task)?.MinOffice < office && cfg.GetSelfMaxTaskCfg(office) is { } best)
        {
            var question = new ButtonTipTitleConfirmUIParam
            {
                m_content = Ui.GetText(ID_LABEL_MENPAI_TASK_HIGHT_OFFICE_TASK, best.TaskName),
            };
            question.SetButtonInfo(0, UiCaptions.Translate("就接这个|Keep this"), "", () => take(task));
            question.SetButtonInfo(1, UiCaptions.Translate("换成它|Take that"), "", () => take(best.TaskID));
            GameEvent.Get<IConfirmUI>().ShowTipTitleConfirmUI(question);
        }
        else
            take(task);
    }

    /// <param name="next">Begun at once; it may be the same again.</param>
    public void MenPaiFinishTaskReq(uint task, uint next) =>
        Net.Request(new CSMenPaiFinishTaskReq { TaskID = task }, _ => MenPaiStartTaskReq(next));

    public void MenPaiSendNpcGiftReq(uint item, uint person) =>
        Net.Request(new CSMenPaiSendNpcGiftReq { ItemID = item, MenPaiNpcID = person }, reply =>
        {
            GameEvent.Get<IMenPaiLogic>().OnSendNpcGiftSucc(item, person, reply);
            if (MenPaiSys.Instance.IsNpcHaoGanMax(person))
                Ui.Tip(ID_TIPS_MENPAI_GIFT_HAOGAN_MAX);
        });

    public void MenPaiNpcTalkReq(uint person) => Net.Request(new CSMenPaiNpcTalkReq { MenPaiNpcID = person });

    public void MenPaiNpcQingAnReq(uint person) => Net.Request(new CSMenPaiNpcQingAnReq { MenPaiNpcID = person });

    public void XiaLvMakeReq(uint person) =>
        Net.Request(new CSMakeXiaLvReq { MenPaiNpcID = person }, _ => Ui.Tip(ID_LABEL_XIALV_JIEJIAO_SUCC_TIPS));

    public void XiaLvAcquaintanceReq(uint person) =>
        Net.Request(new CSMenPaiNpcAcquaintanceReq { MenPaiNpcID = person }, _ => GameEvent.Get<IMenPaiLogic>().OnMenPaiNpcDataChange());

    public void XiaLvShuangXiuReq(uint person) =>
        Net.Request(new CSXiaLvShuangXiuReq { MenPaiNpcID = person }, reply => Windows.UpdateFinShuangXiu(reply), awards: false);

    public void XiaLvRmvReq(uint person) => Net.Request(new CSXiaLvRmvReq { MenPaiNpcID = person }, _ => Windows.UpdateYuanJin());

    public void RequestEncouterAward(uint id, uint option) => Net.Request(new CSMenPaiQiYuSelectReq { QiYuID = id, OptionID = option });
}
