using System.Runtime.CompilerServices;

namespace engine.scene;

// Where the object is. Moving marks it and everything below; what is asked for is worked out then.
public sealed partial class Node
{
    private Vector3 position;
    private Vector3 scale = Vector3.One;
    private Quaternion rotation = Quaternion.Identity;
    private Matrix4x4 world = Matrix4x4.Identity;
    private Rect? rect;
    private Freshness pose = Freshness.Stale;
    private bool turned, shifted;

    // Drifted: out of date, too, but only by a shift that the movers know of.
    private enum Freshness : byte { Fresh, Drifted, Stale }

    /// <summary>Rises whenever the world matrix or the rectangle was worked out anew.</summary>
    internal int PoseStamp;

    /// <summary>Rises with it unless all is as it was, only at another place.</summary>
    internal int ShapeStamp;

    /// <summary>Rises whenever an object of any scene moves, unless it only drifts.</summary>
    internal static int Moves { get; private set; }

    /// <summary>Rises whenever an object drifts: what shows it follows without being looked at.</summary>
    internal static int Drifts { get; private set; }

    /// <summary>Where it stands among the movers, if it is one.</summary>
    internal int Mover;

    /// <summary>Nothing hangs on its place, and a step of its own is as long in the world.</summary>
    internal bool CanDrift => shifted && children is null or { Count: 0 };

    /// <summary>The top of a 3D space: what hangs below starts at the world's origin and has no rectangle.</summary>
    internal bool IsSpace { get; set; }

    /// <summary>Its rectangle. Objects of a 3D space have none until someone asks.</summary>
    public Rect Rect
    {
        get
        {
            if (rect == null) NeedRect();
            return rect!;
        }
    }

    /// <summary>Tells without making one.</summary>
    public bool HasRect => rect != null;

    /// <summary>The place of its pivot, seen from the pivot of its parent.</summary>
    public Vector3 Position
    {
        get
        {
            if (rect != null) Refresh();
            return position;
        }
        set
        {
            if (rect != null)
            {
                Refresh();
                rect.Shift(new Vector2(value.X - position.X, value.Y - position.Y));
            }
            position = value;
            Moved();
        }
    }

    public Vector3 Scale
    {
        get => scale;
        set
        {
            if (scale == value) return;
            scale = value;
            turned = rotation != Quaternion.Identity || scale != Vector3.One;
            Moved();
        }
    }

    public Quaternion Rotation
    {
        get => rotation;
        set
        {
            if (rotation == value) return;
            rotation = value;
            turned = rotation != Quaternion.Identity || scale != Vector3.One;
            Moved();
        }
    }

    /// <summary>The rotation in degrees, 0 to 360: turned about z, then x, then y.</summary>
    public Vector3 Euler
    {
        get => Pose.ToEuler(rotation);
        set => Rotation = Pose.FromEuler(value);
    }

    /// <summary>The matrix that leads from the object's own space into the world.</summary>
    public ref readonly Matrix4x4 World
    {
        get
        {
            Refresh();
            return ref world;
        }
    }

    public Vector3 WorldPosition
    {
        get => World.Translation;
        set => Position = ParentWorld is { } above && Matrix4x4.Invert(above, out var back) ? Vector3.Transform(value, back) : value;
    }

    public Quaternion WorldRotation
    {
        get
        {
            var all = rotation;
            for (var above = IsSpace ? null : Parent; above != null; above = above.IsSpace
                ? null
                : above.Parent)
                all = above.rotation * all;
            return all;
        }
        set => Rotation = Parent != null && !IsSpace ? Quaternion.Inverse(Parent.WorldRotation) * value : value;
    }

    /// <summary>The direction into which it looks.</summary>
    public Vector3 Forward => Vector3.Transform(Vector3.UnitZ, WorldRotation);

    private Matrix4x4? ParentWorld => Parent != null && !IsSpace ? Parent.World : null;

    /// <summary>Turns the object so that it looks at a point of the world.</summary>
    public void LookAt(Vector3 point, Vector3? up = null) =>
        WorldRotation = Pose.Look(point - WorldPosition, up ?? Vector3.UnitY);

    internal void NeedRect()
    {
        if (rect != null) return;
        rect = new Rect(this);
        rect.Shift(new Vector2(position.X, position.Y));
        Moved();
        if (!IsSpace && Parent is { IsSpace: false }) Parent.NeedRect();
    }

    // What comes below a rectangle is measured by rectangles, too, down to the spaces.
    private void NeedRects()
    {
        if (IsSpace) return;
        NeedRect();
        if (children == null) return;
        foreach (var child in children) child.NeedRects();
    }

    /// <summary>Marks the pose of the object and of all below as out of date.</summary>
    internal void Moved()
    {
        if (pose == Freshness.Stale) return;
        pose = Freshness.Stale;
        Moves++;
        if (ActiveInScene && (Group != null || Aspect != null || rect is { Fits: true }))
            App.Running?.Part<LayoutPass>().Move(this);
        if (children == null) return;
        for (var i = 0; i < children.Count; i++) children[i].Moved();
    }

    /// <summary>Marks that nothing but its place within the parent has changed.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    internal void Drift(Vector2 by)
    {
        if (pose == Freshness.Stale) return;
        if (!Movers.Shift(this, by))
        {
            Moved();
            return;
        }
        pose = Freshness.Drifted;
        Drifts++;
    }

    internal void Refresh()
    {
        if (pose == Freshness.Fresh) return;
        var above = IsSpace ? null : Parent;
        above?.Refresh();
        if (rect != null)
        {
            var place = rect.Resolve(above?.rect, out var resized);
            (position.X, position.Y) = (place.X, place.Y);
            if (resized) ShapeStamp++;
        }
        if (!turned && above is null or { shifted: true })
        {
            // Most objects are neither turned nor scaled: their matrix differs from
            // the parent's in its place only.
            if (!shifted)
            {
                world = Matrix4x4.Identity;
                ShapeStamp++;
            }
            shifted = true;
            world.Translation = above == null ? position : above.world.Translation + position;
        }
        else
        {
            var before = world;
            world = turned
                ? Turned(above)
                : above!.world with { Translation = Vector3.Transform(position, above.world) };
            if (world.X != before.X || world.Y != before.Y || world.Z != before.Z) ShapeStamp++;
            shifted = false;
        }
        pose = Freshness.Fresh;
        PoseStamp++;
    }

    private Matrix4x4 Turned(Node? above)
    {
        var own = Matrix4x4.CreateFromQuaternion(rotation);
        own.X *= scale.X;
        own.Y *= scale.Y;
        own.Z *= scale.Z;
        own.Translation = position;
        return above != null ? own * above.world : own;
    }
}
