namespace tests.client.shell;

public class TextureUtilsTests
{
    [Fact]
    public void Scaling_takes_the_nearest_colours_or_mixes_them()
    {
        var four = Ramp(4, 4);
        Assert.Equal([four[0], four[2], four[8], four[10]], TextureUtils.ThreadedScaleData(four, 4, 4, 2, 2, false));
        var row = TextureUtils.BilinearScaleData([Grey(0), Grey(1), Grey(0), Grey(1)], 2, 2, 4, 4);
        Assert.Equal([0, 0.25f, 0.5f, 0.75f], row[..4].Select(colour => colour.R));
        Assert.Equal(9, TextureUtils.BilinearScaleData([Grey(1)], 1, 1, 3, 3).Count(colour => colour == Grey(1)));
    }

    [Fact]
    public void Turning_and_mirroring_move_every_pixel_and_lead_back()
    {
        var start = Ramp(4, 2);
        int width = 4, height = 2;
        var turned = TextureUtils.RotateCW90Data([.. start], ref width, ref height, 1);
        Assert.Equal((2, 4, start[3]), (width, height, turned[0]));
        Assert.Equal(start, TextureUtils.RotateCCW90Data(turned, ref width, ref height, 1));
        Assert.Equal(start, TextureUtils.RotateCW90Data([.. start], ref width, ref height, 4));

        Color[] mirrored = [.. start];
        TextureUtils.MirrorHorizontalData(mirrored, 4, 2);
        Assert.Equal([start[3], start[7]], [mirrored[0], mirrored[4]]);
        TextureUtils.MirrorVerticalData(mirrored, 4, 2);
        Assert.Equal(start.Reverse(), mirrored);

        Assert.Equal([start[0], start[1], start[4], start[5]], TextureUtils.CropToSquare(start, ref width, ref height));
        Assert.Equal((2, 2), (width, height));
    }

    private static Color Grey(float light) => new(light, light, light);

    private static Color[] Ramp(int width, int height) =>
        [.. Enumerable.Range(0, width * height).Select(i => Grey(i / 16f))];
}
