namespace client.shell.pictures;

public sealed partial class FileCache
{
    /// <summary>One picture on its way or at hand, and who waits for it.</summary>
    private sealed class DownloadOperation
    {
        // The connection may be back after so many seconds.
        private const long Pause = 10;

        // What takes longer has probably been lost with its connection.
        private const long Patience = 300;

        private readonly List<(SpriteCallback? Success, Action<string>? Failure)> waiting = [];

        public required string URL { get; init; }

        public long Timestamp { get; set; }

        /// <summary>When the latest transfer began.</summary>
        public long Begun { get; set; }

        /// <summary>Whoever asks now begins it anew, for all who wait.</summary>
        public bool Hangs => UnixTimestamp() - Begun >= Patience;

        /// <summary>When it was finished last; 0 until then.</summary>
        public long DownloadTimestamp { get; set; }

        /// <summary>The latest picture. A transfer that fails later leaves it.</summary>
        public Sprite? SpriteResult { get; set; }

        /// <summary>An advert or a room, rather than a face or an icon.</summary>
        public bool IsLarge => SpriteResult?.File?.Length > 100_000;

        public string? ErrorResult { get; set; }

        public Routine? DownloadRoutine { get; set; }

        public static string Invalid(string url) => "Invalid texture file\nURL: " + url;

        public bool ShouldRefresh(long timestamp) => IsOld(Timestamp, DownloadTimestamp, timestamp);

        /// <summary>There is no picture yet, and the last attempt was some time ago.</summary>
        public bool CanBeTriedAgain => SpriteResult == null && UnixTimestamp() - DownloadTimestamp >= Pause;

        public void Add(SpriteCallback? success, Action<string>? failure) => waiting.Add((success, failure));

        /// <summary>
        /// Calls all who wait, each once: with the picture, or with the error that they are told instead.
        /// </summary>
        public void Answer(string? error = null)
        {
            var callers = waiting.ToArray();
            waiting.Clear();
            foreach (var (success, failure) in callers)
                try
                {
                    if (error == null && SpriteResult != null) success?.Invoke(SpriteResult);
                    else failure?.Invoke(error ?? ErrorResult ?? Invalid(URL));
                }
                catch (Exception e)
                {
                    // One view that has trouble must not keep the others from their picture.
                    Log.Exception(e, "showing a picture");
                }
        }
    }
}
