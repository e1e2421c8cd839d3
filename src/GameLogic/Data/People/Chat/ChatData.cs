namespace GameLogic;

/// <summary>A message as it arrived. In a private talk the partner is always the other role, whoever spoke.</summary>
public sealed class ChatData
{
    public readonly CSChatItemData Item;
    public readonly bool isSelfSend;
    public readonly ChatBaseData senderData,
        receiverData;

    public CS_CHAT_TYPE chatType => (CS_CHAT_TYPE)Item.ChatType;
    public uint time => Item.Time;
    public string chatText => Item.Text;
    public ulong roleID => Item.RoleBaseData.RoleID;
    public uint worldID => Item.RoleBaseData.WorldID;
    public bool IsPrivateRead => IsPrivate && Item.IsRead == 1;
    public bool IsTeamCard => Item.TextType == (byte)ChatTextType.TeamCard;
    public bool IsPrivate => chatType is CS_CHAT_TYPE.CS_CHAT_PRIATE or CS_CHAT_TYPE.CS_CHAT_GLOBAL_PRIVATE;

    public ChatData(CSChatItemData item, PlayerData me)
    {
        Item = item;
        isSelfSend = item.IsSender == 1 || item.RoleBaseData.RoleID == me.roleid;
        var (own, other) = (Own(me), Other(item.RoleBaseData));
        (senderData, receiverData) = isSelfSend ? (own, other) : (other, own);
        senderData.roleNo = item.SenderRoleNO;
        receiverData.HaveXiaKeLing = receiverData.HaveWarToken = false;
    }

    public static ChatBaseData Own(PlayerData me) =>
        new()
        {
            roleId = me.roleid,
            worldID = me.WorldID,
            roleName = me.roleName,
            bodyType = me.BodyType,
            level = me.Level,
            HaveXiaKeLing = XiaKeXingDataMgr.Instance.HaveBuyXiaKeLing(),
            HaveWarToken = WarTokenDataMgr.Instance.IsBuy,
            HeadID = me.HeadInfo.HeadID,
            HeadFrameiD = me.HeadInfo.HeadFrameiD,
            IsCustom = me.HeadInfo.IsCustom,
            IconUrl = me.HeadInfo.IconUrl,
            ChatFrameId = me.HeadInfo.ChatFrameID,
            TitleID = me.HeadInfo.TitleID,
        };

    static ChatBaseData Other(CSRoleBaseShowData role) =>
        new()
        {
            roleId = role.RoleID,
            worldID = role.WorldID,
            roleName = role.RoleName,
            bodyType = (RoleBodyType)role.BodyType,
            level = role.Level,
            HaveXiaKeLing = role.IsBuyXaiKeLing == 1,
            HaveWarToken = role.IsBuyWarToken == 1,
            HeadID = ResBinUtil.Make64Key(role.Head, role.HeadSex),
            HeadFrameiD = role.HeadFrame,
            IsCustom = role.Head == 0,
            IconUrl = role.HeadURL,
            ChatFrameId = role.ChatFrame,
            TitleID = role.TitleID,
        };
}
