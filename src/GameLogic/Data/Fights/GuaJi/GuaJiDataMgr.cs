namespace GameLogic;

/// <summary>What the role earns while it is away.</summary>
public sealed class GuaJiDataMgr : Singleton<GuaJiDataMgr>
{
    CSGuaJiData? m_guajiData;

    public void UpdateGuaJiData(CSGuaJiData guajiData)
    {
        m_guajiData = guajiData.Keep();
        GameEvent.Get<ICommUI>().UpdataGuaJiData(m_guajiData);
    }

    /// <summary>null while no role is logged in.</summary>
    public CSGuaJiData? GetCSGuaJiData() => m_guajiData;

    public bool GetGuaJiBtnIsOpen() => m_guajiData is { IsOpen: not 0 };

    public bool CheckGuaJiRedPoint() =>
        m_guajiData is { IsOpen: not 0 } data
        && (
            TimeUtil.GetServerSeconds() - data.LastFetchTime >= ParamConfigMgr.Instance.GetFloatParam(FuncIdDef.GuaJiFetchAwardInterval)
            || CanExchangeExtraStma()
        );

    public bool CanExchangeExtraStma() =>
        Game.Me is { } me && me.ExtraStma >= ParamConfigMgr.Instance.GetIntParam(FuncIdDef.StmaExchangeBootyMinNum);

    public void ReqFetchGuaJiAward() => Net.Request(new CSFetchGuaJiAwardReq(), reply => Show(reply.BootyList), awards: false);

    public void ExchangeExtraStmaReq() => Net.Request(new CSExchangeExtraStmaReq(), reply => Show(reply.BootyList), awards: false);

    /// <summary>Experience is seen, too: the window has promised it.</summary>
    static void Show(CSBootyAwardList gains) => GameEvent.Get<ICommUI>().ShowGetRewardUI(gains, true, false, AdType.AD_TYPE_SIGN);

    public void OnRoleLogout() => m_guajiData = null;
}
