using System.Diagnostics;

namespace client.diagnostics.scenes;

/// <summary>Times the core's event bus against a plain table of delegates.</summary>
public sealed class CallbackPerformanceTest : Component
{
    private const string KeyLetters = "ABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789";
    private const int KeyLength = 35;

    private static int count1, count2, count3;

    public int SubscribeFunctions = 400, InvokeCount = 1000;

    private readonly Dictionary<string, CallbackEx.CallbackFunction> table = [];

    public static void Open()
    {
        var test = new CallbackPerformanceTest().Explained("Subscribes to 400 events and raises 1,000: on the event bus, then in a plain table.");
        SceneSheet.Show("Event bus", test, ("Start", test.StartTest));
    }

    public void StartTest()
    {
        var keys = Enumerable.Range(0, SubscribeFunctions).Select(_ => SceneSheet.RandomText(KeyLetters, KeyLength)).ToArray();
        var bus = Time(keys, (key, handler) => CallbackEx.Subscribe(this, key, handler), key => Callback.dispatch(this, key));
        table.Clear();
        var plain = Time(keys, (key, handler) => table[key] = table.GetValueOrDefault(key) + handler, key => table[key](null!));
        Log.Error($"Test result: {bus:0.###}ms old vs {plain:0.###}ms new; new is {bus / plain * 100:0.00}% faster");
    }

    public void Callback1(Message message) => count1++;

    public void Callback2(Message message) => count2++;

    public void Callback3(Message message) => count3++;

    // Milliseconds of subscribing and calling together.
    private double Time(string[] keys, Action<string, CallbackEx.CallbackFunction> subscribe,
        Action<string> call)
    {
        CallbackEx.CallbackFunction[] handlers = [Callback1, Callback2, Callback3];
        count1 = count2 = count3 = 0;
        var watch = Stopwatch.StartNew();
        foreach (var key in keys) subscribe(key, handlers[Random.Shared.Next(handlers.Length)]);
        var subscribing = watch.Elapsed;
        watch.Restart();
        for (var i = 0; i < InvokeCount; i++) call(keys[i % keys.Length]);
        var calling = watch.Elapsed;
        Log.Plain($"Proof: {count1} + {count2} + {count3} = {count1 + count2 + count3}");
        return (subscribing + calling).TotalMilliseconds;
    }
}
