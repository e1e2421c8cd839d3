namespace GameLogic;

/// <summary>One entry of the skill library: a skill, a lasting gain or a reward.</summary>
public sealed partial class SkillItem : UIWindowWidget
{
    public int LibrarySkillId { get; private set; }

    /// <summary>Entries that are not to be seen hide the cell.</summary>
    public void RefreshData(int librarySkillId, bool showTip)
    {
        LibrarySkillId = librarySkillId;
        var entry = SkillConfigMgr.Instance.GetRandomSkillLibraryConfigById((uint)librarySkillId);
        Show(entry is { IsShowInSkillUI: not 0 });
        if (entry == null || !Visible)
            return;
        m_imgIcon.Set(SkillConfigMgr.Instance.GetRandomSkillLibIconName(entry));
        m_imgQuality.Set("quality-gold");
        m_textNum.Show(false);
        if (
            (RandomSkillType)entry.Type == RandomSkillType.RewardIDType
            && BootyConfigMgr.Instance.GetBootyConfigByBootyID(entry.RewardID)?.FirstOrDefault() is { } booty
            && BootyHelper.GetBaseShowData(booty) is { } reward
        )
        {
            m_imgIcon.Set(reward.Icon);
            m_imgQuality.Set(UICommonCfg.GetItemQualityImgName(reward.Quality));
            m_textNum.SetOrHide($"X{reward.Num}");
        }
        if (showTip)
            Hold(
                held =>
                {
                    if (held)
                        GameEvent.Get<IBattleUI>().ShowSkillTipUI(librarySkillId);
                    else
                        GameEvent.Get<IBattleUI>().CloseSkillTipUI();
                },
                ParamConfigMgr.Instance.GetFloatParam(FuncIdDef.ShowSkillTipGap)
            );
    }

    /// <summary>Goods with their price, which is red for who cannot pay it.</summary>
    public void RefrashData(ItemAttributeData good)
    {
        if (ItemConfigMgr.Instance.GetGoodsConfig((int)good.GoodID) is { } item)
        {
            m_imgIcon.Set(UICommonCfg.ItemCfgIconNameBySex(item));
            m_imgQuality.Set(UICommonCfg.GetItemQualityImgName((ColorQuality)item.Quality));
        }
        m_textNum.SetOrHide($"X{good.GoodNum}");
        var money = (CurrencyType)good.CurrencyType;
        m_goCost.Show(true);
        m_imgCost.Set(UICommonCfg.GetCurrencyIconName(money));
        m_textCost.Set(good.CurrencyNum);
        m_textCost.Color = ActorHelper.CheckCurrencyEnough(money, good.CurrencyNum, false) ? Color.White : UICommonCfg.ParseColor("ff5a4a");
    }

    public void SetHasBuy(int index)
    {
        if (ShopDataMgr.Instance.CheckHasBuyByIndex(index))
            m_imgQuality.Set("quality_gray");
    }

    public void SetIconGray(bool gray)
    {
        UISpriteHelper.Instance.SetGray(m_imgIcon, gray);
        UISpriteHelper.Instance.SetGray(m_imgQuality, gray);
    }
}

/// <summary>What it does, how much it changes, and which of the skills learnt so far it goes with.</summary>
public sealed partial class NewLvUpSkillItem : UIWindowWidget
{
    const int MostFitting = 6;

    public void RefreshData(int skillId)
    {
        var entry = SkillConfigMgr.Instance.GetRandomSkillLibraryConfigById((uint)skillId);
        m_textName.Set(entry?.Name ?? "");
        m_textDes.Set(entry?.Desc ?? "");
        m_skill.RefreshData(skillId, false);
        m_skill.m_imgQuality.Enabled = false;
        var kind = CardKind.Of(skillId);
        m_imgOrb.SetQuality("orb", kind.Rank);
        m_imgKind.SetQuality("tag", kind.Rank);
        m_textKind.Set(UiCaptions.Translate(kind.Caption));
        var fitting = (BattleSys.Instance.GetRunData(0)?.GetSkillList() ?? [])
            .Distinct()
            .Where(known => kind.Fits(CardKind.Of((int)known)))
            .Take(MostFitting)
            .ToList();
        m_goFits.Show(fitting.Count > 0);
        m_fits.Fill(fitting, (icon, known) => icon.m_imgIcon.Set(SkillConfigMgr.Instance.GetRandomSkillLibIconName(known)));
    }
}

/// <summary>Names what the player has just learnt.</summary>
public sealed partial class ChooseRandomSkillTipUI : UIWindow
{
    const float Seconds = 3;

    protected override void OnCreate() => Root.LetTouchesThrough();

    public void ShowDes(string name, string des)
    {
        m_textName.Set(name);
        m_textDes.Set(des);
        RunSteps(CloseAfter());
    }

    IEnumerable<float> CloseAfter()
    {
        yield return Seconds;
        Close();
    }
}

public sealed partial class SkillTipUI : UIWindow
{
    public void Init(int skillId)
    {
        if (SkillConfigMgr.Instance.GetRandomSkillLibraryConfigById((uint)skillId) is not { } entry)
            return;
        m_skill.RefreshData(skillId, false);
        m_textName.Set(entry.Name);
        m_textDes.Set(entry.Desc);
    }
}
