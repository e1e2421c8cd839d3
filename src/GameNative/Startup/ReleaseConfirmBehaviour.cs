/*
 * Asks the player a question over the shaded first screen and runs the action that belongs to the
 * button pressed. ShowConfirm builds the nodes on its first call and afterwards only refills and
 * shows them again. Both buttons end in Answer, which hides the dialog.
 */
using static GameNative.StartupTextDefine;

namespace GameNative;

/// <summary>The first screen's question: one answer or two.</summary>
sealed class ReleaseConfirmBehaviour : Component
{
    /// <summary>
    /// Buttons 180 wide, centred 110 to either side of the middle, leave a gap of 40.
    /// </summary>
    const float ButtonAt = 110;

    Text? m_contentText,
        m_confirmText,
        m_cancelText;
    Node? m_goConfirmBtn,
        m_goCancelBtn;
    Action? m_confirmAction,
        m_cancelAction;

    static StartupTextConfigMgr Texts => StartupTextConfigMgr.Instance;

    void Build()
    {
        StartupParts.Fill(Node, "Shade").Add<Image>().Color = new(0.016f, 0.055f, 0.086f, 0.75f);
        var panel = StartupParts.Place(Node, "Panel", new(0.5f), default, new(540, 320));
        StartupParts.Picture(panel, "window");
        var title = StartupParts.Label(StartupParts.Place(panel, "Title", new(0.5f, 1), new(0, -62), new(400, 40)), 26, dark: true);
        (title.Serif, title.Content) = (true, Texts.GetText(ID_STARTUP_TITLE));
        m_contentText = StartupParts.Label(StartupParts.Place(panel, "Content", new(0.5f), new(0, 8), new(440, 130)), 20, dark: true);
        Text Button(string name, string part, Action clicked) =>
            StartupParts.Button(StartupParts.Place(panel, name, new(0.5f, 0), new(0, 62), new(180, 62)), part, clicked);
        // The lambdas read the action fields when clicked, so buttons built once serve each later
        // question.
        m_confirmText = Button("Confirm", "button-primary", () => Answer(m_confirmAction));
        m_cancelText = Button("Cancel", "button-secondary", () => Answer(m_cancelAction));
        (m_goConfirmBtn, m_goCancelBtn) = (m_confirmText.Node.Parent, m_cancelText.Node.Parent);
    }

    /// <summary>
    /// Hides before invoking, so that an action which calls ShowConfirm leaves the new question
    /// visible. A null action just closes the dialog.
    /// </summary>
    void Answer(Action? action)
    {
        Node.Active = false;
        action?.Invoke();
    }

    /// <param name="second">What the other button says; null: there is none.</param>
    public void ShowConfirm(
        string content,
        Action? confirmAction,
        StartupTextDefine? second = null,
        Action? cancelAction = null,
        StartupTextDefine first = ID_STARTUP_CONFIRM
    )
    {
        if (m_contentText == null)
            Build();
        Node.Active = true;
        (m_contentText!.Content, m_confirmAction, m_cancelAction) = (content, confirmAction, cancelAction);
        m_confirmText!.Content = Texts.GetText(first);
        // Set on each call, because the previous question may have had another number of buttons.
        // A lone confirm button moves to the middle.
        m_goCancelBtn!.Active = second != null;
        if (second is { } caption)
            m_cancelText!.Content = Texts.GetText(caption);
        (m_goCancelBtn.Anchored, m_goConfirmBtn!.Anchored) = (new(-ButtonAt, 62), new(second != null ? ButtonAt : 0, 62));
    }
}
