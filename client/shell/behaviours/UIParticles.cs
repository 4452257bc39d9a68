namespace client.shell.behaviours;

/// <summary>
/// Lets small pictures fly: petals, coins, snow. Their objects are made once and used again and again.
/// </summary>
public sealed class UIParticles : Component
{
    private const int FountainAngle = 60;

    private readonly List<Particle> liveParticles = [];
    private readonly Queue<Particle> deadParticles = [];
    private double lastSpawn;
    private bool initialized;

    /// <summary>Each particle takes one of them.</summary>
    public Sprite[] Sprites = [];

    /// <summary>What a particle looks like; its image gets the picture and the colour.</summary>
    public Func<Image> Prototype = () => new Image { TakesClicks = false };

    /// <summary>Units a second.</summary>
    public float MinSpeed, MaxSpeed;
    public float MinSize = 1, MaxSize = 1;

    /// <summary>Seconds that a particle lives, and seconds between two new ones.</summary>
    public float LifeTime = 1, EmissionSpeed = 0.1f;

    /// <summary>The most there are at a time.</summary>
    public int Count = 100;
    public ParticleType Type;

    /// <summary>Size and colour over a life, from 0 to 1.</summary>
    public Curve? SizeCurve;
    public Gradient? ColorCurve;

    /// <summary>How much snow sways.</summary>
    public float SnowTurbulence = 1;

    protected override void OnEnabled()
    {
        if (initialized) return;
        initialized = true;
        for (var i = 0; i < Count; i++)
        {
            var image = Prototype();
            image.Node.SetParent(Node);
            image.Node.Active = false;
            deadParticles.Enqueue(new Particle(image));
        }
    }

    protected override void OnFrame()
    {
        if (Clock.Now - lastSpawn > EmissionSpeed)
        {
            lastSpawn = Clock.Now;
            if (deadParticles.TryDequeue(out var next)) Emit(next);
        }
        for (var i = liveParticles.Count - 1; i >= 0; i--)
            if (!Advance(liveParticles[i]))
            {
                deadParticles.Enqueue(liveParticles[i]);
                liveParticles.RemoveAt(i);
            }
    }

    private static float Draw(float from, float to) => from + (to - from) * Chance.Source.NextSingle();

    private void Emit(Particle particle)
    {
        var angle = Type switch
        {
            ParticleType.TopCircle =>
                float.DegreesToRadians(90 + Chance.Source.Next(-FountainAngle, FountainAngle)),
            ParticleType.Falling or ParticleType.Snow => -MathF.PI / 2,
            _ => Draw(0, MathF.Tau),
        };
        var half = Rect.Size / 2;
        particle.Life = 0;
        particle.Speed = new Vector2(MathF.Cos(angle), MathF.Sin(angle)) * Draw(MinSpeed, MaxSpeed);
        particle.Size = Draw(MinSize, MaxSize);
        particle.Turbulence = Type == ParticleType.Snow ? SnowTurbulence : 0;
        var node = particle.Image.Node;
        node.Rect.AnchoredPosition = Type switch
        {
            ParticleType.Falling or ParticleType.Snow => new Vector2(Draw(-half.X, half.X), 0),
            ParticleType.Rect => new Vector2(Draw(-half.X, half.X), Draw(-half.Y, half.Y)),
            _ => Vector2.Zero,
        };
        node.Scale = new Vector3(particle.Size);
        if (Sprites.Length > 0) particle.Image.Sprite = Sprites.RandomItem();
        node.Active = true;
        liveParticles.Add(particle);
    }

    // False at the end of its life.
    private bool Advance(Particle particle)
    {
        var node = particle.Image.Node;
        particle.Life += Clock.Delta;
        if (particle.Life > LifeTime)
        {
            node.Active = false;
            return false;
        }
        var t = particle.Life / LifeTime;
        var move = particle.Speed * Clock.Delta;
        if (particle.Turbulence != 0)
        {
            move.X += MathF.Sin(t * particle.Turbulence) * particle.Size * 0.5f;
            node.Euler = new Vector3(0, 0, t * 360);
        }
        node.Rect.AnchoredPosition += move;
        if (SizeCurve != null) node.Scale = new Vector3(SizeCurve.At(t));
        if (ColorCurve != null) particle.Image.Color = ColorCurve.At(t);
        return true;
    }

    private sealed class Particle(Image image)
    {
        public Image Image => image;
        public Vector2 Speed;
        public float Life, Size, Turbulence;
    }
}
