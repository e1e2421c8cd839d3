namespace GameLogic;

/// <summary>Red packets of all who gave something. The player takes a share of each, and hangs up his own.</summary>
public sealed partial class SpringRedPacketUI() : NewYearWindow(Mood.Fates with { Air = Mood.Snow, Room = false })
{
    protected override void RegisterEvent() => RefreshOn(ISpringActivityUI_Event.SpringRedPackageDataUpdate);

    protected override void OnCreate()
    {
        CountDown(m_textTimer);
        new Who(5821).Stand(m_figure, 104, 0, Who.ToTheRight);
        m_textSay.Set(UiCaptions.Translate("我躺树下，掉下来的也算抢。|I lie below it. What falls down counts, too."));
    }

    public override void Refresh()
    {
        m_textCurRed.Set(ID_LABEL_NEW_YEAR_CUR_RED_PACKET);
        m_textCurCount.Set(Data.RedPacketCount);
        m_textConsumeTip.Set(ID_LABEL_NEW_YEAR_CONSUME_TIPS, Data.GetNewYearFuncParam((uint)NewYearActParam.PacketPrice));
        m_btnGreen.Gray(Data.RedPacketCount == 0);
        m_dot.Show(Data.RedPacketCount > 0);
        m_packets.Fill(Data.GetRedBagLst(), (item, packet) => item.UpdateItem(packet));
    }

    /// <summary>Diamonds still to be spent for the next one.</summary>
    static long Missing =>
        Data.GetNewYearFuncParam((uint)NewYearActParam.PacketPrice) is > 0 and var price
            ? price - (long)(Data.Shop.Diamond % (ulong)price)
            : 0;

    void OnClickTipsBtn() => Ui.ShowRule(ID_LABEL_NEW_YEAR_RED_BAG_TIP);

    void OnClickGreenBtn()
    {
        if (!Ui.Refuse(Data.RedPacketCount == 0, ID_LABEL_NEW_YEAR_NOT_HAVE, Missing))
            Ui.Open<SpringRedPacketUseUI>(window =>
                window.InitParam(
                    (int)Math.Min(Data.RedPacketCount, Math.Max(1, Data.GetNewYearFuncParam((uint)NewYearActParam.MostPackets)))
                )
            );
    }
}

/// <summary>A packet and who has given it.</summary>
public sealed partial class SpringRedPacketItem : UIWindowWidget
{
    public void UpdateItem(CSNewYearActRedBagEntry packet)
    {
        var sender = packet.MiniShowData;
        bool taken = SpringActivityDataMgr.Instance.RedBagIsGet(packet.RedBagID);
        m_tfHead.SetValue(sender, false, 0);
        m_tfHead.BinkAction(() =>
        {
            if (!Ui.Refuse(ActorHelper.IsSelfRoleId(sender.RoleID), ID_LABLE_CHAT_CLICK_SELF_TIPS))
                GameEvent.Get<IChatUI>().ShowPlayerDetail(sender.RoleID, sender.RoleName, 0);
        });
        m_imgSex.Set(UICommonCfg.GetSexIcon((RoleBodyType)sender.BodyType));
        m_textName.Set(Ui.SafeName(sender.RoleName));
        m_textCount.Set($"{packet.AwardCnt}/{packet.TotalCnt}");
        m_goIsGet.Show(taken);
        m_goOpen.Show(!taken);
        Click(() =>
        {
            if (!taken)
                SpringActivityNetMgr.Instance.OnNewYearAwardRedBagReq(packet.RedBagID);
        });
    }
}

/// <summary>How many he hangs up at once.</summary>
public sealed partial class SpringRedPacketUseUI() : StallWindow(Mood.Sunset, new(5821))
{
    public override Button? MainButton => m_btnGreen;

    public void InitParam(int most)
    {
        Say(UiCaptions.Translate("给出去的，年年有余。|What you give away comes round again."));
        m_textContent.Set(ID_LABEL_NEW_YEAR_SEND_TIPS);
        m_count.Set(1, most, most);
    }

    void OnClickGreenBtn()
    {
        SpringActivityNetMgr.Instance.OnNewYearSendRedBagReq(m_count.Value);
        Close();
    }
}
