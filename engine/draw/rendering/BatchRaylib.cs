/*
 * Draws the renderer's picture with a shader of its own, and keeps its textures on the card.
 * Prepare comes first: it frees queued textures and tells whether a drawing is due. Draw then
 * sends the textures, narrows the calls to the area asked for, refills the vertex buffer if need
 * be and draws call by call. The flag "changed" ties these steps together: Prepare and Rehearse
 * set it, and the private Draw clears it once the corners are sent. Whatever calls Rlgl needs the
 * thread that holds the graphics context; ReleaseLater only queues a handle.
 */
using System.Collections.Concurrent;
using Raylib_cs;

namespace engine.draw.rendering;

/// <summary>
/// Hands pieces and textures to the graphics card: one vertex buffer, and one draw
/// call for each texture in a row.
/// </summary>
internal sealed unsafe class BatchRaylib : ITextureStore, IDisposable
{
    // Indices are 16 bits wide, so one set of them reaches this far.
    private const int CornersInReach = 65536;
    /// <summary>
    /// The shader's sampler is never given a value, so it reads unit 0; the textures must be bound
    /// to that same unit.
    /// </summary>
    private const int TextureUniform = 0;

    // Corners of pieces that are drawn for nothing rather than in two calls.
    private const int MostBetween = 64;

    // A texture parameter that the binding has no name for.
    private const int BiasInHundredths = 0x4000;

    /// <summary>
    /// "eye" holds half the screen's units and the eye's distance. With a half width of 100, x =
    /// 150 lands at 0.5; at a depth equal to the distance the divisor is 2, which brings it to
    /// 0.25, nearer to the middle.
    /// </summary>
    private const string VertexCode = """
        #version 330
        layout(location = 0) in vec3 at;
        layout(location = 1) in vec2 uv;
        layout(location = 2) in vec4 tint;
        uniform vec4 eye;
        out vec2 place;
        out vec4 colour;
        void main() {
            place = uv;
            colour = tint;
            gl_Position = vec4((at.xy - eye.xy) / eye.xy, 0.0, 1.0 + at.z / eye.z);
        }
        """;

    private const string FragmentCode = """
        #version 330
        in vec2 place;
        in vec4 colour;
        uniform sampler2D picture;
        out vec4 result;
        void main() { result = texture(picture, place) * colour; }
        """;

    private readonly ConcurrentQueue<uint> dead = new();
    /// <summary>
    /// Filled anew by each call of Touching, so its result holds only until the next one.
    /// </summary>
    private readonly List<DrawCall> touching = [];
    private readonly uint shader, array, indices;
    private readonly int eyeUniform;
    private uint corners;
    /// <summary>
    /// Counted in corners, not bytes.
    /// </summary>
    private int room;
    /// <summary>
    /// While "changed" is true, the vertex buffer may not hold the renderer's corners. It outlasts
    /// pictures that are prepared but not drawn.
    /// </summary>
    private bool changed = true, disposed;

    public BatchRaylib()
    {
        shader = LoadShader();
        fixed (byte* name = "eye\0"u8) eyeUniform = Rlgl.GetLocationUniform(shader, (sbyte*)name);
        array = Rlgl.LoadVertexArray();

        // Some drivers refuse indices that belong to no array.
        Rlgl.EnableVertexArray(array);
        indices = LoadIndices();
        Rlgl.DisableVertexArray();
    }

    /// <summary>Draw calls of the last picture.</summary>
    public int Calls { get; private set; }

    /// <summary>Brings the pieces up to date; false when the last picture still holds.</summary>
    public bool Prepare(Renderer renderer)
    {
        while (dead.TryDequeue(out var handle)) Rlgl.UnloadTexture(handle);
        // An assignment, not a comparison: new corners must be sent at the next drawing.
        if (renderer.Prepare()) return changed = true;
        // The same pieces still need a drawing when a texture has pixels waiting. Their corners
        // are on the card already, so "changed" is left alone.
        foreach (var call in renderer.Calls)
            if (!IsUploaded(call.Texture)) return true;
        return false;
    }

    /// <summary>Draws at least what touches an area.</summary>
    public void Draw(Renderer renderer, PixelArea area)
    {
        Calls = renderer.Calls.Count;
        if (Calls == 0) return;
        // All textures are sent, even those outside the area: Prepare asks about each of them, and
        // would go on asking for a drawing otherwise.
        foreach (var call in renderer.Calls) Upload(call.Texture);
        var calls = area == PixelArea.WholeScreen ? renderer.Calls : Touching(area, renderer.Corners, renderer.Calls);
        Draw(renderer.Corners, calls, new Vector4(Screen.Units / 2, Screen.EyeDistance, 0));
    }

    /// <summary>Draws a piece that can't be seen, the way all others will be drawn with a texture of such sides.</summary>
    public void Rehearse(int width, int height)
    {
        var page = Texture.OnCardOnly(width, height);
        Upload(page);
        // All four corners lie at zero, so the triangles have no surface and colour no pixel.
        Draw(new Vertex[4], [new DrawCall(page, 0, 4)], Vector4.One);
        page.Free();
        // The buffer may now hold the corners of the rehearsal, and the drawing has cleared the
        // flag.
        changed = true;
    }

    public void Release(uint handle)
    {
        if (!disposed && handle != 0) Rlgl.UnloadTexture(handle);
    }

    /// <summary>
    /// For callers that can't use the graphics context at the moment; the next Prepare unloads what
    /// is queued.
    /// </summary>
    public void ReleaseLater(uint handle)
    {
        if (!disposed && handle != 0) dead.Enqueue(handle);
    }

    public void Dispose()
    {
        // The window takes all textures with it.
        disposed = true;
        AtlasPages.Clear();
        Rlgl.UnloadVertexBuffer(corners);
        Rlgl.UnloadVertexBuffer(indices);
        Rlgl.UnloadVertexArray(array);
        Rlgl.UnloadShaderProgram(shader);
    }

    /// <summary>Sends what changed in a texture since it was last drawn; false when nothing did.</summary>
    internal bool Upload(Texture texture)
    {
        if (IsUploaded(texture)) return false;
        // Without data the pointer is null: a new texture then only gets its memory, and a known
        // one only its deliveries.
        fixed (byte* data = texture.Data)
        {
            if (texture.Store != this)
            {
                texture.Handle = Rlgl.LoadTexture(data, texture.Width, texture.Height, PixelFormat.UncompressedR8G8B8A8, 1);
                texture.Store = this;
                Rlgl.TextureParameters(texture.Handle, Rlgl.TEXTURE_MAG_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
                Rlgl.TextureParameters(texture.Handle, Rlgl.TEXTURE_MIN_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
                Rlgl.TextureParameters(texture.Handle, Rlgl.TEXTURE_WRAP_S, texture.Repeats ? Rlgl.TEXTURE_WRAP_REPEAT : Rlgl.TEXTURE_WRAP_CLAMP);
                Rlgl.TextureParameters(texture.Handle, Rlgl.TEXTURE_WRAP_T, texture.Repeats ? Rlgl.TEXTURE_WRAP_REPEAT : Rlgl.TEXTURE_WRAP_CLAMP);
            }
            else if (data != null)
            {
                Rlgl.UpdateTexture(texture.Handle, 0, 0, texture.Width, texture.Height, PixelFormat.UncompressedR8G8B8A8, data);
            }
        }
        // Deliveries go after the whole image, which would overwrite them. The card's library has
        // read the pixels when the call returns, so each piece can be disposed at once.
        while (texture.Deliveries.TryDequeue(out var piece))
        {
            Rlgl.UpdateTexture(texture.Handle, piece.X, piece.Y, piece.Width, piece.Height, PixelFormat.UncompressedR8G8B8A8, (void*)piece.Address);
            piece.Dispose();
        }
        // The smaller levels are computed from the full image, so all pixels must have arrived.
        if (texture.MipMapBias is { } bias) MakeMipMaps(texture, bias);
        texture.IsDirty = false;
        return true;
    }

    private static void MakeMipMaps(Texture texture, float bias)
    {
        int levels;
        Rlgl.GenTextureMipmaps(texture.Handle, texture.Width, texture.Height, PixelFormat.UncompressedR8G8B8A8, &levels);
        Rlgl.TextureParameters(texture.Handle, Rlgl.TEXTURE_MIN_FILTER, Rlgl.TEXTURE_FILTER_MIP_LINEAR);
        // The parameter is a whole number: a bias of -0.5 goes over as -50.
        Rlgl.TextureParameters(texture.Handle, BiasInHundredths, (int)(bias * 100));
    }

    private List<DrawCall> Touching(PixelArea area, ReadOnlySpan<Vertex> corners, List<DrawCall> all)
    {
        touching.Clear();
        var low = new Vector2(area.Left, area.Bottom) / Screen.PixelsPerUnit;
        var high = new Vector2(area.Right, area.Top) / Screen.PixelsPerUnit;
        foreach (var call in all)
        {
            // "first" is -1 while no stretch is open; "end" is the corner after the last piece
            // that touches.
            var (first, end) = (-1, 0);
            for (var i = call.FirstCorner; i < call.FirstCorner + call.Corners; i += 4)
            {
                if (!Touches(corners.Slice(i, 4), low, high)) continue;
                // After a piece at corners 0 to 3, one at 68 leaves a gap of 64 and joins the
                // stretch; one at 72 leaves 68 and starts another.
                if (first >= 0 && i - end > MostBetween)
                {
                    touching.Add(new DrawCall(call.Texture, first, end - first));
                    first = -1;
                }
                if (first < 0) first = i;
                end = i + 4;
            }
            if (first >= 0) touching.Add(new DrawCall(call.Texture, first, end - first));
        }
        return touching;
    }

    // What is tilted is seen elsewhere than it stands.
    private static bool Touches(ReadOnlySpan<Vertex> piece, Vector2 low, Vector2 high)
    {
        Vector3 a = piece[0].At, b = piece[1].At, c = piece[2].At, d = piece[3].At;
        var least = Vector3.Min(Vector3.Min(a, b), Vector3.Min(c, d));
        var most = Vector3.Max(Vector3.Max(a, b), Vector3.Max(c, d));
        // Any depth other than 0 counts as touching. Flat pieces are compared by their bounding
        // boxes, where a shared edge is enough.
        return least.Z != 0 || most.Z != 0 || least.X <= high.X && most.X >= low.X && least.Y <= high.Y && most.Y >= low.Y;
    }

    private bool IsUploaded(Texture texture) =>
        texture.Store == this && !texture.IsDirty && texture.Deliveries.Count == 0;

    private void Draw(ReadOnlySpan<Vertex> all, List<DrawCall> calls, Vector4 eye)
    {
        // States first: setting them may unbind the buffers.
        Rlgl.DrawRenderBatchActive();
        Rlgl.DisableDepthTest();
        Rlgl.DisableBackfaceCulling();
        Rlgl.SetBlendMode(BlendMode.AlphaPremultiply);
        Rlgl.EnableVertexArray(array);
        // Must come before the buffer is bound below, as it may replace it with a larger one.
        if (changed) Upload(all);
        changed = false;
        Rlgl.EnableVertexBuffer(corners);
        Rlgl.EnableVertexBufferElement(indices);
        Rlgl.EnableShader(shader);
        Rlgl.SetUniform(eyeUniform, &eye, (int)ShaderUniformDataType.Vec4, 1);
        Rlgl.ActiveTextureSlot(TextureUniform);
        // Attributes refer to the buffer bound at this moment, so they are set after binding it,
        // and anew for each drawing.
        Layout(0);
        foreach (var call in calls) Draw(call);

        Rlgl.DisableTexture();
        // The array is unbound before the index buffer, or it would lose its indices.
        Rlgl.DisableVertexArray();
        Rlgl.DisableVertexBuffer();
        Rlgl.DisableVertexBufferElement();
        Rlgl.DisableShader();
        Rlgl.SetBlendMode(BlendMode.Alpha);
    }

    private void Draw(in DrawCall call)
    {
        Rlgl.EnableTexture(call.Texture.Handle);
        for (int first = call.FirstCorner, end = first + call.Corners; first < end;)
        {
            // A call is split where the indices end. From corner 65532 with 12 corners, the first
            // round draws 4; the second starts at 65536, shifts the attributes there and draws 8
            // with indices from 0 again. The reach is a multiple of four, so no piece is torn.
            var start = first / CornersInReach * CornersInReach;
            var count = Math.Min(end, start + CornersInReach) - first;
            if (start > 0) Layout(start);
            Rlgl.DrawVertexArrayElements((first - start) / 4 * 6, count / 4 * 6, null);
            if (start > 0) Layout(0);
            first += count;
        }
    }

    private void Upload(ReadOnlySpan<Vertex> all)
    {
        fixed (Vertex* data = all)
        {
            if (all.Length <= room) Rlgl.UpdateVertexBuffer(corners, data, all.Length * Vertex.Size, 0);
            else
            {
                if (corners != 0) Rlgl.UnloadVertexBuffer(corners);
                // Half as much again is reserved, so that a growing picture doesn't need a new
                // buffer each time: 6000 corners make room for 9000.
                room = Math.Max(4096, all.Length * 3 / 2);
                // Created without data, because the room is larger than what "all" could fill.
                corners = Rlgl.LoadVertexBuffer(null, room * Vertex.Size, true);
                Rlgl.UpdateVertexBuffer(corners, data, all.Length * Vertex.Size, 0);
            }
        }
    }

    /// <summary>
    /// Offsets follow the bytes of a Vertex: three floats of place, two of texture position from
    /// 12, four colour bytes from 20, scaled to 0 to 1. They must agree with Vertex and with the
    /// shader's locations.
    /// </summary>
    private static void Layout(int firstCorner)
    {
        var start = firstCorner * Vertex.Size;
        Rlgl.SetVertexAttribute(0, 3, Rlgl.FLOAT, false, Vertex.Size, start);
        Rlgl.SetVertexAttribute(1, 2, Rlgl.FLOAT, false, Vertex.Size, start + 12);
        Rlgl.SetVertexAttribute(2, 4, Rlgl.UNSIGNED_BYTE, true, Vertex.Size, start + 20);
        for (var i = 0u; i < 3; i++) Rlgl.EnableVertexAttribute(i);
    }

    /// <summary>Each piece is two triangles of its four corners.</summary>
    private static uint LoadIndices()
    {
        // 16384 pieces make 98304 indices, the highest being 65535, which just fits. The second
        // piece gets 4, 5, 6, 4, 6, 7.
        var all = new ushort[CornersInReach / 4 * 6];
        for (int i = 0, corner = 0; i < all.Length; corner += 4)
            foreach (var step in (ReadOnlySpan<int>)[0, 1, 2, 0, 2, 3])
                all[i++] = (ushort)(corner + step);
        fixed (ushort* data = all) return Rlgl.LoadVertexBufferElement(data, all.Length * sizeof(ushort), false);
    }

    private static uint LoadShader()
    {
        // The library reads each text up to a zero byte, which C# strings don't bring along.
        fixed (byte* vertex = System.Text.Encoding.UTF8.GetBytes(VertexCode + '\0'),
            fragment = System.Text.Encoding.UTF8.GetBytes(FragmentCode + '\0'))
            return Rlgl.LoadShaderCode((sbyte*)vertex, (sbyte*)fragment);
    }
}
