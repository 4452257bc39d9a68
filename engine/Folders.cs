// Keeps each folder's namespace known to the global usings, also while it has no public type yet.
namespace engine.motion { internal static class Folder; }
namespace engine.sound { internal static class Folder; }
namespace engine.space { internal static class Folder; }
namespace engine.store { internal static class Folder; }
namespace engine.text { internal static class Folder; }
namespace engine.widgets { internal static class Folder; }
