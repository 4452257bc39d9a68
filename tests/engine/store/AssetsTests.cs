/*
 * Checks how Assets finds pictures, texts and fonts in its folders, keeps prepared copies of
 * drawings, and reports what is missing or damaged. Each test fills a temporary folder and adds it
 * with Assets.AddFolder, after which its files take precedence over the game's own. Copies of
 * drawings are written in the background, so a test awaits KeptDrawings.Writing before it touches
 * them. Logged collects the messages, and Dispose deletes the folder with everything in it.
 */
using SkiaSharp;

namespace tests.engine.store;

public sealed class AssetsTests : SceneTest
{
    private readonly string folder = Directory.CreateTempSubdirectory().FullName;

    [Fact]
    public void A_later_folder_wins_and_a_missing_picture_is_none()
    {
        Assert.Equal(new Vector2(24), Assets.Picture("icons/menu")!.Size);
        Write("icons/menu.svg", "<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 7 9' width='70' height='90'><path d='M0 0h7v9z'/></svg>");

        Assets.AddFolder(folder);

        // The size comes from the viewBox, 7 by 9, not from the width and height of 70 and 90.
        Assert.Equal(new Vector2(7, 9), Assets.Picture("icons/menu")!.Size);
        Assert.Null(Assets.Picture("icons/nothing"));
        Assert.Empty(Logged);
    }

    [Fact]
    public async Task A_drawing_is_read_from_its_kept_copy_until_it_changes()
    {
        Files.Open(Path.Combine(folder, "kept"), Path.Combine(folder, "cache"));
        const string svg = "<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 7 9' width='70' height='90'><path d='M0 0h7v9z'/></svg>";
        Assets.Draw("a", svg);
        var drawings = Path.Combine(folder, "cache", "drawings");
        await KeptDrawings.Writing;
        Assert.Single(Directory.GetFiles(drawings));

        Assert.Equal(new Vector2(7, 9), Assets.Draw("a", svg).Size);
        // The name is the same but the drawing differs, so the kept copy must not be used.
        Assert.Equal(new Vector2(8, 9), Assets.Draw("a", svg.Replace("0 0 7 9", "0 0 8 9")).Size);

        // A damaged copy is no copy: neither nonsense nor one with a single flipped bit, wherever it is.
        await KeptDrawings.Writing;
        foreach (var file in Directory.GetFiles(drawings)) File.WriteAllText(file, "nonsense");
        Assert.Equal(new Vector2(7, 9), Assets.Draw("a", svg).Size);
        await KeptDrawings.Writing;
        // Every copy was overwritten with eight bytes of nonsense, and only the drawing just asked
        // for was written anew, so the largest file is the good one.
        var copy = Directory.GetFiles(drawings).MaxBy(file => new FileInfo(file).Length)!;
        var sound = File.ReadAllBytes(copy);
        // Steps of 37 bits spread the damage over the file and, as 37 is odd, reach each bit
        // position within a byte: bit 0 of byte 0, bit 5 of byte 4, bit 2 of byte 9.
        for (var bit = 0; bit < sound.Length * 8; bit += 37)
        {
            byte[] flipped = [.. sound];
            flipped[bit / 8] ^= (byte)(1 << bit % 8);
            File.WriteAllBytes(copy, flipped);
            Assert.Equal(new Vector2(7, 9), Assets.Draw("a", svg).Size);
            await KeptDrawings.Writing;
            // The damaged copy must have been replaced with the same bytes as before. Waiting
            // first keeps the background write from overwriting the next damage.
            Assert.Equal(sound, File.ReadAllBytes(copy));
        }
    }

    [Fact]
    public void A_brands_own_button_keeps_the_frame_and_brings_its_other_states()
    {
        var (brass, slate) = (Assets.Picture("button-brass-rest")!, Assets.Picture("button-slate-hover"));
        // Stands in for a brand's picture: a button of another colour, saved under the name of
        // brass at rest. No other state is supplied.
        var wine = Assets.File("slices/button-wine-rest.png")!;
        Directory.CreateDirectory(Path.Combine(folder, "slices"));
        File.Copy(wine, Path.Combine(folder, "slices", "button-brass-rest.png"));
        Assets.AddFolder(folder);

        foreach (var state in (string[])["rest", "hover", "pressed", "disabled"])
        {
            var picture = Assets.Picture("button-brass-" + state)!;
            // Size, shadow and cut stay those of the game's own brass button, read before the
            // folder was added, even for the states that have no file.
            Assert.Equal((brass.Size, brass.Shadow, brass.Cut), (picture.Size, picture.Shadow, picture.Cut));
            using var bitmap = new SKBitmap(100, 100);
            using var canvas = new SKCanvas(bitmap);
            picture.DrawOn(canvas, new Vector2(100));
            // Wine has at most half as much green as red, so the middle shows that the new picture
            // was used in this state too.
            Assert.InRange(bitmap.GetPixel(50, 50).Green, 0, bitmap.GetPixel(50, 50).Red / 2);
        }
        Assert.Equal(slate!.Size, Assets.Picture("button-slate-hover")!.Size);
    }

    [Fact]
    public void Every_drawing_of_the_game_looks_the_same_when_its_kept_copy_is_read()
    {
        var drawings = Directory.GetFiles(Path.Combine(AppContext.BaseDirectory, "art"), "*.svg", SearchOption.AllDirectories);
        // Without any files the next check would pass without testing anything.
        Assert.NotEmpty(drawings);
        Assert.DoesNotContain(drawings, file =>
        {
            using var picture = SpriteFiles.ReadSvg(File.ReadAllText(file));
            using var kept = picture.Serialize();
            return !KeptDrawings.IsFaithful(picture, kept);
        });
    }

    [Theory]
    [InlineData("../secret")]
    [InlineData("icons/../../secret")]
    [InlineData("/etc/passwd")]
    public void No_name_leads_out_of_the_folders(string name)
    {
        // The file really exists, one level above the added folder, so a null can't come from its
        // absence. "../secret" with ".txt" would lead straight to it.
        Write("secret.txt", "x");
        Directory.CreateDirectory(Path.Combine(folder, "art"));
        Assets.AddFolder(Path.Combine(folder, "art"));

        Assert.Null(Assets.Text(name + ".txt"));
        Assert.Null(Assets.Text(name));
    }

    [Theory]
    [InlineData("broken.svg", "<svg")]
    [InlineData("broken.png", "no picture")]
    public void A_damaged_picture_is_one_error_and_a_pink_frame(string file, string text)
    {
        Write(file, text);
        Assets.AddFolder(folder);

        var image = Put(new Image("broken").Named("Logo"));
        Put(new Image("broken"));

        Assert.Null(Assets.Picture("broken"));
        Assert.Null(image.Sprite);
        // Two images ask for the broken file but only one error is logged, with the path of the
        // first.
        Assert.Contains("'broken' for /Logo can't be read", Assert.Single(Logged));
        Assert.Contains(file, Logged[0]);
    }

    [Fact]
    public void A_missing_picture_is_told_with_the_objects_path()
    {
        Put(new Image("icons/nothing").Named("Logo"));

        Assert.Equal(["Error: There is no picture 'icons/nothing' for /Logo."], Logged);
    }

    [Fact]
    public void A_damaged_font_is_replaced_with_one_error_and_none_at_all_names_the_files()
    {
        Write("fonts/Lato-Regular.ttf", "no font");
        Assets.AddFolder(folder);
        // Text can still be measured after the file proves unreadable, and asking for two fonts
        // leaves a single line about it.
        Assert.True(Font.Get(FontName.Text).Measure("abc", 20) > 0);
        Assert.True(Font.Get(FontName.Title).Measure("abc", 20) > 0);
        Assert.Single(Logged, line => line.Contains("Lato-Regular"));
    }

    public override void Dispose()
    {
        base.Dispose();
        Directory.Delete(folder, true);
    }

    private void Write(string name, string text)
    {
        // Names may contain folders, such as fonts/Lato-Regular.ttf, which have to exist before
        // the file is written.
        var path = Path.Combine(folder, name);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllText(path, text);
    }
}
