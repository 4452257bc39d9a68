namespace client.lobby.chooser;

public sealed partial class GameChooserComponent
{
    /// <summary>A category with what it holds, as the carousel shows it.</summary>
    public sealed class Game(Sprite? icon, string localeKey, Action? onClick, SubGame[]? subGames)
    {
        public readonly Sprite? Icon = icon;
        public readonly string LocaleKey = localeKey;

        /// <summary>What a click does when there are no games to unfold.</summary>
        public readonly Action? OnClick = subGames is { Length: > 0 } ? null : onClick;

        public readonly SubGame[] SubGames = [.. subGames ?? []];
        public CategoryTile Display = null!;
        public Action? OnOpen, OnClose;
    }

    /// <summary>One game of a category.</summary>
    public sealed class SubGame(Sprite? icon, string localeKey, Action onClick, string manager)
    {
        public Sprite? Icon = icon;
        public readonly string LocaleKey = localeKey;
        public readonly Action OnClick = onClick;

        /// <summary>The game's name on the server.</summary>
        public readonly string Manager = manager;

        public SubGameTile Display = null!;
    }
}
