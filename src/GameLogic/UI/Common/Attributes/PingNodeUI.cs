namespace GameLogic;

/// <summary>The time that a message takes, in the colour of how good that is.</summary>
public sealed partial class PingNodeUI : UIWindowWidget
{
    public void SetValue(int ping, bool isWifi)
    {
        if (PingCfgMgr.Instance.GetConfig(ping) is not { } row)
            return;
        m_imgIcon.Set(isWifi ? row.wifiIcon : row.noWifiIcon);
        m_textPing.Set($"<color=#{row.Color}>{ping}ms</color>");
    }
}
