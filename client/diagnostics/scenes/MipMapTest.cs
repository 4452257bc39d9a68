namespace client.diagnostics.scenes;

/// <summary>Shows what the choice among a texture's smaller copies does to a picture.</summary>
public sealed class MipMapTest : Component
{
    // An Image is redrawn at the size it is shown in, and so never needs the smaller copies.
    public RawImage Target = null!;
    public float TargetValue = 1;

    public static void Open()
    {
        var test = new MipMapTest { Target = new RawImage { Texture = TextureUtilsTest.Sample(1000, 1400) }.Size(200, 280) };
        SceneSheet.Show("Mip-map bias", test.Holding(test.Target), [.. new float[] { -2, 0, 1, 3 }.Select(ButtonFor)]);

        (string, Action) ButtonFor(float bias) => ($"Bias {bias}", () => Change(bias));

        void Change(float bias)
        {
            test.TargetValue = bias;
            test.ChangeLevel();
        }
    }

    public void ChangeLevel() => Target.Texture!.MipMapBias = TargetValue;
}
