namespace GameLogic;

/// <summary>Another name: the first one for nothing, later ones for a card.</summary>
public sealed partial class ChangeNameUI() : StallWindow(Mood.Fame, new(5814))
{
    /// <summary>The first new name costs nothing.</summary>
    internal static readonly News News = News.Marked(RedNodeType.RedNodeTypeClickFreeRename);

    protected override void RegisterEvent()
    {
        RefreshOn(IActorLogicEvent_Event.OnMainPlayerEquipChange);
        On(ICommUI_Event.CloseChangeNameUI, Close);
    }

    protected override void OnCreate()
    {
        m_inputName.Limit = ParamConfigMgr.Instance.GetIntParam(FuncIdDef.RoleNameMaxLen);
        Say(
            UiCaptions.Translate(
                IsFree
                    ? "第一次不收钱。\n旧名字我收着。|The first change is free.\nI keep the old name."
                    : "旧名字我收着，\n新的自己保管。|I keep the old name.\nYou look after the new."
            )
        );
    }

    static bool IsFree => Game.Me is { FreeRenameTimes: > 0 };

    public override void Refresh() => m_cost.Set((uint)ParamConfigMgr.Instance.GetIntParam(FuncIdDef.RenameCardItemID), IsFree ? 0 : 1);

    void OnClickCommitBtn()
    {
        string name = m_inputName.Value.Trim();
        if (InputRoleNameUI.CheckRoleName(name, true))
            m_cost.Spend(() => Net.Request(new CSRoleRenameReq { RoleName = name }, _ =>
                {
                    Close();
                    Ui.Tip(ID_TIPS_CHANGE_NAME_SUCC);
                }));
    }
}

/// <summary>Once, and only in his first days, a player may become a woman or a man.</summary>
public sealed partial class ChangeSexUI() : StallWindow(Mood.Fame)
{
    const int Tall = 108;

    static readonly RoleBodyType[] s_bodies = [RoleBodyType.ROLE_BODY_MALE, RoleBodyType.ROLE_BODY_FEMALE];

    RoleBodyType m_chosen;
    GameTimerTick? m_second;

    internal static readonly News News = new(
        () => TimeLeft > 0 && ClientSaveData.Instance.GetSaveData<ActorSaveData>().FirstCheckChangeSex == 0,
        () =>
        {
            var saved = ClientSaveData.Instance.GetSaveData<ActorSaveData>();
            saved.FirstCheckChangeSex = 1;
            saved.Save();
        }
    );

    /// <summary>0: he has done it, or it is too late.</summary>
    public static long TimeLeft =>
        Game.Me is { IsModifyBodyType: 0 } me
            ? Math.Max(0, me.CreateTime + ParamConfigMgr.Instance.GetIntParam(FuncIdDef.ModifyBodyTypeTime) - TimeUtil.GetServerSeconds())
            : 0;

    protected override void RegisterEvent() => On(ICommUI_Event.CloseChangeSexUI, Close);

    protected override void OnCreate()
    {
        if (Game.Me is not { } me)
            return;
        m_chosen = me.BodyType;
        m_bodies.Fill(s_bodies, (cell, body) =>
        {
            cell.m_figure.UpdatePlayerModel(body, 0, (uint)ParamConfigMgr.Instance.GetIntParam(FuncIdDef.DefaultWeaponID));
            cell.m_figure.ChangeScale(Tall);
            cell.m_textName.Set(Ui.GetText(body == RoleBodyType.ROLE_BODY_MALE ? ID_LABEL_CHANGE_SEX_MEN : ID_LABEL_CHANGE_SEX_WOMEN));
            cell.Click(() => Choose(body));
        });
        Choose(m_chosen);
        m_second = new(1, ShowTime);
        ShowTime();
    }

    protected override void OnUpdate() => m_second?.OnUpdate();

    void Choose(RoleBodyType body)
    {
        m_chosen = body;
        for (int i = 0; i < s_bodies.Length; i++)
            m_bodies[i].Selected = s_bodies[i] == body;
    }

    /// <summary>For goods that do it.</summary>
    internal static void AskTwice(RoleBodyType now)
    {
        var other = now == RoleBodyType.ROLE_BODY_MALE ? RoleBodyType.ROLE_BODY_FEMALE : RoleBodyType.ROLE_BODY_MALE;
        string word = Ui.GetText(other == RoleBodyType.ROLE_BODY_MALE ? ID_LABEL_CHANGE_SEX_MEN : ID_LABEL_CHANGE_SEX_WOMEN);
        Ui.Confirm(Ui.GetText(ID_LABEL_CHANGE_SEX_CHANGE_TIP, word), () =>
            Ui.Confirm(Ui.GetText(ID_LABEL_CHANGE_SEX_CHANGE_TIP_TOW, word), () =>
                SettingNetMgr.Instance.RoleModifyBodyTypeReq((uint)other, 0)
            )
        );
    }

    void ShowTime() =>
        m_textTips.Set(
            TimeLeft > 0
                ? Ui.GetText(ID_TIPS_CHANGE_SEX_NUM_LIMIT, TimeUtil.GetFormatTime(TimeLeft, FormatTimeType.DayHourMinSecType, ":"))
                : Ui.GetText(ID_TIPS_CHANGE_SEX_INVALID)
        );

    void OnClickCommitBtn()
    {
        if (Game.Me is not { IsModifyBodyType: 0 } me || me.BodyType == m_chosen)
            Close();
        else
            SettingNetMgr.Instance.RoleModifyBodyTypeReq((uint)m_chosen, 1);
    }
}

/// <summary>Opens both while they are allowed.</summary>
public sealed class RenamingController : UiController
{
    public override void RegUIMessage()
    {
        On(ICommUI_Event.ShowChangeNameUI, () =>
        {
            if (ActorHelper.CheckCanChangeName(true))
                Ui.Open<ChangeNameUI>();
        });
        On(ICommUI_Event.ShowChangeSexUI, () => Ui.Open<ChangeSexUI>());
    }
}
