using System.Text;

namespace GameLogic;

/// <summary>A new player chooses a body and a name.</summary>
public sealed partial class InputRoleNameUI : UIWindow
{
    const int Poses = 4;

    RoleBodyType m_selectBodyType = RoleBodyType.ROLE_BODY_MALE;

    public override bool IsFixedUI() => true;

    protected override void RegisterEvent() => On(ILoginUI_Event.UpdateRandomName, name => m_inputName.SetSilently(name));

    protected override void OnCreate()
    {
        var group = m_groupBodyType.Add<ToggleSet>();
        (m_toggleMale.Group, m_toggleFemale.Group) = (group, group);
        m_toggleMale.Changed.Add(on =>
        {
            if (on)
                Choose(RoleBodyType.ROLE_BODY_MALE);
        });
        m_toggleFemale.Changed.Add(on =>
        {
            if (on)
                Choose(RoleBodyType.ROLE_BODY_FEMALE);
        });
        m_inputName.Limit = ParamConfigMgr.Instance.GetIntParam(FuncIdDef.RoleNameMaxLen);
        m_mainActorModel.ChangeScale(180);
        m_mainActorModel.TurnBy(m_mainActorModel.Root);
        m_toggleMale.Value = true;
    }

    protected override void OnVisible()
    {
        Drift(m_tfEffectBg, Mood.Petals);
        AudioSys.GameMgr.PlayWantedBgm(SysMusicID.Login);
    }

    void Choose(RoleBodyType body)
    {
        m_selectBodyType = body;
        OnClickRandomNameBtn();
        m_mainActorModel.UpdatePlayerModel(body, 0, (uint)ParamConfigMgr.Instance.GetIntParam(FuncIdDef.DefaultWeaponID));
        m_mainActorModel.SetInteger(AnimatorParamDefine.UIIdleIdx, Calc.Random(1, Poses + 1));
    }

    void OnClickRandomNameBtn() => LoginShareData.Instance.ReqRandomName((byte)m_selectBodyType, null);

    void OnClickCommitBtn()
    {
        if (CheckRoleName(m_inputName.Value, true))
            LoginShareData.Instance.RequestCreate((byte)m_selectBodyType, m_inputName.Value);
    }

    /// <summary>Only the length; what else is allowed the server says.</summary>
    public static bool CheckRoleName(string? name, bool showTips)
    {
        bool empty = string.IsNullOrEmpty(name),
            tooLong = GetStringLength(name) > ParamConfigMgr.Instance.GetIntParam(FuncIdDef.RoleNameMaxLen);
        if (showTips && (empty || tooLong))
            Ui.Tip(empty ? ID_TIPS_PLS_ENTER_NAME : ID_TIPS_EXCEED_MAX_ROLE_NAME_LEN);
        return !empty && !tooLong;
    }

    /// <summary>A Latin letter counts one, everything that ASCII does not know two.</summary>
    public static int GetStringLength(string? str) =>
        string.IsNullOrEmpty(str) ? 0 : Encoding.ASCII.GetBytes(str).Sum(letter => letter == '?' ? 2 : 1);
}
