namespace client.shell.behaviours;

/// <summary>Leaves room for something square at one end of its parent, and fills the rest.</summary>
public sealed class IndentByHeightFitter : Component, IMoves
{
    private Vector2 room;

    /// <summary>The end that stays free: <see cref="Edge.Left"/> or <see cref="Edge.Right"/>.</summary>
    public Edge m_Edge = Edge.Left;

    /// <summary>Units between the two.</summary>
    public float border;

    public void Move()
    {
        if (Node.Parent is not { } parent || parent.Rect.Size == room) return;
        room = parent.Rect.Size;
        Rect.SetInset(m_Edge, room.Y + border, room.X - room.Y);
    }
}
