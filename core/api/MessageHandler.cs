namespace core.api;

/// <summary>
/// Handles one message of a manager. <paramref name="mgr"/> is the manager's own name;
/// when the message's <c>manager</c> says something else, that is the table it is about.
/// </summary>
public delegate void MessageHandler(API api, InboundMessage msg, string mgr);
