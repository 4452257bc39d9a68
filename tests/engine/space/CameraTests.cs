/*
 * Checks the camera's conversions between screen and world, picking with rays, the direction of
 * turns and the choice of the main camera. The constructor puts the camera at (0, 5, -5) looking
 * at the origin, so the middle of the screen looks down at 45 degrees along y = -z. Field adds
 * unit boxes to the scene, and the rays search the scene for them.
 */
namespace tests.engine.space;

public class CameraTests : SceneTest
{
    private readonly Camera camera = new();

    public CameraTests()
    {
        Put(camera);
        camera.Node.Position = new Vector3(0, 5, -5);
        camera.Node.LookAt(Vector3.Zero);
    }

    [Fact]
    public void A_ray_finds_the_nearest_active_box_and_its_name()
    {
        var near = Field("Red", new Vector3(0, 0, 0));
        // Lies on the same line of sight as Red but farther away, so it is found only once Red is
        // inactive.
        Field("Black", new Vector3(0, -2, 2));
        Field("Zero", new Vector3(3, 0, 0));
        var middle = new Vector2(Screen.Width, Screen.Height) / 2;

        Assert.Equal("Red", camera.Ray(middle).Nearest(out var point)?.Node.Name);
        // The ray follows y = -z and meets Red's top and front faces at their common edge, at y =
        // 0.5.
        Assert.Equal(0.5f, point.Y, 4);
        Assert.Equal("Zero", camera.Ray(Flat(camera.ToScreen(new Vector3(3, 0, 0)))).Nearest()?.Node.Name);
        near.Node.Active = false;
        Assert.Equal("Black", camera.Ray(middle).Nearest()?.Node.Name);
        Assert.Null(camera.Ray(new Vector2(1, 1)).Nearest());
    }

    [Fact]
    public void A_turned_and_scaled_box_is_hit_where_it_stands()
    {
        var box = Field("Long", new Vector3(0, 0, 2));
        box.Node.Scale = new Vector3(4, 1, 1);
        // The scaled box reaches from x = -2 to 2, so 1.8 hits it. Turned by 90 degrees it covers
        // only half a unit each side in x but z from 0 to 4, so 1.8 misses and z = 3.8 hits.
        Assert.Equal(box, new RayCast(new(1.8f, 5, 2), -Vector3.UnitY).Nearest());
        box.Node.Euler = new Vector3(0, 90, 0);
        Assert.Null(new RayCast(new(1.8f, 5, 2), -Vector3.UnitY).Nearest());
        Assert.Equal(box, new RayCast(new(0, 5, 3.8f), -Vector3.UnitY).Nearest());
        // The box lies behind the start of this upward ray, which must not count as a hit.
        Assert.Null(new RayCast(new(0, 5, 3.8f), Vector3.UnitY).Nearest());
    }

    [Fact]
    public void Screen_points_lead_into_the_world_and_back()
    {
        foreach (var keepsWidth in new[] { false, true })
        {
            camera.KeepsWidth = keepsWidth;
            // Y grows upwards on the screen, and Z holds the depth that ToWorld needs to find the
            // same point again.
            var seen = camera.ToScreen(new Vector3(1, 0.5f, 1));
            Assert.True(seen.X > Screen.Width / 2f && seen.Y > Screen.Height / 2f);
            Assert.True((camera.ToWorld(Flat(seen), seen.Z) - new Vector3(1, 0.5f, 1)).Length() < 1e-3f);
        }
        // A point behind the camera is told by its negative Z.
        Assert.True(camera.ToScreen(new Vector3(0, 6, -20)).Z < 0);
        Assert.Equal(new Vector2(0.5f, 1), Camera.ToViewport(new Vector2(Screen.Width / 2f, Screen.Height)));
    }

    [Fact]
    public void A_positive_turn_is_clockwise_from_above()
    {
        var wheel = Put(new Node("Wheel"));
        wheel.Euler = new Vector3(0, 90, 0);
        var pocket = Vector3.Transform(Vector3.UnitZ, wheel.World); // was farthest away, now at the right
        Assert.True((pocket - Vector3.UnitX).Length() < 1e-5f);
    }

    [Fact]
    public void The_main_camera_is_the_first_one_that_is_on()
    {
        var second = Put(new Camera());
        Assert.Equal(camera, Camera.Main);
        camera.Enabled = false;
        Assert.Equal(second, Camera.Main);
        second.Node.Active = false;
        Assert.Null(Camera.Main);
    }

    private static BoxCollider Field(string name, Vector3 place)
    {
        var box = Put(new BoxCollider(Vector3.One).Named(name));
        box.Node.Position = place;
        return box;
    }

    private static Vector2 Flat(Vector3 point) => new(point.X, point.Y);
}
