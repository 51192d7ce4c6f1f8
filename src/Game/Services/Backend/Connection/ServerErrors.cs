using Nakama;

namespace Drovane.Services;

/// <summary>The account is suspended, and the player has been told.</summary>
public sealed class AccountSuspendedException : Exception;

/// <summary>Reads the server's refusals. The client library hands some of them on inside other errors.</summary>
public static class ServerErrors
{
    public static ApiResponseException? Refusal(this Exception error) => error as ApiResponseException ?? error.InnerException?.Refusal();

    public static bool IsSuspension(this Exception error) => error.Refusal() is { StatusCode: 403, GrpcStatusCode: 7 };

    /// <summary>Another account or guild has that identity or name.</summary>
    public static bool IsTaken(this Exception error) => error.Refusal() is { StatusCode: 409, GrpcStatusCode: 6 };

    public static bool IsUnauthenticated(this Exception error) => error.Refusal() is { StatusCode: 401, GrpcStatusCode: 16 };
}
