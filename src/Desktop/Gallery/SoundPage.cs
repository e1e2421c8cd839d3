/*
 * Plays demo clips through a single SoundSource. Each button loads its clip, starts it and reports
 * the length or that it is missing; the stop button and the volume slider act on the same source.
 */
using Engine;

namespace Desktop.Gallery;

sealed class SoundPage : IPage
{
    static readonly string[] clips = ["2", "3", "4", "235", "240", "250", "261", "288", "295", "302", "311", "401", "404", "408", "414"];

    public string Name => "声音";

    public void Build(Node page)
    {
        var source = page.Add<SoundSource>();
        var said = Make.Text(page, "", 0, 520, 528, 30, 18, Make.Faint);
        Make.Head(page, "SoundClip", 0);
        for (var i = 0; i < clips.Length; i++)
        {
            // A copy for each turn, because the handler runs long after the loop, when i is
            // already past the end of the array.
            var name = clips[i];
            Make.Button(page, "secondary", name, i % 3 * 178, 30 + i / 3 * 74, 168, 62, () =>
            {
                source.Clip = Assets.Load<SoundClip>("Audio/Demo/" + name);
                source.Play();
                said.Content = source.Clip == null ? $"{name}: 没有 missing" : $"{name}: {source.Clip.Length:0.0} s";
            });
        }
        Make.Button(page, "danger", "停 Stop", 0, 440, 168, 62, source.Stop);

        var track = Make.Part(page, "bar-track", 200, 458, 320, 26, catches: true);
        track.Node.Name = "volume";
        var volume = track.Node.Add<Slider>();
        volume.Max = 2;
        var knob = Make.Part(track.Node, "knob", 0, 0, 42, 42).Node;
        // Moves the anchor from the upper left to the middle of the track's left end, with the
        // knob centred on it.
        knob.AnchorLow = new(0, 0.5f);
        knob.AnchorHigh = new(0, 0.5f);
        knob.Pivot = new(0.5f);
        knob.Anchored = default;
        volume.Handle = knob;
        // Max comes first, so 1 is the middle of the range. Changed is hooked up afterwards, so
        // this start value does not touch the source.
        volume.Value = 1;
        volume.Changed.Add(loud => source.Volume = loud);
    }
}
