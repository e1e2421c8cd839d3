namespace GameLogic;

public sealed class ChatSys : BaseLogicSys<ChatSys>;
