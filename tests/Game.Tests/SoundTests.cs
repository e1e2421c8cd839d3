namespace Game.Tests;

[Collection("game")]
public class SoundTests
{
    static IEnumerable<SoundSource> Music => Heard(GameAudioMixType.UIBgm);

    static IEnumerable<SoundSource> Heard(GameAudioMixType type) =>
        AudioSys
            .Instance.GetAudioSourceRoot()
            .AllBelow<SoundSource>()
            .Where(source => source.Playing && source.Group == AudioSys.Instance.MixMgr.GetGroup(type));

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

    [Fact]
    public void A_song_that_was_only_passed_by_goes_on_where_it_was_left()
    {
        var audio = AudioSys.GameMgr;
        audio.PlayWantedBgm(SysMusicID.Market);
        Dev.Step(240);
        audio.PlayWantedBgm(SysMusicID.Island);
        Dev.Step(90);
        audio.PlayWantedBgm(SysMusicID.Market); // the hub between two of its windows
        audio.PlayWantedBgm(SysMusicID.Island);
        Dev.Step(90);
        audio.PlayWantedBgm(SysMusicID.Market);
        Dev.Step(90);
        Assert.InRange(Assert.Single(Music).At, 4, 7);
        audio.PlayWantedBgm(SysMusicID.Login);
    }

    [Fact]
    public void Without_sounds_the_music_plays_and_loops_come_back_with_them()
    {
        GameRun.Enter("noiseless");
        GameRun.Until(() => Music.Any() && Heard(GameAudioMixType.UIEffect).Any(), "music and waves");
        Toggle("m_toggleSound");
        Assert.Contains(Music, source => !source.Mute);
        Assert.NotEmpty(Heard(GameAudioMixType.UIEffect));
        Assert.All(Heard(GameAudioMixType.UIEffect), source => Assert.True(source.Mute));
        Toggle("m_toggleSound");
        Assert.Contains(Heard(GameAudioMixType.UIEffect), source => !source.Mute);
        GameRun.Leave();
    }

    [Fact]
    public void Waves_are_heard_only_while_the_level_page_lies_open()
    {
        GameRun.Enter("waves");
        GameRun.Until(() => Waves, "waves");
        Ui.Open<PersonSettingUI>();
        Dev.Step(2);
        Assert.False(Waves);
        Ui.Close<PersonSettingUI>();
        Dev.Step(2);
        Assert.True(Waves);
        Ui.Open<KitGalleryUI>(); // it fills the screen
        Dev.Step(2);
        Assert.False(Waves);
        Ui.Close<KitGalleryUI>();
        Dev.Step(2);
        Assert.True(Waves);
        GameRun.Leave();
        Assert.False(Waves);
    }

    [Fact]
    public void What_grows_has_a_sound_of_its_own_and_answers()
    {
        GameRun.Enter("listener");
        Ui.Open<WingMainUI>();
        GameRun.Until<WingMainUI>();
        UISys.Mgr.GetWindow<WingMainUI>()!.Cheer();
        Assert.True(AudioSys.GameMgr.IsAudioPlaying((uint)SysEffectSoundID.SysSoundWingUp));
        Assert.All(Enum.GetValues<SysEffectSoundID>().Where(sound => sound > SysEffectSoundID.SysSoundBagOpened), sound =>
            Assert.NotNull(AudioConfigMgr.Instance.GetSoundItemCfg((int)sound))
        );
        Ui.Close<WingMainUI>();
        Ui.Open<HorseMainUI>();
        GameRun.Until<HorseMainUI>();
        Dev.Step(2);
        GameRun.Click("m_stage");
        Assert.True(AudioSys.GameMgr.IsAudioPlaying((uint)SysEffectSoundID.SysSoundFirstMount));
        GameRun.Leave();
    }

    [Fact]
    public void Every_piece_is_decoded_to_its_end()
    {
        string[] files = Directory.GetFiles(Path.Combine(AppContext.BaseDirectory, "../../../content/Resources/Audio/Demo"), "*.ogg");
        Assert.NotEmpty(files);
        Assert.All(files, file =>
        {
            var clip = SoundClip.Read(File.ReadAllBytes(file), file, heard: true)!;
            for (int ready = 0; ready < clip.Frames; ready = clip.Ready)
                Assert.True(SpinWait.SpinUntil(() => clip.Ready > ready, TimeSpan.FromSeconds(30)));
        });
    }

    static bool Waves => AudioSys.GameMgr.IsAudioPlaying((uint)SysEffectSoundID.SysSoundMainLevelSeaWave);

    static void Toggle(string name)
    {
        GameRun.Click("m_head");
        GameRun.Until<PersonSettingUI>();
        GameRun.Click(name);
        Ui.Close<PersonSettingUI>();
        Dev.Step(90); // the piece before has faded out
    }
}
