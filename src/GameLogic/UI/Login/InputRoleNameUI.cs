namespace GameLogic;

public sealed class InputRoleNameUI : UIWindow;
