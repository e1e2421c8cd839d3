using static GameLogic.UiCaptions;

namespace GameLogic;

/// <summary>What they call their master, what that gives, and what they want today.</summary>
public sealed partial class PetTamingPage : ChildPageBase
{
    static PetDomesticateData Taming => Game.Me!.PetData.Taming;

    public override void Refresh()
    {
        if (Taming.Row is not { } row)
            return;
        var next = Taming.Next;
        m_imgOffice.Set(row.Icon);
        m_textOffice.Set(row.Name);
        m_progress.Show(next.Exists);
        m_progress.SetVale(Taming.Value, next.Price.Sum);
        m_btnLevelUp.Show(next is { Exists: true, May: true });
        m_textWhy.SetOrHide(
            !next.Exists ? Ui.GetText(ID_LABEL_MAX_LEVEL)
            : next.May ? null
            : Ui.GetText(ID_LABEL_WUXUE_NEED_ROLE_LV, Taming.NextRow?.MinRoleLv ?? 0)
        );
        m_btnLevelUp.Gray(Taming.Value < next.Price.Sum);
        m_dot.Show(next is { Exists: true, May: true } && Taming.Value >= next.Price.Sum);
        m_stats.Fill(Gains(row, Taming.NextRow), (tile, gain) => tile.Set(gain.Icon, gain.Name, gain.Now, gain.More));
        m_tasks.Fill(Taming.GetTaskList(), (line, task) =>
        {
            if (PetConfigMgr.Instance.GetPetDomesticateTaskConfig(task.TaskID) is not { } wish)
                return;
            bool done = task.CompleteTime != 0;
            line.m_textName.Set(wish.Name);
            line.m_textDesc.Set(wish.Desc);
            var gain = BootyConfigMgr.Instance.GetBootyConfigByBootyID((int)wish.BootyID) is [var first, ..]
                ? BootyHelper.GetBaseShowData(first)
                : null;
            line.m_textGain.Set($"{gain?.ItemName} +{gain?.Num}");
            line.m_textProgress.Show(!done);
            line.m_textProgress.SetNeed(task.Progress, wish.MaxProgress);
            line.m_claim.Show(done);
            line.m_claim.Set(task.HaveReceive != 0 ? null : new(ID_LABEL_ACHIEVE_GET, Dot: true), () =>
                PetNetMgr.Instance.PetDomesticateTaskReq(task.TaskID, won => Thank(line.m_tfJoy, won))
            );
        });
    }

    /// <summary>What it has brought is shown when their joy has arrived.</summary>
    void Thank(Node joy, CSBootyAwardList won)
    {
        if (Visible)
            RunSteps(Fly(joy, won));
        else
            Ui.ShowAwards(won);
    }

    /// <summary>Their joy runs to the bar, which shines where it ends now.</summary>
    IEnumerable<float> Fly(Node joy, CSBootyAwardList won)
    {
        const float burst = 0.15f,
            flight = 0.3f,
            shine = 0.35f;
        var start = joy.Position;
        var bar = m_progress.m_imgProgress;
        try
        {
            AudioSys.GameMgr.PlayUISoundEffect(SysEffectSoundID.SysSoundHuntXiuLian);
            SetEffect(joy, CommonEffectID.EffectHuntExpShow);
            yield return burst;
            m_tfShine.MoveTo((bar.Fill - 0.5f) * bar.Node.Rect.W, 0);
            SetEffect(joy, CommonEffectID.EffectHuntExpFly);
            Tween.Run(joy, flight, t => joy.Position = Vector3.Lerp(start, m_tfShine.Position, t)).Real();
            yield return flight;
            SetEffect(m_tfShine, 0u);
            SetEffect(m_tfShine, CommonEffectID.EffectHuntSlider);
            yield return shine;
        }
        finally
        {
            SetEffect(joy, 0u);
            joy.Position = start;
            Ui.ShowAwards(won);
        }
    }

    /// <summary>The share of the master's strength first, then what it gives to whom.</summary>
    internal static IEnumerable<(string Icon, string Name, string Now, string? More)> Gains(
        DomesticateLevelConfig now,
        DomesticateLevelConfig? next
    )
    {
        yield return (
            "claw",
            Translate("宠物伤害|Pet damage"),
            Percent(now.Domesticateinherit),
            More(next?.Domesticateinherit - now.Domesticateinherit)
        );
        yield return (
            "pet",
            Translate("宠物属性|Pet attributes"),
            Percent(now.DomesticateCoefficient),
            More(next?.DomesticateCoefficient - now.DomesticateCoefficient)
        );
        foreach (var (attr, i) in (next ?? now).Attr.Select((attr, i) => (attr, i)).Where(one => one.attr.DataType != 0))
        {
            var own = AttrHelper.Data(attr.DataType, attr.AddType, now.Attr[i].DataType == attr.DataType ? now.Attr[i].Value : 0);
            yield return (
                attr.DataType == (int)ActorAttrDataType.Damage ? "sword" : "heart",
                For(attr.AddToType) + AttrHelper.GetAttrDisplayInfo(own)?.attrName,
                Ui.AttrValue(own),
                next == null ? null : "+" + Ui.AttrValue(AttrHelper.Data(attr.DataType, attr.AddType, attr.Value - own.Value))
            );
        }
    }

    static string Percent(float share) => FormattableString.Invariant($"{share * 100:0.#}%");

    static string? More(float? share) => share > 0 ? "+" + Percent(share.Value) : null;

    static string For(uint whom) =>
        (PetFeaturesType)whom switch
        {
            PetFeaturesType.FEATURE_TYPE_SELF => Ui.GetText(ID_PET_SKILL_DES_TO_PET),
            PetFeaturesType.FEATURE_TYPE_SELF_OWER => Ui.GetText(ID_PET_SKILL_DES_TO_PET_AND_PLAYER),
            _ => "",
        };

    void OnClickLevelUpBtn()
    {
        if (Taming.Value < Taming.Next.Price.Sum)
            UISys.Mgr.ShowTipMsg(Translate("先做完它们今天想要的|Do what they want today first"));
        else
            PetNetMgr.Instance.DomesticateLevelUpReq(() => Ui.Open<PetDomesticateLevelUpResultUI>(window => window.ShowProInfo()));
    }
}

/// <summary>The new name, and what it gives.</summary>
public sealed partial class PetDomesticateLevelUpResultUI : PanelWindow
{
    public void ShowProInfo()
    {
        if (Game.Me?.PetData.Taming.Row is not { } row)
            return;
        SetEffect(m_tfLight, CommonEffectID.EffectPetSkillCompoundSucceed);
        m_imgDomesticateOffice.Set(row.Icon);
        m_textDomesticateOffice.Set(row.Name);
        m_stats.Fill(PetTamingPage.Gains(row, null), (line, gain) =>
        {
            line.m_textName.Set(gain.Name);
            line.m_textValue.Set(gain.Now);
        });
    }
}
