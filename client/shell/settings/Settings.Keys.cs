namespace client.shell.settings;

public static partial class Settings
{
    public static class Categories
    {
        public const string User = "user";
        public const string Chat = "chat";
    }

    /// <summary>The names of the options.</summary>
    public static class Keys
    {
        /// <summary>"en_US" or "hu_HU"; here and with the account.</summary>
        public const string Language = "language";

        /// <summary>From 0 to 1; here.</summary>
        public const string Volume = "volume";

        // Those that are on or off: see Switch.
        public const string RestrictChat = "restrictChat";
        public const string PrivateChat = "privateChat";
        public const string AutoPostBlind = "autoPostBlind";
        public const string AutoMuck = "autoMuck";
        public const string ColorCards = "colorCards";
        public const string AutoShowGifts = "autoShowGifts";
    }
}
