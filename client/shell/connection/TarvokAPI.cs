using System.Globalization;

namespace client.shell.connection;

/// <summary>
/// The casino's web service: settings, logins, registration. Each call is a routine that whoever asks runs: a window that is left
/// hears no answer any more.
/// </summary>
/// <example><code>Run(TarvokAPI.Instance.CallMethod("register", fields, OnError, request => Show(Record.Parse(request.Text))));</code></example>
public sealed class TarvokAPI : Singleton<TarvokAPI>
{
    /// <summary>What the caller is told when the service has the call and keeps silent.</summary>
    public const string NoAnswer = "No answer came in time";

    private const string ClientSettings = "client_settings";
    private const float PatienceSeconds = 30;

    public string baseUrl { get; private set; } = "";
    public string affiliate_site = "", campaign = "";

    /// <summary>The latest request of all callers.</summary>
    public HttpRequest? download { get; private set; }

    /// <summary>Takes an answer; whether the method succeeded stands in its JSON.</summary>
    public delegate void TarvokAPICall(HttpRequest request);

    public void SetBaseURL(string url) => baseUrl = url.EndsWith('/') ? url : url + "/";

    /// <summary>
    /// Calls one method with these fields and hands the answer, or what went wrong
    /// on the way, to one of the two callbacks.
    /// </summary>
    public Steps CallMethod(string method, IEnumerable<KeyValuePair<string, string>>? parameters,
        Action<string>? errorCallback, TarvokAPICall? successCallback)
    {
        var fields = Fields(method, parameters);
        var request = download = Send(method, fields);
        var patience = After(PatienceSeconds, request.Abort);
        yield return request;
        var isSilent = patience.IsDone;
        patience.Stop();
        if (request.Error == "")
        {
            successCallback?.Invoke(request);
            yield break;
        }
        // Without its settings the game can't go on. A form says itself what went wrong, and keeps what was typed.
        if (method == ClientSettings && request.Bytes.Length == 0 && request.IsNetworkError && !isSilent)
            ConnectionManager.Instance.ConnectionFailed();
        Log.Error($"Error calling method \"{baseUrl}{method}\": {request.Error}");
        // Names only: the values may be passwords, and the answer's headers may hold a session.
        Log.Error("parameters: " + string.Join(';', fields.Select(field => field.Key)));
        errorCallback?.Invoke(isSilent ? NoAnswer : request.Error);
    }

    /// <summary>The same. Nothing is kept.</summary>
    public Steps CallMethodCached(string method, IEnumerable<KeyValuePair<string, string>>? parameters,
        Action<string>? errorCallback, TarvokAPICall? successCallback)
    {
        yield return Wait.For(CallMethod(method, parameters, errorCallback, successCallback));
    }

    /// <summary>Posts a notice of one of the two names when it is over; an empty name tells nobody.</summary>
    public Steps CallMethod(string method, IEnumerable<KeyValuePair<string, string>>? parameters,
        string error, string success)
    {
        var request = download = Send(method, Fields(method, parameters));
        yield return request;
        if (request.Error != "") Log.Plain("Error downloading: " + request.Error);
        var name = request.Error == "" ? success : error;
        if (name != "") Notices.Post(name, this);
    }

    protected override void OnSingle() =>
        (affiliate_site, campaign) = (ClientConfig.Current.AffiliateSite, ClientConfig.Current.Campaign);

    private HttpRequest Send(string method, List<KeyValuePair<string, string>> fields)
    {
        if (method == ClientSettings) return HttpRequest.Get($"{baseUrl}{ClientSettings}/?{Query(fields)}");
        if (fields.Count == 0) return HttpRequest.Get(baseUrl + method);
        Log.Plain(baseUrl + method);
        return HttpRequest.Post(baseUrl + method, fields);
    }

    /// <summary>The fields as the query of an address.</summary>
    internal static string Query(IEnumerable<KeyValuePair<string, string>> fields) =>
        string.Join('&', fields.Select(field => field.Key + "=" + System.Net.WebUtility.UrlEncode(field.Value)));

    // A caller's field replaces one of the brand's in its place.
    private List<KeyValuePair<string, string>> Fields(string method,
        IEnumerable<KeyValuePair<string, string>>? parameters)
    {
        var fields = new List<KeyValuePair<string, string>>();
        if (affiliate_site != "" && campaign != "")
        {
            Put("affiliate_site", affiliate_site);
            Put("campaign", campaign);
        }
        if (method == ClientSettings)
        {
            Put("build", ClientConfig.BuildNumber.ToString(CultureInfo.InvariantCulture));
            Put("platform", ConnectionManager.GetPlatformString());
        }
        foreach (var (name, value) in parameters ?? []) Put(name, value);
        return fields;

        void Put(string name, string value)
        {
            var at = fields.FindIndex(field => field.Key == name);
            if (at < 0) fields.Add(new(name, value));
            else fields[at] = new(name, value);
        }
    }
}
