using System.Globalization;
using System.Reflection;

namespace Drovane.Engine;

/// <summary>A number that counts to its new value, in real time.</summary>
public sealed class Counter : Label, IHear<Released>, IRemembers, IContentChecked
{
    private const float Hundredths = 100f;

    private static readonly Type[] NumberTypes = [typeof(long), typeof(int), typeof(float)];

    private (string? Name, MethodInfo? Method) _converter;
    private Holding _holding = new();
    private long _goal;
    private long _from;
    private long _shown;
    private float _time = -1f;
    private bool _hasValue;
    private bool _isFraction;

    [Authored("The number to show.")]
    public long Value
    {
        get;
        set
        {
            field = value;
            // The value that a copy starts with is no change to show.
            if (WasCreated)
                Consider();
        }
    }

    [Authored("In place of the value: a number with a fraction. It counts in hundredths.")]
    public float? Fraction
    {
        get;
        set
        {
            field = value;
            _isFraction = value is not null;
            if (value is { } number)
                Value = (long)MathF.Round(number * Hundredths);
        }
    }

    [Authored("How a fraction is written.", Literal = true)]
    public string FractionFormat { get; set; } = "0.#";

    [Authored("The name of a converter that writes each counted number.")]
    public string? Through { get; set; }

    [Authored("What a higher value does.")]
    public ValueChangeActionTypes Up { get; set; } = ValueChangeActionTypes.Counter;

    [Authored("What a lower value does.")]
    public ValueChangeActionTypes Down { get; set; } = ValueChangeActionTypes.Counter;

    [Authored("Seconds for counting up.")]
    public float UpSeconds { get; set; } = 1f;

    [Authored("Seconds for counting down.")]
    public float DownSeconds { get; set; } = 0.5f;

    [Authored("Counts up to its first value too.")]
    public bool CountFirst { get; set; }

    [Authored("After the first value, shows a new one only when this id is released, or when it is shown anew.")]
    public string? Hold
    {
        get;
        set
        {
            var id = string.IsNullOrEmpty(value) ? null : value;
            if (field == id)
                return;

            field = id;
            StartOver();
        }
    }

    [Authored("Another model ends the holding. Left out: it lasts, since the reward may still be flying.")]
    public bool ReleaseOnModel { get; set; }

    [Authored("Holds back a higher value.")]
    public bool HoldUp { get; set; } = true;

    [Authored("Holds back a lower value.")]
    public bool HoldDown { get; set; }

    /// <summary>Whether a change waits to be released.</summary>
    public bool IsBehind => Value != _goal;

    public bool IsCounting => _time >= 0f;

    /// <summary>Shows the final value at once.</summary>
    public void Finish()
    {
        if (IsCounting)
            Show(_goal, stop: true);
    }

    /// <summary>Lets one change through.</summary>
    public void Release() => ((IHear<Released>)this).Hear(new(Hold));

    void IRemembers.Forget()
    {
        if (Hold is null || ReleaseOnModel)
            StartOver();
    }

    void IHear<Released>.Hear(in Released released)
    {
        if (_holding.Open(Hold, released) && _hasValue)
            Consider();
    }

    protected override void OnCreated()
    {
        if (Value != 0L)
            Consider();
    }

    protected override void OnDisabled()
    {
        Finish();
        if (Hold is null)
            return;

        // No reward lands on what isn't shown.
        StartOver();
        Show(_goal = Value, stop: true);
    }

    protected override void OnUpdate(float seconds)
    {
        if (!IsCounting)
            return;

        _time += Time.RealDelta;
        var share = _time / (_goal > _from ? UpSeconds : DownSeconds);
        if (share >= 1f || float.IsNaN(share))
            Show(_goal, stop: true);
        else
            Show(_from + (long)((_goal - _from) * (double)share), stop: false);
    }

    private protected override string Compose()
    {
        var number = ShownNumber();
        return Key is { Length: > 0 } key ? Translate?.Invoke(key, [number, .. With ?? []]) ?? number : number;
    }

    IEnumerable<string> IContentChecked.FindFaults() =>
        Through is null || FindConverter() is not null ? [] : [$"no converter named {Through} takes a number"];

    private Converter? FindConverter()
    {
        if (Through is not null && _converter.Name != Through)
            _converter = (Through, NumberTypes.Select(type => Converter.Find(Through, false, type)).FirstOrDefault(m => m is not null));
        return Through is not null && _converter.Method is { } method ? Converter.Of(method, null) : null;
    }

    private string ShownNumber()
    {
        if (FindConverter() is not { } converter)
            return _isFraction ? (_shown / Hundredths).ToString(FractionFormat, CultureInfo.InvariantCulture) : Scope.NumberText(_shown);

        var wanted = _converter.Method!.GetParameters()[0].ParameterType;
        var number = wanted == typeof(float) ? Engine.Value.Of(_isFraction ? _shown / Hundredths : _shown)
            : wanted == typeof(int) ? Engine.Value.Of(int.CreateSaturating(_shown))
            : Engine.Value.Of(_shown);
        return Conversion.ToText(converter.Convert(number));
    }

    private void StartOver()
    {
        Finish();
        _hasValue = false;
        _holding.Open();
    }

    private void Consider()
    {
        if (_hasValue && Value == _goal)
        {
            _holding.Close();
            return;
        }
        if (!_holding.Allows(Hold, Value > _goal, HoldUp, HoldDown))
            return;

        var action = !_hasValue ? CountFirst ? ValueChangeActionTypes.Counter : ValueChangeActionTypes.Update : Value > _goal ? Up : Down;
        _holding.Close();
        if (action == ValueChangeActionTypes.DontUpdate)
            return;

        var difference = Value - _goal;
        (_from, _goal) = (_shown, Value);
        _hasValue = true;
        if (action == ValueChangeActionTypes.Counter && Object is { ActiveInScene: true })
            _time = 0f;
        else
            Show(action == ValueChangeActionTypes.ShowDifference ? difference : _goal, stop: true);
    }

    private void Show(long value, bool stop)
    {
        if (stop)
            _time = -1f;
        if (value == _shown)
            return;

        _shown = value;
        Reword();
    }
}
