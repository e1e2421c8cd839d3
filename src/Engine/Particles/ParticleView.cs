namespace Engine;

/// <summary>Runs a recipe at its node. Enabling starts it afresh.</summary>
public sealed class ParticleView : Renderer, IMoved
{
    const float Jump = 10,
        LongestStep = 0.05f;

    struct Particle
    {
        public Vector3 Position,
            Velocity;
        public float Age,
            Life,
            Turn,
            Spin,
            Scale;
    }

    readonly Mesh mesh = new();
    Particle[] particles = [];
    ParticleRecipe? recipe;
    float time,
        owed,
        strength,
        fading;
    bool running;

    public ParticleRecipe? Recipe
    {
        get => recipe;
        set
        {
            if (ReferenceEquals(recipe, value))
                return;
            // its copies must light and cover like the recipe's own
            if (value is not null && (Shared[0] is null || Shared[0] == recipe?.Material))
                Shared = [value.Material];
            recipe = value;
            if (Running)
                Play();
        }
    }

    public bool Emitting { get; set; } = true;
    public int Live { get; private set; }
    bool IMoved.Late => true;

    public void Play()
    {
        Clear();
        (running, strength, fading) = (true, 1, 0);
        if (recipe is { } r && particles.Length < r.Most)
            particles = new Particle[r.Most];
    }

    /// <summary>No new ones; those in the air end on their own.</summary>
    public void Stop() => running = false;

    /// <summary>No new ones; those in the air grow faint within this time.</summary>
    public void FadeOut(float seconds)
    {
        Stop();
        fading = 1 / MathF.Max(seconds, 1e-3f);
    }

    public void Clear() => (Live, time, owed) = (0, 0, 0);

    public void Advance(float seconds)
    {
        if (recipe is null || seconds <= 0 || !running && Live == 0)
            return;
        strength = MathF.Max(0, strength - fading * seconds);
        if (seconds > Jump)
        {
            Clear();
            Stop();
            return;
        }
        for (; seconds > 0; seconds -= LongestStep)
            Step(recipe, MathF.Min(seconds, LongestStep));
    }

    void Step(ParticleRecipe r, float seconds)
    {
        var unit = r.World ? Node.WorldScale.X : 1;
        for (var i = 0; i < Live; i++)
        {
            ref var p = ref particles[i];
            p.Age += seconds;
            if (p.Age >= p.Life)
            {
                p = particles[--Live];
                i--;
                continue;
            }
            p.Velocity.Y += r.Gravity * unit * seconds;
            p.Position += p.Velocity * seconds;
            p.Turn += p.Spin * seconds;
        }
        if (!running)
            return;
        var from = time;
        time += seconds;
        if (Emitting)
        {
            foreach (var (at, count) in r.Bursts)
                if (at >= from && at < time)
                    Emit(r, count);
            owed += r.Rate * MathF.Min(seconds, MathF.Max(0, r.Duration - from));
            Emit(r, (int)owed);
            owed -= (int)owed;
        }
        if (time < r.Duration)
            return;
        if (r.Loop)
            time = 0;
        else
            running = false;
    }

    void Emit(ParticleRecipe r, int count)
    {
        for (; count > 0 && Live < particles.Length; count--)
        {
            var way = Way(r.Spread);
            var position = r.Radius > 0 ? Way(360) * (r.Radius * MathF.Sqrt(Calc.Random(0f, 1f))) : default;
            var velocity = way * r.Speed.Pick();
            var scale = 1f;
            if (r.World)
                (position, velocity, scale) = (Node.ToWorld(position), Node.DirToWorld(velocity) * Node.WorldScale.X, Node.WorldScale.X);
            particles[Live++] = new()
            {
                Position = position,
                Velocity = velocity,
                Life = MathF.Max(r.Life.Pick(), 1e-3f),
                Turn = r.Turn.Pick(),
                Spin = r.Spin.Pick(),
                Scale = scale,
            };
        }
    }

    /// <summary>A direction within a cone round the up axis.</summary>
    static Vector3 Way(float spread)
    {
        var up = MathF.Cos(MathF.Min(spread / 2, 180) * MathF.PI / 180);
        var y = Calc.Random(up, 1f);
        var round = Calc.Random(0, MathF.Tau);
        var side = MathF.Sqrt(MathF.Max(0, 1 - y * y));
        return new(side * MathF.Cos(round), y, side * MathF.Sin(round));
    }

    private protected override void Switched(bool on)
    {
        if (on)
            Play();
        else
            Clear();
    }

    private protected override void Draw(Camera camera, List<DrawItem> into)
    {
        if (recipe is null || Live == 0)
            return;
        if (Devices.Draws)
            Build(recipe, camera);
        into.Add(Item(camera, mesh, MaterialAt(0), recipe.Sprite?.Texture, Matrix4x4.Identity));
    }

    void Build(ParticleRecipe r, Camera camera)
    {
        mesh.Corners.Clear();
        var (right, up) = (camera.Node.Right, camera.Node.Up);
        var uv = r.Sprite?.Uv ?? new(0, 0, 1, 1);
        var wide = r.Sprite is { Size: { Y: > 0 } size } ? size.X / size.Y : 1;
        var (world, scale) = r.World ? (Matrix4x4.Identity, 1f) : (Node.World, Node.WorldScale.X);
        foreach (ref readonly var p in particles.AsSpan(0, Live))
        {
            var age = p.Age / p.Life;
            var half = r.SizeAt(age) * p.Scale * scale / 2;
            var turn = p.Turn * MathF.PI / 180;
            if (r.Along)
            {
                var flight = r.World ? p.Velocity : Vector3.TransformNormal(p.Velocity, world);
                turn += MathF.Atan2(Vector3.Dot(flight, up), Vector3.Dot(flight, right));
            }
            var (sin, cos) = MathF.SinCos(turn);
            var x = (right * cos + up * sin) * (half * wide);
            var y = (up * cos - right * sin) * half;
            var at = Vector3.Transform(p.Position, world);
            var color = r.ColorAt(age);
            color.A *= strength;
            mesh.Corners.Add(
                new()
                {
                    Position = at - x + y,
                    Color = color,
                    Uv = new(uv.X, uv.Y),
                }
            );
            mesh.Corners.Add(
                new()
                {
                    Position = at + x + y,
                    Color = color,
                    Uv = new(uv.Z, uv.Y),
                }
            );
            mesh.Corners.Add(
                new()
                {
                    Position = at + x - y,
                    Color = color,
                    Uv = new(uv.Z, uv.W),
                }
            );
            mesh.Corners.Add(
                new()
                {
                    Position = at - x - y,
                    Color = color,
                    Uv = new(uv.X, uv.W),
                }
            );
        }
    }
}
