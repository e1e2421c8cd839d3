namespace BattleCore;

/// <summary>An element that only the presentation plays: the battle tells it when to.</summary>
public abstract class SkillVisualProxyHandle<TElemType>(TElemType elemData) : SkillTemplateHandle<TElemType>(elemData)
    where TElemType : SkillElemData
{
    public override void OnStart(SkillPlayData playData, SkillTriggleEvent eventType) =>
        HostCall.Guard(
            "[Exception]SkillPlayVisualInterface.OnHandleStart. skillId:{0}.",
            m_skillId,
            playData.VisualInterface.OnHandleStart,
            m_handleGID
        );

    public override void OnStop() =>
        HostCall.Guard(
            "[Exception]SkillPlayVisualInterface.OnHandleStop. skillId:{0}.",
            m_skillId,
            m_playData.VisualInterface.OnHandleStop,
            m_handleGID
        );

    public override void OnDestroy() =>
        HostCall.Guard(
            "[Exception]SkillPlayVisualInterface.OnHandleDestroy. skillId:{0}.",
            m_skillId,
            m_playData.VisualInterface.OnHandleDestroy,
            m_handleGID
        );
}

public class SkillEffectHandle(SkillElemEffect elemData) : SkillVisualProxyHandle<SkillElemEffect>(elemData)
{
    public override void OnInit() =>
        HostCall.Guard(
            "[Exception]SkillPlayVisualInterface.OnCreateEffectHandle. skillId:{0}.",
            m_skillId,
            m_playData.VisualInterface.OnCreateEffectHandle,
            m_handleGID,
            m_elemData
        );
}

public class SkillLineEffectHandle(SkillElemLineEffect elemData) : SkillVisualProxyHandle<SkillElemLineEffect>(elemData)
{
    public override void OnInit() =>
        HostCall.Guard(
            "[Exception]SkillPlayVisualInterface.OnCreateLineEffectHandle. skillId:{0}.",
            m_skillId,
            m_playData.VisualInterface.OnCreateLineEffectHandle,
            m_handleGID,
            m_elemData
        );
}

public class SkillSoundHandle(SkillElemSound elemData) : SkillVisualProxyHandle<SkillElemSound>(elemData)
{
    public override void OnInit() =>
        HostCall.Guard(
            "[Exception]SkillPlayVisualInterface.OnCreateSoundHandle. skillId:{0}.",
            m_skillId,
            m_playData.VisualInterface.OnCreateSoundHandle,
            m_handleGID,
            m_elemData
        );
}
