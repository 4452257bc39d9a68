// Keeps each folder's namespace known to the global usings, also while it has no public type yet.
namespace engine.text { internal static class Folder; }
namespace engine.widgets { internal static class Folder; }
