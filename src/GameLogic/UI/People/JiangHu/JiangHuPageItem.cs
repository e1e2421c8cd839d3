namespace GameLogic;

/// <summary>A place on the map of the world. Those that are not open yet lie in the fog.</summary>
public sealed partial class JiangHuPageItem
{
    static readonly Color s_name = UICommonCfg.ParseColor("6b3d1b");

    public void Draw(FuncType function, bool open, bool waits)
    {
        m_textName.Set(FuncOpenCfgMgr.Instance.GetFuncOpenCfg((uint)function)?.FuncName ?? "");
        m_textName.Color = s_name with { A = open ? 1 : 0.8f };
        m_imgBkg.Set(open ? "jh_img_placename" : "jh_img_unopen");
        m_imgFog.Show(!open);
        m_imgLock.Show(!open);
        m_effetRoot.Show(open);
        m_goRed.CompatibleHistory(waits && !ClientTables.Instance.English);   // the dot of the tab says enough there
    }
}
