namespace GameLogic;

/// <summary>What this role does not want to be asked again.</summary>
public sealed class ButtonConfirmUIMgr : Singleton<ButtonConfirmUIMgr>
{
    sealed class State
    {
        public readonly HashSet<string> m_skipList = [];
    }

    /// <summary>True: the answer has been given already, by running the last button.</summary>
    public bool CheckSkip(ButtonTipTitleConfirmUIParam param)
    {
        if (string.IsNullOrEmpty(param.m_showOnceTag) || !PerRole<State>.Now.m_skipList.Contains(param.m_showOnceTag))
            return false;
        if (param.m_btnNum >= 1)
            param.m_arrBtnAction[param.m_btnNum - 1]?.Invoke();
        return true;
    }

    public void AddSkip(string tag) => PerRole<State>.Now.m_skipList.Add(tag);
}
