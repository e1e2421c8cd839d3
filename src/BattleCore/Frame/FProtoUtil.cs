namespace BattleCore;

public static class FProtoUtil
{
    public static BattleFrameCmd BuildFrameCmdData(FrameCmdType cmdType)
    {
        var cmd = new BattleFrameCmd { Type = (byte)cmdType };
        cmd.create();
        return cmd;
    }

    public static CSRelayPkg CreateRelayPkg(RelayCmd cmd)
    {
        var pkg = new CSRelayPkg();
        pkg.Head.Cmd = (byte)cmd;
        pkg.Body.create((int)cmd);
        return pkg;
    }
}
