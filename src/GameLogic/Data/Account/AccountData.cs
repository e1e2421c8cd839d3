namespace GameLogic;

/// <summary>What the account service says of a player.</summary>
public sealed class AuthAccountObject
{
    /// <summary>0: authenticated. Below 0: the reply lacked something.</summary>
    public int ret;
    public uint uin;
    public uint authtime;
    public string loginkey = "";
    public string channelname = "";
    public int channeltype;
    public uint createtime;
    public bool isbind;
    public int regionid;
}

/// <summary>The account that is logged in to the game server.</summary>
public sealed class AccountData
{
    public uint m_uin,
        m_authtime;
    public string m_loginkey = "",
        m_channelname = "";
    public int m_channeltype;
    public bool m_isbind,
        m_actLogined;

    public void Reset()
    {
        m_uin = m_authtime = 0;
        m_loginkey = m_channelname = "";
        m_actLogined = false;
    }
}

public enum eAuthResult
{
    AccountForbidden = 6,
    BindFailedAlreadyHave = 7,
    GuestAccNotFound = 8,
    WxTokenExpire = 9,
    AccountCreateBlocked = 10,
}
