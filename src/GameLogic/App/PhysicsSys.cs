namespace GameLogic;

/// <summary>Holds the place of physics in the order of the systems; the engine does the work.</summary>
public sealed class PhysicsSys : BaseLogicSys<PhysicsSys>;
