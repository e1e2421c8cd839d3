namespace BattleCore;

public static class FProtoUtil
{
    public static BattleFrameCmd BuildFrameCmdData(FrameCmdType cmdType)
    {
        var cmd = new BattleFrameCmd { Type = (byte)cmdType };
        cmd.create();
        return cmd;
    }
}
