using core.state;
using core.state.catalogue;

namespace tests.client.shell;

public sealed class BrandTextsTests : IDisposable
{
    public BrandTextsTests() => CoreState.Reset();

    public void Dispose() => CoreState.Reset();

    [Theory]
    [InlineData("en_US")]
    [InlineData("hu_HU")]
    public void The_texts_name_every_slot_machine(string lang)
    {
        Localization.setLocales(File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "brand", "locales.json")));
        Localization.changeLanguage(lang);
        Assert.All(SlotSkin.All, machine =>
            Assert.DoesNotContain("gamemanagers", Localization.getString("gamemanagers", machine.Manager.ToUpperInvariant())));
    }
}
