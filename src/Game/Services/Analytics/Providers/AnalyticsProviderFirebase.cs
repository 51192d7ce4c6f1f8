namespace Drovane.Services;

/// <summary>Every event, with values of three kinds only: whole numbers, fractions and texts. Switched off without a file.</summary>
public sealed class AnalyticsProviderFirebase(EventFile? file) : IAnalyticsProvider
{
    private const int MaxParameters = 25;

    public AnalyticsProviderTypes AnalyticsProviderType => AnalyticsProviderTypes.Firebase;

    public void Send(string eventName, Dictionary<string, object?>? parameters)
    {
        if (file is null)
            return;

        var values = parameters?.ToDictionary(each => each.Key, object? (each) => Simplify(each.Value));
        if (values?.GetValueOrDefault("currency_amount") is { } price)
            values.TryAdd("price", price);
        if (values?.Count > MaxParameters)
            S.Log.Error($"Send Analytics Firebase. Too many parameters. count = {values.Count}, max = {MaxParameters}");
        file.Write(eventName, values);
    }

    public void SetUserId(string userId) => file?.UserId = userId;

    private static object Simplify(object? value) => value switch
    {
        int or long or double or float => value,
        decimal number => (double)number,
        _ => value?.ToString() ?? "",
    };
}
