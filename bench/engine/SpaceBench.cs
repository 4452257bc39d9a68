using Raylib_cs;
using Image = engine.draw.Image;
using Material = engine.space.Material;
using Mesh = engine.space.Mesh;

namespace bench.engine;

/// <summary>A turning wheel in space below a hundred pictures.</summary>
internal static unsafe class SpaceBench
{
    private const int Pictures = 100, Side = 48;

    private const string VertexCode = """
        #version 330
        in vec3 vertexPosition;
        in vec3 vertexNormal;
        in vec2 vertexTexCoord;
        in vec4 vertexColor;
        uniform mat4 mvp;
        uniform mat4 matModel;
        out vec3 place;
        out vec3 outward;
        out vec2 spot;
        out vec4 colour;
        void main() {
            place = (matModel * vec4(vertexPosition, 1.0)).xyz;
            outward = mat3(matModel) * vertexNormal;
            spot = vertexTexCoord;
            colour = vertexColor;
            gl_Position = mvp * vec4(vertexPosition, 1.0);
        }
        """;

    public static IEnumerable<Row> Run()
    {
        var wheel = MeshShapes.Turned(
            [new(1, 0), new(1, .13f), new(.975f, .155f), new(.905f, .155f), new(.885f, .125f), new(.8f, .085f), new(.725f, .07f), new(.6f, .055f),
             new(.575f, .028f), new(.475f, .028f), new(.465f, .06f), new(.34f, .09f), new(.13f, .125f), new(.1f, .15f),
             new(.05f, .24f), new(.0001f, .3f)],
            222, (step, segment) => Gradient.Hsv(segment / 222f, 0.5f, 0.3f + step * 0.04f));
        var node = new Node("Wheel");
        node.Add(new MeshRenderer(wheel, new Material { Shine = 0.5f }));
        var camera = new Camera { FieldOfView = 45 };
        camera.Node.Position = new Vector3(0, 2.2f, -1.4f);
        camera.Node.LookAt(Vector3.Zero);
        var canvas = new Canvas();
        for (var i = 0; i < Pictures; i++)
            new Image("icons/chips").Size(Side, Side).At(Edge.BottomLeft, Place(i).X, Place(i).Y).Node.SetParent(canvas);
        Scenes.Add(node);
        Scenes.Add(camera);
        Scenes.Add(canvas);

        var straight = Upload(wheel, new Material { Shine = 0.5f }, new Vector3(0, 2.2f, 1.4f));
        var picture = Raylib.LoadTextureFromImage(Raylib.GenImageColor(Side, Side, Raylib_cs.Color.White));
        Raylib.SetTextureFilter(picture, TextureFilter.Bilinear); // as the engine's are
        var angle = 0f;
        yield return Row.Ratio("100 pictures and a 3D wheel, whole frame, CPU", PairedTiming.Run(150, Ours, Theirs), 1.1);
        foreach (var part in new Node[] { node, camera, canvas })
            part.Destroy();

        double Ours()
        {
            node.Euler = new Vector3(0, angle += 2, 0);
            return EngineBench.WholeFrame();
        }

        double Theirs() => EngineBench.WholeStraight(() => Draw(straight, picture, angle));
    }

    private static void Draw((Raylib_cs.Mesh Mesh, Raylib_cs.Material Material) wheel, Texture2D picture,
        float angle)
    {
        Raylib.BeginMode3D(new Camera3D(new Vector3(0, 2.2f, 1.4f), Vector3.Zero, Vector3.UnitY, 45, CameraProjection.Perspective));

        // The library does not know the shape of a window that it has not opened.
        Rlgl.SetMatrixProjection(Raymath.MatrixPerspective(float.DegreesToRadians(45), (double)Screen.Width / Screen.Height, 0.05, 100));
        Raylib.DrawMesh(wheel.Mesh, wheel.Material, Matrix4x4.Transpose(Matrix4x4.CreateRotationY(float.DegreesToRadians(angle))));
        Raylib.EndMode3D();

        // Without a window of its own the library leaves a scale of nothing behind.
        Rlgl.LoadIdentity();
        for (var i = 0; i < Pictures; i++)
            Raylib.DrawTextureV(picture, Place(i), Raylib_cs.Color.White);
    }

    /// <summary>The same mesh with the same light, as the drawing library keeps it.</summary>
    internal static (Raylib_cs.Mesh Mesh, Raylib_cs.Material Material) Upload(Mesh from, Material look,
        Vector3 eye)
    {
        var mesh = new Raylib_cs.Mesh(from.Corners.Length, from.Triangles.Length / 3);
        mesh.AllocVertices();
        mesh.AllocNormals();
        mesh.AllocTexCoords();
        mesh.AllocColors();
        mesh.AllocIndices();
        for (var i = 0; i < from.Corners.Length; i++)
        {
            mesh.VerticesAs<Vector3>()[i] = from.Corners[i].At;
            mesh.NormalsAs<Vector3>()[i] = from.Corners[i].Normal;
            mesh.TexCoordsAs<Vector2>()[i] = from.Corners[i].Uv;
            mesh.ColorsAs<uint>()[i] = from.Corners[i].Color;
        }
        from.Triangles.CopyTo(mesh.IndicesAs<ushort>());
        Raylib.UploadMesh(ref mesh, false);

        var shader = Raylib.LoadShaderFromMemory(VertexCode, MeshesRaylib.FragmentCode);
        Set("tint", Vector4.One);
        Set("eye", new Vector4(eye, look.Lit ? 1 : 0));
        Set("light", new Vector4(Vector3.Normalize(new Vector3(-0.25f, 1, 0.35f)), look.Shine));
        var material = Raylib.LoadMaterialDefault();
        material.Shader = shader;
        if (look.Texture is { } texture)
            material.Maps[0].Texture = new Texture2D { Id = texture.Handle, Width = texture.Width, Height = texture.Height };
        return (mesh, material);

        void Set(string name, Vector4 value) =>
            Raylib.SetShaderValue(shader, Raylib.GetShaderLocation(shader, name), value, ShaderUniformDataType.Vec4);
    }

    private static Vector2 Place(int i) => new(i % 20 * 60 + 20, i / 20 * 60 + 20);
}
