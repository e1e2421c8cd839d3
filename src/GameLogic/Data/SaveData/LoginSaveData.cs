namespace GameLogic;

/// <summary>What the login remembers.</summary>
public sealed class LoginSaveData : BaseClientData
{
    [Saved("uin")]
    public uint m_uin;

    [Saved("last_login_svr")]
    public int m_lastLoginSvrId = -1;

    [Saved("last_login_time")]
    public int m_lastLoginTime;

    [Saved("switch_login_svr")]
    public int m_switchLoginSvrId = -1;
}

/// <summary>The account typed last. Its password lies in the system's key store, never in the record.</summary>
public sealed class QuickAuthSaveData : BaseClientData
{
    [Saved("uuid")]
    public string? m_uuid;

    /// <summary>Known also where no key store keeps the password.</summary>
    [Saved("has_pwd")]
    public int m_hasPwd;
    public string? m_pwd;

    /// <summary>The player has to type it again.</summary>
    public bool IsPwdLost => m_hasPwd != 0 && string.IsNullOrEmpty(m_pwd);

    public override void Serialize(DJsonData json)
    {
        m_hasPwd = string.IsNullOrEmpty(m_pwd) ? 0 : 1;
        base.Serialize(json);
        Secrets.Set(m_configName, string.IsNullOrEmpty(m_pwd) ? null : m_pwd);
    }

    public override void Deserialize(DJsonData json)
    {
        base.Deserialize(json);
        m_pwd = Secrets.Get(m_configName);
        if (json.GetDataByKey<object>("pwd") is not string { Length: > 0 } inTheClear)
            return;
        m_pwd = inTheClear; // of an older program: from now on it lies in the key store alone
        Save();
    }
}
