namespace GameLogic;

/// <summary>Choosing and unlocking portraits and what goes with them. The new state arrives by itself.</summary>
public sealed class HeadNetMgr : NetModule<HeadNetMgr>
{
    public override void Init()
    {
        On<CSGetHeadInfoRes>(HeadDataMgr.Instance.UpdataPlayerHeadInfo);
        On<CSSetHeadRes>(reply =>
        {
            if (!Net.Refuses(reply))
                Ui.Tip(ID_LABEL_HEAD_CHANGE_SUC);
        });
        On<CSNotifyTitleData>(HeadDataMgr.Instance.NotifyRoleTitleData);
    }

    static Action<object> Say(TextDefine text) => _ => Ui.Tip(text);

    // ---- portraits: these two are answered by the pushes above
    public void SendHeadInfoReq() => Send(new CSGetHeadInfoReq());

    /// <param name="gid">Of an own photo; then the others are 0.</param>
    public void SendSetHeadReq(uint id, byte sex, ulong gid) =>
        Send(
            new CSSetHeadReq
            {
                HeadID = id,
                Sex = sex,
                GID = gid,
            }
        );

    public void SendUnlockHeadReq(uint id, byte sex) => Request(new CSUnlockHeadReq { HeadID = id, Sex = sex });

    // ---- photos
    public void SendUploadPhotoReq(string url, byte wxHead) =>
        Request(new CSUploadPhotoReq { URL = url, IsWeChat = wxHead }, Say(ID_LABEL_HEAD_UPLOAD_PHOTO_SUCC_TIP));

    public void SendDeletePhotoReq(ulong gid) => Request(new CSDeletePhotoReq { GID = gid }, Say(ID_LABEL_HEAD_DELETE_SUC));

    public void SetWXHeadReq(string path) => Request(new CSSetWXHeadReq { URL = path });

    // ---- frames and bubbles
    public void SendSetHeadFrameReq(uint id) => Request(new CSSetHeadFrameReq { HeadFrameID = id }, Say(ID_LABEL_HEAD_CHANGE_SUC));

    public void SendUnlockHeadFrameReq(uint id) => Request(new CSUnlockHeadFrameReq { HeadFrameID = id });

    public void SetChatFrameReq(uint id) => Request(new CSSetChatFrameReq { ChatFrameID = id }, Say(ID_LABEL_HEAD_CHANGE_SUC));

    public void UnlockChatFrameReq(uint id) => Request(new CSUnlockChatFrameReq { ChatFrameID = id });

    // ---- titles
    public void RoleTitleActiveReq(uint titleId) => Request(new CSTitleActivateReq { TitleID = titleId });

    public void RoleTitleWearReq(uint titleId) => Request(new CSTitleWearReq { TitleID = titleId });

    public void RoleTitleUnwearReq() => Request(new CSTitleUnWearReq());
}
