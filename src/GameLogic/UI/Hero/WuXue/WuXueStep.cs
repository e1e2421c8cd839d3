namespace GameLogic;

/// <summary>The next step of an art: learning it, or its next level.</summary>
/// <param name="Wait">What stands in its way beside the price; null: nothing.</param>
sealed record WuXueStep(string? Wait, string Verb, uint Item = 0, long Need = 0, CurrencyType Money = 0)
{
    public long Have => Money != 0 ? Game.Me?.GetMoney(Money) ?? 0 : Game.Have(Item);
    public uint Thing => Money != 0 ? ItemConfigMgr.Instance.GetItemIdByCurrencyType(Money) : Item;
    public string Icon =>
        Money != 0 ? UICommonCfg.GetCurrencyIconName(Money, false) : ItemConfigDataMgr.Instance.GetItemConfig(Item)?.IconName ?? "";

    public void Take(Action ask) => Ui.Spend(Money != 0 ? 0 : Item, Money != 0 ? 0 : Need, Money, Money != 0 ? Need : 0, ask);

    public static WuXueStep Of(WuXueInfo art)
    {
        var step = Next(art);
        return art.IsActive ? step : step with { Wait = MissingOffice(art.WuXueID) ?? step.Wait };
    }

    /// <summary>Which sect teaches it, or from which office on.</summary>
    static string? MissingOffice(uint art)
    {
        var sects = MenPaiCfgMgr.Instance;
        if (MenPaiDataMgr.Instance.MayLearn(art) || sects.GetTeaching(art) is not { } taught)
            return null;
        return MenPaiDataMgr.Instance.GetCurMenPaiId() != taught.MenPaiID
            ? UiCaptions.Translate("所属门派|Taught by") + " " + sects.GetMenPaiBaseCfg(taught.MenPaiID)?.Name
            : Ui.GetText(ID_TIPS_MENPAI_WUXUE_NEED_OFFICE, sects.GetOfficeName(taught.MenPaiID, taught.NeedOffice) ?? "");
    }

    static WuXueStep Next(WuXueInfo art)
    {
        var (row, level) = (art.WuXueBaseConfigData, art.WuXueLevelUpConfigData);
        string raise = UiCaptions.Translate("升级|Raise"),
            learn = UiCaptions.Translate("学习|Learn");
        string NeedLevel(int need) => Ui.GetText(ID_LABEL_WUXUE_NEED_ROLE_LV, need);
        if (art.IsActive)
        {
            if (level.NeedRoleLevel < 0)
                return new(UiCaptions.Translate("已臻化境|Complete"), raise);
            if (Game.Me?.Level < level.NeedRoleLevel)
                return new(NeedLevel(level.NeedRoleLevel), raise);
            if (level.LevelUpType == WuXueLevelUpType.ItemLevelUp)
                return new(null, raise, (uint)level.CostItemID, level.CostItemNum);
            return new(null, raise, 0, level.NeedGoldNum, CurrencyType.CURRENCY_GOLD);
        }
        int first = level.LevelUpConfig?.NeedRoleLevel ?? 0;
        if (Game.Me?.Level < first)
            return new(NeedLevel(first), learn);
        return row.ActiveType switch
        {
            WuXueActiveType.SuiPianActive or WuXueActiveType.ItemActiveOM => new(
                null,
                learn,
                (uint)row.ActiveCostItemID,
                row.ActiveCostItemNum
            ),
            WuXueActiveType.LevelActiveOM or WuXueActiveType.LevelItemActiveOM when HasReached(row) => new(
                null,
                learn,
                (uint)row.ActiveCostItemID,
                row.ActiveCostItemNum
            ),
            WuXueActiveType.DianCangActive => new(Game.Me?.WuXueData.CheckDianCangCanActive(art) == true ? null : MissingArts(row), learn),
            _ => new(Ui.GetText(ID_LABEL_WUXUE_STUDY_TIP, row.ChapterName), learn),
        };
    }

    static bool HasReached(WuXueBaseConfigData row) =>
        Game.Me?.CheckUnlockByChapterAndSection(row.UnlockChapterID, row.UnlockChapterStage, LevelDifficultType.DifficultNormal) == true;

    static string MissingArts(WuXueBaseConfigData row) =>
        UiCaptions.Translate("先学会|Learn first")
        + " "
        + string.Join(
            UiCaptions.Translate("、|, "),
            row.CollectSkillList.Where(id => Game.Me?.WuXueData.CheckIsActive((uint)id) != true)
                .Select(id => WuXueConfigMgr.Instance.GetWuXueConfigByWuXueID((uint)id)?.Name)
        );

    // ---- what an art does at a level

    public static SkillBaseConfg? Move(WuXueInfo art, WuXueLevelUpConfigData level) =>
        art.WuXueBaseConfigData.WuXueType is WuXueConfigType.ZhaoShi or WuXueConfigType.DianCang
            ? SkillConfigMgr.Instance.GetSkillBaseConfig((uint)level.SkillID)
            : null;

    public static string Effect(WuXueInfo art, WuXueLevelUpConfigData level)
    {
        if (Move(art, level) is { } skill)
            return skill.SkillDesc;
        string gains = string.Join(
            "  ",
            (level.ImpactData ?? [])
                .Select(AttrHelper.GetAttrDisplayInfo)
                .OfType<AttrDisplayInfo>()
                .Select(attr => $"{attr.attrName} +{attr.strVal.TrimStart('+', ' ')}")
        );
        return Found(level) is { } found ? $"{gains}\n{found}" : gains;
    }

    /// <summary>The skill that a unique art brings into every fight, or into those in which the hero is something else.</summary>
    static string? Found(WuXueLevelUpConfigData level)
    {
        var (name, desc) =
            level.BianShenID != 0 ? (Changed(level)?.SKillName, Changed(level)?.SKillDesc)
            : level.SkillID != 0 && SkillConfigMgr.Instance.GetRandomSkillLibraryConfigById((uint)level.SkillID) is { } skill
                ? (skill.Name, skill.Desc)
            : (null, null);
        return name == null ? null : $"{name}{UiCaptions.Translate("：|: ")}{desc}";
    }

    static BianShenSkillLvUpConfig? Changed(WuXueLevelUpConfigData level) =>
        BianShenConfigMgr.Instance.GetBianShenSkillLvUpConfig((uint)level.Level, (uint)level.BianShenID, (uint)level.BianShenSkillPos);

    public static void ShowDetail(WuXueInfo art)
    {
        if (art.WuXueBaseConfigData.WuXueType == WuXueConfigType.ZhaoShi)
            Ui.Open<WuXueZhaoShiDetailUI>(window => window.OnInit(art));
        else
            GameEvent.Get<IWuXueUI>().ShowWuXueDetailUI(art.WuXueID);
    }
}
