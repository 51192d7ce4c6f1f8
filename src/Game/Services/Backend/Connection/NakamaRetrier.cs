namespace Drovane.Services;

public enum BackendResult
{
    Success = 0,
    Fail = 1,

    /// <summary>The server refuses because of this device's time.</summary>
    Clock = 2,
    TournamentOutsideDuration = 3,
}

/// <summary>For calls that must not hang the game. One that comes too late runs on, and its answer is dropped.</summary>
public static class NakamaRetrier
{
    private const string LogPrefix = "RetryCallAsync: ========================= ";

    /// <summary>Tries again after a time-out or <see cref="BackendResult.Fail"/>. An exception ends it.</summary>
    public static async Task<BackendResult> RetryCallAsync(Func<Task<BackendResult>> call, int tries, float timeoutSeconds)
    {
        for (var i = 0; i < tries; i++)
        {
            S.Log.Info($"{LogPrefix}try {i}");
            var running = call();
            if (!await EndsWithin(running, timeoutSeconds))
            {
                S.Log.Info(LogPrefix + "Time out");
            }
            else if (await running is var result and not BackendResult.Fail)
            {
                S.Log.Info(LogPrefix + "Success");
                return result;
            }
        }

        S.Log.Info(LogPrefix + "Failed");
        return BackendResult.Fail;
    }

    /// <summary>The type's default after a time-out.</summary>
    public static async Task<T?> CallWithTimeout<T>(Func<Task<T>> call, float timeoutSeconds, Action<T>? onSuccess = null)
    {
        var running = call();
        if (!await EndsWithin(running, timeoutSeconds))
            return default;

        var value = await running;
        onSuccess?.Invoke(value);
        return value;
    }

    private static async Task<bool> EndsWithin(Task task, float seconds)
    {
        var deadline = Time.Clock.RealSeconds + seconds;
        if (!task.IsCompleted)
            await Wait.Until(() => task.IsCompleted || Time.Clock.RealSeconds >= deadline);
        return task.IsCompleted;
    }
}
