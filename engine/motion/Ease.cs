namespace engine.motion;

/// <summary>Ways from one value to another. The first group shapes a tween's 0..1.</summary>
public static class Ease
{
    public static float Linear(float t) => t;
    public static float In(float t) => t * t;
    public static float Out(float t) => 1 - (1 - t) * (1 - t);
    public static float InOut(float t) => t * t * (3 - 2 * t);

    /// <summary>Goes a little beyond the end and comes back, as a card that is put down with a swing.</summary>
    public static float Settle(float t)
    {
        const float swing = 1.70158f;
        var rest = t - 1;
        return 1 + rest * rest * ((swing + 1) * rest + swing);
    }

    /// <summary>From a to b with t held within 0..1, slow at both ends.</summary>
    public static float SmoothStep(float a, float b, float t) => float.Lerp(a, b, InOut(Math.Clamp(t, 0, 1)));

    /// <summary>One step of at most <paramref name="step"/> towards the target.</summary>
    public static float Towards(float from, float to, float step) =>
        Math.Abs(to - from) <= step ? to : from + Math.Sign(to - from) * step;

    public static Vector3 Towards(Vector3 from, Vector3 to, float step)
    {
        var way = to - from;
        var length = way.Length();
        return length <= step || length == 0 ? to : from + way * (step / length);
    }

    /// <summary>
    /// Follows a target like a critically damped spring: as fast as it can without swinging past. The target
    /// is nearly reached after <paramref name="smoothTime"/>; the caller keeps the velocity between calls.
    /// </summary>
    public static float Damp(float current, float target, ref float velocity, float smoothTime,
        float maxSpeed, float delta)
    {
        if (delta <= 0)
            return current;
        smoothTime = Math.Max(smoothTime, 0.0001f);
        var reach = maxSpeed * smoothTime;
        var away = Math.Clamp(current - target, -reach, reach);
        var goal = current - away;

        var pull = 2 / smoothTime;
        var decay = MathF.Exp(-pull * delta);
        var push = (velocity + pull * away) * delta;
        var next = goal + (away + push) * decay;
        velocity = (velocity - pull * push) * decay;

        if ((target - current) * (next - target) <= 0)
            return next;
        velocity = 0;
        return target;
    }

    /// <summary>
    /// Swings from a to b about the world's origin: the direction turns on the
    /// shortest way, the length changes evenly.
    /// </summary>
    public static Vector3 Arc(Vector3 a, Vector3 b, float t)
    {
        t = Math.Clamp(t, 0, 1);
        float lengthA = a.Length(), lengthB = b.Length();
        if (lengthA < 1e-6f || lengthB < 1e-6f)
            return Vector3.Lerp(a, b, t);

        Vector3 from = a / lengthA, to = b / lengthB;
        var cos = Math.Clamp(Vector3.Dot(from, to), -1, 1);
        if (cos > 0.9999f)
            return Vector3.Lerp(a, b, t);

        var side = to - from * cos;
        if (side.LengthSquared() < 1e-8f) // opposite ways: any turn is the shortest
            side = Vector3.Cross(from, Math.Abs(from.Y) < 0.9f ? Vector3.UnitY : Vector3.UnitX);
        var (sin, cosT) = MathF.SinCos(MathF.Acos(cos) * t);
        return (from * cosT + Vector3.Normalize(side) * sin) * float.Lerp(lengthA, lengthB, t);
    }
}
