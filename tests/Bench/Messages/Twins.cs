using MemoryPack;

// the same fields as the messages they are measured against, for another serializer

[MemoryPackable]
public sealed partial class RoleCreateTwin
{
    public int Head;
    public byte Sex,
        BodyType;
    public string RoleName = "";
}

[MemoryPackable]
public sealed partial class AwardTwin
{
    public int AwardItemType,
        AwardItemID,
        AwardItemCnt;
    public int[] AwardItemParam = new int[3],
        AwardItemRunParam = new int[2];
}

[MemoryPackable]
public sealed partial class MailTwin
{
    public ulong MailID;
    public string SenderName = "";
    public uint SendTime,
        ReadTime;
    public string Title = "";
    public byte HaveAttach,
        AttachFetched;
    public AwardTwin? AnnexData;
}

[MemoryPackable]
public sealed partial class MailListTwin
{
    public MailTwin[] MailListData = [];
}

[MemoryPackable]
public sealed partial class DifficultTwin
{
    public int Difficult;
    public uint NeedMaxScore;
    public AwardTwin[] BootyList = [];
}

[MemoryPackable]
public sealed partial class ScoreAwardTwin
{
    public uint ID,
        NeedDailyMaxScore;
    public string Desc = "";
    public AwardTwin[] BootyList = [];
}

[MemoryPackable]
public sealed partial class GuardBlitzTwin
{
    public DifficultTwin[] DifficultList = [];
    public ScoreAwardTwin[] ScoreAwardList = [];
}
