namespace Engine;

/// <summary>Everything that the clips of one animator move, each member once, however many clips share it.</summary>
sealed class AnimPose(Node root)
{
    readonly record struct Drive(AnimTrack Track, AnimTarget Target);

    readonly List<AnimTarget> targets = [];
    readonly Dictionary<(int Node, string Member), AnimTarget?> known = [];
    readonly Dictionary<AnimClip, Drive[]> drives = [];

    /// <summary>Back to the pose of the template; names are looked up anew.</summary>
    public void Reset()
    {
        foreach (var target in targets)
            if (target.Alive)
                target.Write(target.Rest);
        drives.Clear();
        foreach (var (key, target) in known)
            if (target is null || !target.Alive)
                known.Remove(key);
        targets.RemoveAll(target => !target.Alive);
    }

    /// <summary>From now on `Apply` mixes from the present pose.</summary>
    public void Hold()
    {
        foreach (var target in targets)
            target.From = target.Now;
    }

    public void Apply(AnimClip clip, float time, float mix)
    {
        if (!drives.TryGetValue(clip, out var all))
            drives.Add(clip, all = Bind(clip));
        foreach (var target in targets)
            target.Aim = target.Rest;
        foreach (var (track, target) in all)
        {
            if (!target.Alive)
                continue;
            if (track.OfAssets)
            {
                if (track.AssetAt(time) is { } path)
                    target.WriteAsset(path);
                continue;
            }
            var value = track.At(time);
            if (track.Part < 0)
                target.Aim = new(value);
            else
                target.Aim[track.Part] = value;
        }
        foreach (var target in targets)
            if (target.Alive)
                target.Write(mix >= 1 ? target.Aim : Vector4.Lerp(target.From, target.Aim, mix));
    }

    Drive[] Bind(AnimClip clip)
    {
        var all = new List<Drive>();
        foreach (var track in clip.Tracks)
        {
            if (track.Node.Length == 0)
                Add(root, track, all);
            else
                Walk(root, track, all);
        }
        return [.. all];
    }

    void Walk(Node node, AnimTrack track, List<Drive> into)
    {
        if (node.Name == track.Node)
            Add(node, track, into);
        foreach (var child in node.Kids)
            Walk(child, track, into);
    }

    void Add(Node node, AnimTrack track, List<Drive> into)
    {
        var key = (node.Id, track.Member);
        if (!known.TryGetValue(key, out var target))
        {
            target = AnimTarget.Find(node, track.Member);
            known.Add(key, target);
            if (target is not null)
                targets.Add(target);
        }
        if (target is not null)
            into.Add(new(track, target));
    }
}
