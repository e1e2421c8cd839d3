namespace Engine.Tests;

public class SoundTests : EngineTest
{
    const int Rate = 1000;

    static SoundClip Steps(int frames, short value = 0) =>
        SoundClip.Of([.. Enumerable.Range(0, frames * 2).Select(i => value != 0 ? value : (short)(i / 2 * 100))], Rate);

    [Fact]
    public void A_loop_closes_on_the_exact_sample()
    {
        var voices = new Voices(Rate);
        voices.Play(Steps(30), loop: true);
        var mixed = new float[200];
        voices.Mix(mixed);
        for (var i = 20; i < 100; i++)
            Assert.Equal(i % 30 * 100 / 32768f, mixed[i * 2], 1e-4f);
    }

    [Fact]
    public void A_piece_goes_on_where_it_was_left_and_a_quicker_one_is_shorter()
    {
        var voices = new Voices(Rate);
        voices.Play(Steps(145), loop: false, from: 0.125f, pace: 2);
        var mixed = new float[40];
        voices.Mix(mixed);
        for (var i = 0; i < 10; i++)
            Assert.Equal((125 + 2 * i) * 100 / 32768f, mixed[i * 2], 1e-4f);
        Assert.Equal(0, mixed[20]);

        var source = new Node("song").Add<SoundSource>();
        source.Clip = Steps(2000);
        source.Loop = true;
        source.Play(from: 1.5f);
        Dev.Step(6);
        Assert.InRange(source.At, 1.55f, 1.7f);
    }

    [Fact]
    public void What_is_on_the_left_is_heard_there()
    {
        var voices = new Voices(Rate);
        voices.Adjust(voices.Play(Steps(50, 8000), loop: false), 1, -1);
        var mixed = new float[40];
        voices.Mix(mixed);
        Assert.InRange(mixed[1], 0.01f, mixed[0] / 2);
    }

    [Fact]
    public void A_sound_ends_by_itself_and_a_loud_sum_is_limited()
    {
        var voices = new Voices(Rate);
        var ids = Enumerable.Range(0, 5).Select(_ => voices.Play(Steps(50, 20000), loop: false)).ToArray();
        foreach (var id in ids)
            voices.Adjust(id, 2);
        var mixed = new float[80];
        voices.Mix(mixed);
        Assert.InRange(mixed.Max(), 0.9f, 1);
        Assert.True(voices.Playing(ids[0]));
        voices.Mix(mixed);
        Assert.False(voices.Playing(ids[0]));
    }

    [Fact]
    public void What_no_device_asks_for_does_not_pile_up()
    {
        var voices = new Voices(Rate);
        var (song, first) = (voices.Play(Steps(50), loop: true), voices.Play(Steps(50), loop: false));
        for (var i = 0; i < 1000; i++)
            voices.Play(Steps(50), loop: false);
        Assert.Equal((true, false), (voices.Playing(song), voices.Playing(first)));
    }

    [Fact]
    public void Without_a_device_a_source_ends_after_its_length_in_real_time()
    {
        var source = new Node("bell").Add<SoundSource>();
        source.Clip = Steps(200);
        source.Play();
        Time.Scale = 0;
        Dev.Step(6);
        Assert.True(source.Playing);
        Dev.Step(10);
        Assert.False(source.Playing);
        source.Loop = true;
        source.Play();
        Dev.Step(30);
        Assert.True(source.Playing);
        source.Stop();
        Assert.False(source.Playing);
        Time.Scale = 1;
    }

    [Fact]
    public void A_mixer_finds_exactly_one_group_for_a_path()
    {
        Put("Resources/mix.mix", """{"groups":{"Bgm/UIBgm":1,"UI/Button":0.8}}""");
        var mixer = Assets.Load<Mixer>("mix")!;
        Assert.Equal(0.8f, Assert.Single(mixer.Match("UI/Button")).Volume);
        Assert.Empty(mixer.Match("UI"));
    }
}
