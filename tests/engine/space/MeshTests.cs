/*
 * Checks the geometry of the built-in shapes and the arrays that a Mesh refuses. The theory runs
 * every triangle of each shape through the same two tests: where the corner normals point and
 * which way the corners go round.
 */
namespace tests.engine.space;

public class MeshTests
{
    public static TheoryData<string, Mesh> Shapes => new()
    {
        { "box", MeshShapes.Box(new Vector3(1, 2, 3)) },
        { "ball", MeshShapes.Ball(1) },
        { "bowl", MeshShapes.Turned([new(1, 0), new(1, 0.2f), new(0.9f, 0.25f), new(0.001f, 0.3f)]) },
    };

    [Theory]
    [MemberData(nameof(Shapes), DisableDiscoveryEnumeration = true)]
    public void Normals_point_outwards_and_triangles_turn_the_same_way(string name, Mesh mesh)
    {
        for (var i = 0; i < mesh.Triangles.Length; i += 3)
        {
            var (a, b, c) = (mesh.Corners[mesh.Triangles[i]], mesh.Corners[mesh.Triangles[i + 1]], mesh.Corners[mesh.Triangles[i + 2]]);
            // The shapes lie around the origin, so an outward normal points away from it.
            // Measuring from 0.01 below the origin also suits the bowl, whose base lies at y = 0.
            Assert.True(Vector3.Dot(a.Normal, a.At + Vector3.UnitY * 0.01f) >= -1e-4f, name);
            var face = Vector3.Cross(b.At - a.At, c.At - a.At);
            // The cross product of two edges must point to the same side as the corner normals.
            // Triangles with almost no area have no usable direction and pass.
            Assert.True(face.Length() < 1e-4f || Vector3.Dot(face, a.Normal + b.Normal + c.Normal) > 0, name);
        }
    }

    [Fact]
    public void Segments_take_their_colours_in_the_direction_of_a_positive_turn()
    {
        var ring = MeshShapes.Turned([new(1, 0), new(0.5f, 0)], 4, (_, segment) => segment == 0 ? Color.Black : Color.White);
        var black = ring.Corners.Where(corner => corner.Color == Color.Black.Packed(1)).ToArray();
        // The black quarter has four corners of its own, so no colour blends into the next
        // segment. It lies between +X and +Z.
        Assert.Equal(4, black.Length);
        Assert.All(black, corner => Assert.True(corner.At.X > -1e-5f && corner.At.Z > -1e-5f));
    }

    [Fact]
    public void Wrong_arrays_are_refused()
    {
        Assert.Throws<ArgumentException>(() => new Mesh([Vector3.Zero], [0, 0, 1]));
        Assert.Throws<ArgumentException>(() => new Mesh([Vector3.Zero], [0, 0]));
        Assert.Throws<ArgumentException>(() => new Mesh(new Vector3[70_000], []));
    }
}
