namespace GameLogic;

/// <summary>Stick, drag area, and what the caster can be told to play.</summary>
public sealed partial class SkillEditorTouchCtrlUI : UIWindow
{
    static SkillEditorPreview Preview => SkillEditorBattle.Preview;

    public override bool IsFixedUI() => true;

    /// <summary>Nobody has logged in, so nobody else hears the back key.</summary>
    protected override void OnUpdate()
    {
        Preview.Update();
        if (Engine.Input.Pressed(Key.Escape))
            UISys.Mgr.GetWindowInUse()?.Back();
    }

    void OnClickSkillBtn() => Preview.OnSkillBtnClick();

    void OnClickNextBtn() => Preview.OnPlayNextSkill();

    void OnClickListBtn() => m_list.Active = !m_list.Active;

    public override void Refresh()
    {
        int skill = Preview.SkillDispId;
        m_textName.Set(NameOf((uint)skill));
        m_textFile.Set($"content/skills/{skill}.json");
        m_btnSkill.SetLabel($"{skill}");
        m_btnNext.Show(Preview.NextSkillId > 0);
        m_btnNext.SetLabel($"{Preview.NextSkillId}");
        m_rows.Fill(SkillConfigMgr.Instance.All.DistinctBy(row => row.SkillDispID).OrderBy(row => row.SkillDispID), (row, entry) =>
        {
            row.m_textId.Set($"{entry.SkillDispID}");
            row.m_textSkill.Set(entry.SkillName);
            row.Click(() =>
            {
                SkillEditorBattle.Choose((int)entry.SkillDispID);
                Refresh();
            });
        });
    }

    static string NameOf(uint skill) => SkillConfigMgr.Instance.All.FirstOrDefault(row => row.SkillDispID == skill)?.SkillName ?? "";
}

/// <summary>The stick of the battle; here the wheel brings the camera nearer, too.</summary>
public sealed class EditorTouchMove : TouchMove
{
    const float Still = 0.01f;

    protected override void OnUpdate()
    {
        base.OnUpdate();
        float wheel = JoyStickMgr.Instance.GetAxis("Mouse ScrollWheel");
        if (Math.Abs(wheel) >= Still)
            SkillEditorCameraMgr.Instance.CurrCamera.FollowCtrl.ProcessZoom(wheel);
    }
}

/// <summary>Whoever drags here turns the camera.</summary>
public sealed partial class EditorTouchView : UIWindowWidget
{
    protected override void OnCreate()
    {
        Root.Need<UiTouch>();
        Root.Need<PointerEvents>().Add(PointerKind.Drag, pointer => SkillEditorCameraMgr.Instance.ProcessCameraDrag(pointer.Delta));
    }
}
