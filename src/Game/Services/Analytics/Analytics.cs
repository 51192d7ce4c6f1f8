/*
 * Holds a single event in two shared fields, which the chained calls fill and Send hands to the
 * analytics manager before clearing them. Because there is only one buffer and no lock, events
 * must be built one after another on one thread.
 */
using System.Text;

namespace Drovane.Services;

/// <summary>
/// Puts together one event at a time, a name part and its parameters with each call, and sends it:
/// <c>S.Analytics.Gain().Currency(...).Send()</c> reports "gain_currency".
/// </summary>
public sealed partial class Analytics : IService
{
    private const int MaxParameters = 25;
    private const int MaxTextLength = 99;

    /// <summary>
    /// Send passes this very dictionary on and then clears it, so a provider that needs the values
    /// later has to copy them.
    /// </summary>
    private readonly Dictionary<string, object?> _parameters = [];
    private readonly StringBuilder _eventName = new();

    public bool ServiceReady => true;

    public bool DestroyOnReload => false;

    public Analytics AppendEventPart(string part)
    {
        if (_eventName.Length > 0)
            _eventName.Append('_');
        _eventName.Append(part);
        return this;
    }

    public Analytics AddParameter(string parameterName, object? parameter)
    {
        // The first value wins; a repeated name is logged and the chain goes on.
        if (!_parameters.TryAdd(parameterName, parameter))
            Log.Error($"Analytics: parameter with name {parameterName} already added with value {_parameters[parameterName]}");
        return this;
    }

    public Analytics AddListParameter(string name, IEnumerable<string> list) => AddParameter(name, Cut(string.Join(',', list)));

    public void Send(bool includePlayerState = true)
    {
        // The finally block clears the buffer even without a manager or after an exception, so
        // nothing leaks into the next event.
        try
        {
            if (S.AnalyticsManager is not { } manager)
                return;

            // Added last, so the event's own values win over player state of the same name.
            if (includePlayerState)
                AddParameters(PlayerState.Get());
            // Too many parameters are only logged; the event still goes out whole.
            if (_parameters.Count > MaxParameters)
                ReportTooManyParameters();
            manager.Send(_eventName.ToString().ToLowerInvariant(), _parameters, AnalyticsProviderTypes.None);
        }
        finally
        {
            Reset();
        }
    }

    public void TrySendGameDataEvent() => S.AnalyticsManager?.TrySendGameDataEvent();

    public void Reset()
    {
        _eventName.Clear();
        _parameters.Clear();
    }

    private Analytics AddParameters(IEnumerable<(string Name, object? Value)> parameters)
    {
        foreach (var (name, value) in parameters)
            AddParameter(name, value);
        return this;
    }

    private void ReportTooManyParameters()
    {
        S.Log.Error($"Analytics parameters count > 25 ({_parameters.Count}) for event {_eventName}.");
        S.Log.Error("Parameters: " + string.Concat(_parameters.Select(parameter => $"{parameter.Key}: {parameter.Value},")));
    }

    /// <summary>
    /// Null passes through, because comparing a null length gives false.
    /// </summary>
    private static string? Cut(string? text) => text?.Length > MaxTextLength ? text[..MaxTextLength] : text;
}
