namespace client.shell.connection;

public sealed partial class ConnectionManager
{
    /// <summary>How far the way back to a lost session has come.</summary>
    public enum ReconnectStatus
    {
        Idle,

        /// <summary>A new connection is being made, or has asked for the session.</summary>
        Reconnecting,

        /// <summary>The game is minimised, and the way back took too long: it begins anew when the player returns.</summary>
        WaitingForFocus,

        /// <summary>
        /// The session is of no use; the player, who has just come, is logged in anew without a question.
        /// </summary>
        ReLoginOnFocus,
    }

    /// <summary>The server will close in so many seconds.</summary>
    public sealed class ShutdownInfo : records.QuorraObj
    {
        public int time;
    }
}
