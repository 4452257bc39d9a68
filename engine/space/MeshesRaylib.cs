/*
 * Compiles one shader program and draws the live renderers of a list with it, as one camera sees
 * them. The public Draw sets the state that the meshes share, then the private one sets each
 * renderer's own values. A mesh is uploaded when this object first draws it; its Loaded is kept on
 * the mesh, to be found in later frames, and in a list here, so that Dispose can free it.
 */
using System.Text;
using Raylib_cs;

namespace engine.space;

/// <summary>Hands meshes to the graphics card and draws them, with one light.</summary>
internal sealed unsafe class MeshesRaylib : IDisposable
{
    /// <summary>
    /// Locations 0 to 3 are the ones that Loaded fills, and the constructor looks the uniforms up
    /// by name, so both places must change with this text.
    /// </summary>
    private const string VertexCode = """
        #version 330
        layout(location = 0) in vec3 at;
        layout(location = 1) in vec3 normal;
        layout(location = 2) in vec2 uv;
        layout(location = 3) in vec4 tint;
        uniform mat4 world;
        uniform mat4 seen;
        out vec3 place;
        out vec3 outward;
        out vec2 spot;
        out vec4 colour;
        void main() {
            vec4 there = world * vec4(at, 1.0);
            place = there.xyz;
            outward = mat3(world) * normal;
            spot = uv;
            colour = tint;
            gl_Position = seen * there;
        }
        """;

    // Matt surfaces get a broad faint gleam, polished ones a small strong one.
    internal const string FragmentCode = """
        #version 330
        in vec3 place;
        in vec3 outward;
        in vec2 spot;
        in vec4 colour;
        uniform sampler2D picture;
        uniform vec4 tint;
        uniform vec4 eye;
        uniform vec4 light;
        out vec4 result;
        void main() {
            vec4 own = texture(picture, spot);
            own *= colour * vec4(tint.rgb * tint.a, tint.a); // all but the tint is premultiplied
            if (own.a < 0.004) discard;
            if (eye.w > 0.5) {
                vec3 n = normalize(outward);
                vec3 back = normalize(eye.xyz - place);
                if (dot(n, back) < 0.0) n = -n;
                float day = 0.30 + 0.66 * max(dot(n, light.xyz), 0.0);
                float gleam = pow(max(dot(n, normalize(back + light.xyz)), 0.0), light.w > 0.5 ? 42.0 : 14.0) * light.w * 0.47;
                own.rgb = own.rgb * day + gleam * own.a;
            }
            result = own;
        }
        """;

    private readonly List<Loaded> meshes = [];
    private readonly uint shader, white;
    private readonly int world, seen, tint, eye, light;

    public MeshesRaylib()
    {
        fixed (byte* vertex = Encoding.UTF8.GetBytes(VertexCode + '\0'), fragment = Encoding.UTF8.GetBytes(FragmentCode + '\0'))
            shader = Rlgl.LoadShaderCode((sbyte*)vertex, (sbyte*)fragment);
        (world, seen, tint, eye, light) = (Uniform("world\0"u8), Uniform("seen\0"u8), Uniform("tint\0"u8), Uniform("eye\0"u8), Uniform("light\0"u8));
        // One white pixel, with which a material without a texture keeps just its tint times the
        // corner's colour. It belongs to Rlgl, so Dispose leaves it.
        white = Rlgl.GetTextureIdDefault();
    }

    public void Draw(List<MeshRenderer> all, Camera camera, BatchRaylib textures)
    {
        Rlgl.EnableDepthTest();
        Rlgl.EnableDepthMask();
        Rlgl.DisableBackfaceCulling();
        Rlgl.SetBlendMode(BlendMode.AlphaPremultiply);
        Rlgl.EnableShader(shader);
        // Numerics multiplies row vectors, so the view stands first; the shader multiplies
        // columns, so the product is transposed. A shift moves from M41, M42, M43 to M14, M24,
        // M34.
        Rlgl.SetUniformMatrix(seen, Matrix4x4.Transpose(camera.View * camera.Projection));
        // The shader's sampler is never set, and so reads slot 0.
        Rlgl.ActiveTextureSlot(0);
        foreach (var renderer in all)
            if (renderer.IsLive && renderer.Mesh is { } mesh)
                Draw(mesh, renderer, camera, textures);

        Rlgl.DisableTexture();
        Rlgl.DisableVertexArray();
        Rlgl.DisableShader();
        Rlgl.DisableDepthTest();
        Rlgl.SetBlendMode(BlendMode.Alpha);
    }

    /// <summary>It is to be drawn, and its mesh has never been.</summary>
    public bool IsNew(MeshRenderer renderer) =>
        renderer is { IsLive: true, Mesh: { } mesh } && mesh.Uploaded?.Owner != this;

    /// <summary>
    /// Nothing may be drawn with this object afterwards: the meshes still hold their freed Loaded
    /// with this owner, and would count as uploaded.
    /// </summary>
    public void Dispose()
    {
        foreach (var mesh in meshes)
            mesh.Free();
        meshes.Clear();
        Rlgl.UnloadShaderProgram(shader);
    }

    private void Draw(Mesh mesh, MeshRenderer renderer, Camera camera, BatchRaylib textures)
    {
        var material = renderer.Material;
        if (material.Texture is { } texture)
            textures.Upload(texture);
        Rlgl.EnableTexture(material.Texture?.Handle ?? white);
        Rlgl.SetUniformMatrix(world, Matrix4x4.Transpose(renderer.Node.World));
        // Sent unmultiplied, as the shader does that: (1, 0.5, 0, 0.5) becomes (0.5, 0.25, 0,
        // 0.5).
        Set(tint, new Vector4(material.Color.R, material.Color.G, material.Color.B, material.Color.A));
        Set(eye, new Vector4(camera.Node.WorldPosition, material.Lit ? 1 : 0));
        // A lit surface that faces the light keeps 0.30 + 0.66 = 0.96 of its colour, one turned
        // away 0.30. Shine above 0.5 picks the narrower gleam, and scales it: 0.8 gives a strength
        // of 0.8 * 0.47 = 0.376.
        Set(light, new Vector4(Vector3.Normalize(camera.Light), material.Shine));

        // An upload of another owner is replaced on the mesh, but stays in that owner's list,
        // which frees it.
        if (mesh.Uploaded is not { } loaded || loaded.Owner != this)
            meshes.Add(loaded = mesh.Uploaded = new Loaded(this, mesh));
        Rlgl.EnableVertexArray(loaded.Array);
        // The count is of indices, so 12 triangles need 36. Null starts at the beginning of the
        // array's own index buffer.
        Rlgl.DrawVertexArrayElements(0, mesh.Triangles.Length, null);
    }

    private int Uniform(ReadOnlySpan<byte> name)
    {
        fixed (byte* text = name)
            return Rlgl.GetLocationUniform(shader, (sbyte*)text);
    }

    private static void Set(int place, Vector4 value) =>
        Rlgl.SetUniform(place, &value, (int)ShaderUniformDataType.Vec4, 1);

    /// <summary>A mesh in the graphics card's memory.</summary>
    internal sealed class Loaded
    {
        private readonly uint corners, triangles;

        public Loaded(MeshesRaylib owner, Mesh mesh)
        {
            Owner = owner;
            Array = Rlgl.LoadVertexArray();
            // The bound array records the attributes and the index buffer, so it stays bound until
            // both are set.
            Rlgl.EnableVertexArray(Array);
            fixed (Mesh.Corner* data = mesh.Corners)
                corners = Rlgl.LoadVertexBuffer(data, mesh.Corners.Length * Mesh.Corner.Size, false);
            // Each attribute starts where the last one ends: 3 floats reach 12, 3 more 24, 2 more
            // 32, then come 4 colour bytes, scaled so that 255 reads as 1. This must match the
            // layout of Mesh.Corner.
            Rlgl.SetVertexAttribute(0, 3, Rlgl.FLOAT, false, Mesh.Corner.Size, 0);
            Rlgl.SetVertexAttribute(1, 3, Rlgl.FLOAT, false, Mesh.Corner.Size, 12);
            Rlgl.SetVertexAttribute(2, 2, Rlgl.FLOAT, false, Mesh.Corner.Size, 24);
            Rlgl.SetVertexAttribute(3, 4, Rlgl.UNSIGNED_BYTE, true, Mesh.Corner.Size, 32);
            for (var i = 0u; i < 4; i++)
                Rlgl.EnableVertexAttribute(i);
            fixed (ushort* data = mesh.Triangles)
                triangles = Rlgl.LoadVertexBufferElement(data, mesh.Triangles.Length * sizeof(ushort), false);
            Rlgl.DisableVertexArray();
        }

        public MeshesRaylib Owner { get; }
        public uint Array { get; }

        public void Free()
        {
            Rlgl.UnloadVertexArray(Array);
            Rlgl.UnloadVertexBuffer(corners);
            Rlgl.UnloadVertexBuffer(triangles);
        }
    }
}
