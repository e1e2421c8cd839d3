namespace GameLogic;

/// <summary>Three values that all pages of a window can read.</summary>
public sealed class ChildPageSharData
{
    readonly object?[] m_arrParams = new object?[3];

    public object? Param1 => m_arrParams[0];
    public object? Param2 => m_arrParams[1];
    public object? Param3 => m_arrParams[2];

    public void SetParam(int paramIdx, object? param)
    {
        if ((uint)paramIdx < (uint)m_arrParams.Length)
            m_arrParams[paramIdx] = param;
    }
}

/// <summary>A page behind a tab.</summary>
public abstract class ChildPageBase : UIWindowWidget
{
    ChildPageSharData m_shareObjData = new();

    protected object? ShareData1 => m_shareObjData.Param1;
    protected object? ShareData2 => m_shareObjData.Param2;
    protected object? ShareData3 => m_shareObjData.Param3;

    public void InitData(ChildPageSharData shareObjData) => m_shareObjData = shareObjData;

    /// <summary>A switch shows this page, whether or not it was shown before.</summary>
    public virtual void OnPageShowed(int oldShowType, int newShowType) { }

    public virtual void RefreshCurrentChildPage() => RefreshLater();
}
