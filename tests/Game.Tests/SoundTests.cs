namespace Game.Tests;

[Collection("game")]
public class SoundTests
{
    static IEnumerable<SoundSource> Music => AudioSys.Instance.GetAudioSourceRoot().AllBelow<SoundSource>()
        .Where(source => source.Playing && source.Group == AudioSys.Instance.MixMgr.GetGroup(GameAudioMixType.UIBgm));

    [Fact]
    public void Music_that_was_turned_off_stays_silent_through_the_next_login()
    {
        GameRun.Enter("quiet");
        GameRun.Until(() => Music.Any(source => !source.Mute), "music");
        Toggle("m_toggleMusic");
        Assert.All(Music, source => Assert.True(source.Mute));
        GameRun.Leave();
        Dev.Step(90);
        Assert.NotEmpty(Music);
        Assert.All(Music, source => Assert.True(source.Mute));
        GameRun.Enter("quiet");
        Toggle("m_toggleMusic");
        Assert.All(Music, source => Assert.False(source.Mute));
        GameRun.Leave();
    }

    static void Toggle(string name)
    {
        GameRun.Click("m_btnHead");
        GameRun.Until<PersonSettingUI>();
        GameRun.Click(name);
        Ui.Close<PersonSettingUI>();
        Dev.Step(2);
    }
}
