namespace GameLogic;

/// <summary>A place on the map of the world. Those that are not open yet lie in the fog.</summary>
public sealed partial class JiangHuPageItem
{
    public void Draw(FuncType function, bool open, bool waits, bool isNew)
    {
        var row = FuncOpenCfgMgr.Instance.GetFuncOpenCfg((uint)function);
        Selected = open;
        m_textName.Set(row?.FuncName ?? "");
        m_textClosed.Set(row?.FuncName ?? "");
        m_textWhen.Set(row == null ? "" : FuncOpenCfgMgr.When(row));
        m_imgFog.Show(!open);
        m_effetRoot.Show(open);
        m_goRed.CompatibleHistory(waits, isNew);
    }
}
