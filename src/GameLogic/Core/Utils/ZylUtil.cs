namespace GameLogic;

public static class ZylUtil
{
    /// <summary>The first step with every reply: true, and the player has been told, when there is none.</summary>
    public static bool CheckHaveError(CSMsgResult result, CSPkg? msg, Type type)
    {
        if (msg != null && result == CSMsgResult.NoError)
            return false;
        DLogger.Warning("{0}: {1}", type.Name, result);
        UISys.Mgr.ShowTipMsg(TextConfigMgr.Instance.GetText(ID_LABEL_NETWORK_ERROR));
        return true;
    }

    /// <summary>Picks by weight; what is not put back is picked once at most.</summary>
    public static List<T> RandomItem<T>(List<T> randomList, uint randomNum, Func<T, uint> GetWeight, bool isPutBack)
    {
        var rest = new List<T>(randomList);
        var picked = new List<T>();
        while (picked.Count < randomNum && rest.Count > 0)
        {
            uint all = (uint)rest.Sum(item => GetWeight(item));
            if (all == 0)
                break;
            uint at = (uint)DEngineUtil.RandomRangeInt(0, (int)all);
            int i = 0;
            for (uint weight; at >= (weight = GetWeight(rest[i])); i++)
                at -= weight;
            picked.Add(rest[i]);
            if (!isPutBack)
                rest.RemoveAt(i);
        }
        return picked;
    }

    public static void SafeDestroy(Node? go, bool bDetach = false)
    {
        if (go == null)
            return;
        if (bDetach)
            go.SetParent(null);
        DResources.DestroyObject(go);
    }

    /// <param name="childLayer">Of everything below; 0: the same.</param>
    public static void SetLayer(Node? goTrans, int layer, int childLayer = 0)
    {
        if (goTrans == null)
            return;
        goTrans.Layer = layer;
        foreach (var child in goTrans.Children)
            SetLayer(child, childLayer != 0 ? childLayer : layer, childLayer);
    }

    public static void CollectGC() => DResources.CollectGC();
}
