namespace GameLogic;

/// <summary>What the account service answered.</summary>
public sealed class AuthAccountObject
{
    public int ret;
    public uint uin, authtime, createtime;
    public string loginkey = "", channelname = "";
    public int channeltype, regionid;
    public bool isbind;
}
