/*
 * Checks that pixels survive the way through textures and image files, and that bytes which are no
 * picture are refused. Colours are written into Pixels, turned into a texture or file, and
 * compared after reading back.
 */
namespace tests.engine.draw;

public sealed class PixelsTests
{
    [Fact]
    public void Pictures_keep_their_colours_and_their_rows_through_textures_and_files()
    {
        var pixels = new Pixels(3, 2);
        // Two opposite corners in different colours, on sides of unequal length, show up swapped
        // rows, columns or channels.
        pixels[0, 0] = new Color(1, 0, 0);
        pixels[2, 1] = new Color(0, 0, 1);

        foreach (var copy in new[] { Pixels.From(pixels.ToTexture()), Pixels.From(Texture.Read(pixels.ToTexture().ToPng())) })
        {
            Assert.Equal((3, 2), (copy.Width, copy.Height));
            Assert.Equal(pixels.Colors, copy.Colors);
        }
    }

    [Fact]
    public void A_lower_quality_makes_a_smaller_file()
    {
        var pixels = new Pixels(100, 100);
        for (var i = 0; i < pixels.Colors.Length; i++)
            pixels.Colors[i] = new Color(i * 7 % 255 / 255f, i * 3 % 255 / 255f, 0.5f);

        var picture = pixels.ToTexture();
        Assert.True(picture.ToJpeg(20).Length < picture.ToJpeg(95).Length);
    }

    [Fact]
    public void What_is_no_picture_is_refused()
    {
        // Texture.Read throws, while Sprite.Packed answers null, also for no bytes at all.
        Assert.Throws<InvalidDataException>(() => Texture.Read("<html>404</html>"u8));
        Assert.Null(Sprite.Packed([.. "<html>404</html>"u8]));
        Assert.Null(Sprite.Packed([]));
    }

    [Theory]
    [InlineData(64)]
    [InlineData(10)]
    public void A_picture_that_stays_packed_looks_like_one_that_was_unpacked(int side)
    {
        var pixels = new Pixels(64, 64);
        // Alpha runs through 0, 0.5 and 1, so transparent pixels are compared too, at full size
        // and shrunk to 10.
        for (var i = 0; i < pixels.Colors.Length; i++)
            pixels.Colors[i] = new Color(i % 64 / 64f, i / 4096f, 0.5f, i % 3 / 2f);
        var file = pixels.ToTexture().ToPng();

        Assert.Equal(Drawn(new Sprite(Texture.Read(file))), Drawn(Sprite.Packed(file)!));

        Color[] Drawn(Sprite sprite) =>
            new Texture(side, side).Paint(canvas => sprite.DrawOn(canvas, new Vector2(side))).GetPixels();
    }
}
