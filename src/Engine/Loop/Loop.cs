namespace Engine;

/// <summary>One frame, its phases in their fixed order.</summary>
static class Loop
{
    public static void Frame(float seconds)
    {
        Time.Advance(seconds);
        Input.Read(Devices.Current.Poll());
        App.RunPosted();
        Time.RunFixedSteps();
        Pointers.Route();
        Pass.Run(PassKind.Update);
        Processes.Run();
        Pass.Move(late: false);
        Pass.Run(PassKind.Late);
        Later.RunOnce();
        Layout.Run();
        Canvas.RebuildAll();
        Pass.Move(late: true);
        if (Haste.Draws)
            Drawing.Run();
        else
            Pass.TidyAll();
        Processes.RunEndOfFrame();
        Dev.EndFrame();
        if (Haste.Draws)
            Devices.Current.Present();
    }
}
