namespace GameLogic;

public sealed class SkillEditorCameraMgr : BaseLogicSys<SkillEditorCameraMgr>;
