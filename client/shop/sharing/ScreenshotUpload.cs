using core.api;
using core.state;

namespace client.shop.sharing;

/// <summary>
/// One attempt to bring a picture to the server, chunk by chunk. It ends exactly
/// once, and hears nothing afterwards.
/// </summary>
public sealed class ScreenshotUpload(Component host, Action<string> uploaded, Action failed)
{
    private const int BestQuality = 90, WorstQuality = 10, QualityStep = 5;

    private readonly Subscriptions subscriptions = new();
    private Routine? uploadRoutine;
    private bool started, waitingForChunk, ended;

    /// <summary>The best JPEG that the server takes; null when even the worst is too large.</summary>
    public static byte[]? Compress(Texture shot, int mostBytes)
    {
        for (var quality = BestQuality; quality >= WorstQuality; quality -= QualityStep)
        {
            var jpeg = shot.ToJpeg(quality);
            if (jpeg.Length > mostBytes) continue;
            Log.Plain($"JPEG compression {quality}%, {jpeg.Length} bytes");
            return jpeg;
        }
        return null;
    }

    public void Start(Texture shot, string comment)
    {
        WindowManager.Instance.ShowProgressbar(true);
        subscriptions.Add(GlobalCallbacks.SCREENSHOT_CHUNK, OnChunkUploaded);
        subscriptions.Add(GlobalCallbacks.SCREENSHOT_UPLOADED, OnUploadFinished);
        if (Compress(shot, Global.screenshot_max_size_bytes) is { } jpeg)
            uploadRoutine = host.Run(Upload(jpeg, comment));
        else OnUploadError(null);
    }

    /// <summary>Gives up without a word to the player. False when it had ended already.</summary>
    public bool Abort()
    {
        if (!End()) return false;
        Requests.Send(MethodName.UploadScreenshotAbort);
        return true;
    }

    // Answers come in order: whatever comes before this attempt's start is
    // acknowledged belongs to an earlier one.
    public void OnChunkUploaded(Message message)
    {
        if (started) waitingForChunk = false;
    }

    public void OnUploadFinished(Message message)
    {
        if (started && End()) uploaded((message.data as Record)?.Text("url") ?? "");
    }

    public void OnUploadError(Message? message)
    {
        if (Abort()) failed();
    }

    private Steps Upload(byte[] jpeg, string comment)
    {
        if (!TrySend(MethodName.UploadScreenshotStart, [comment], _ => started = true)) yield break;
        var chunkBytes = Math.Max(1, Global.screenshot_chunk_size_k) * 1024;
        Log.Plain($"Uploading {jpeg.Length / chunkBytes} chunks of {chunkBytes} bytes");
        var position = 0;
        foreach (var chunk in jpeg.Chunk(chunkBytes))
        {
            waitingForChunk = true;
            if (!TrySend(MethodName.UploadScreenshotChunk, [Convert.ToBase64String(chunk)])) yield break;
            position += chunk.Length;
            WindowManager.Instance.UpdateProgressbar((int)Math.Round(100.0 * position / jpeg.Length));
            yield return Wait.Seconds(Global.screenshot_chunk_delay_ms / 1000f);
            while (waitingForChunk) yield return Wait.Frame;
        }
        TrySend(MethodName.UploadScreenshotEnd, []);
    }

    private bool TrySend(MethodName method, object?[] parameters, Action<Message>? acknowledged = null)
    {
        try
        {
            Requests.Ask(method, parameters, onAnswer: acknowledged, onRefusal: _ => OnUploadError(null), words: Requests.Silence);
            return true;
        }
        catch (Exception error)
        {
            Log.Error("Error while uploading image: " + error);
            OnUploadError(null);
            return false;
        }
    }

    private bool End()
    {
        if (ended) return false;
        ended = true;
        host.Stop(uploadRoutine);
        subscriptions.Clear();
        WindowManager.Instance.ShowProgressbar(false);
        return true;
    }
}
