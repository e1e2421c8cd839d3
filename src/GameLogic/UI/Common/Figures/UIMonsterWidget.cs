namespace GameLogic;

/// <summary>A monster of a little fight that takes place inside a window.</summary>
public sealed class UIMonsterModel : UIModel
{
    const string Wounded = "hit";

    public override ActorType GetActorType() => ActorType.eUIMonster;

    public UIMonsterModel(Node modelRoot)
        : base(modelRoot) => Create(false, ModelType.MainModelType);

    public void UpdateDisplayInfo(uint modelID)
    {
        Animator.SetInteger(AnimatorParamDefine.ImpactId, 0);
        Play(modelID, AnimatorParamDefine.Moving, false, 1);
    }

    public void UpdateDisplayMove(uint modelID) => Play(modelID, AnimatorParamDefine.Moving, true, 1);

    public void UpdateDisplayDeath(uint modelID) => Play(modelID, AnimatorParamDefine.Death, true, 2);

    public void CancelDisplayDeath(uint modelID) => Play(modelID, AnimatorParamDefine.Death, false, 1);

    /// <summary>It flinches for as long as the hero takes to strike again.</summary>
    public void UpdateDisplayImpact(uint modelID)
    {
        Animator.SetInteger(AnimatorParamDefine.ImpactId, 1);
        if (HuntConfigMgr.Instance.GetHuntFunctionConfig(HuntFunctionType.CHARA_ATK_SPD) is { Value: > 0 } pause)
            Animator.SetAllAnimSpeed(Animator.GetAnimeLength(Wounded) / pause.Value);
        Display.DisplayInfo.SetHuntMonsterDisplay(modelID);
    }

    void Play(uint modelID, int param, bool value, float speed)
    {
        Animator.SetBool(param, value);
        Animator.SetAllAnimSpeed(speed);
        Display.DisplayInfo.SetHuntMonsterDisplay(modelID);
    }
}

public sealed partial class UIMonsterWidget : UIModelWidget
{
    UIMonsterModel m_uiMonster = null!;

    protected override GameActor Actor => m_uiMonster;
    protected override float FirstScale => 200;

    protected override void MakeActor() => m_uiMonster = new(ModelRoot);

    public void UpdateMonsterInfo(uint modelID) => m_uiMonster.UpdateDisplayInfo(modelID);

    public void UpdateMonsterMove(uint modelID) => m_uiMonster.UpdateDisplayMove(modelID);

    public void UpdateMonsterImpact(uint modelID) => m_uiMonster.UpdateDisplayImpact(modelID);

    public void UpdateMonsterDeath(uint modelID) => m_uiMonster.UpdateDisplayDeath(modelID);

    public void CancelMonsterDeath(uint modelID) => m_uiMonster.CancelDisplayDeath(modelID);

    public void ChangeScale(float scale) => ModelRoot.LocalScale = new(scale);
}
