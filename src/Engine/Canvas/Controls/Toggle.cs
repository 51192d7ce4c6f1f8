namespace Drovane.Engine;

/// <summary>A button that is on or off.</summary>
public sealed class Toggle : Button
{
    private bool _on;

    [Authored("On or off.")]
    public bool On
    {
        get => _on;
        set => Set(value, quietly: false);
    }

    [Authored("Of the toggles below this widget that name it, at most one is on.")]
    public Widget? Group { get; set; }

    [Authored("Shown while it is on.")]
    public Widget? Mark { get; set; }

    [Authored("One of several that the model chooses from: a press never switches it off, and all bindings are read after it.")]
    public bool Choice { get; set; }

    [Authored("Called when it goes on: by a press, by code, or as the first tab.")]
    public Action? Chosen { get; set; }

    [Authored("Called when it goes on or off, whoever did it.")]
    public Action? Switched { get; set; }

    public event Action<bool>? Changed;

    /// <summary>On, and stays so until another one is chosen.</summary>
    internal bool IsChosen => On && (Choice || Group is not null);

    internal override LookState State => On && base.State is not (LookState.Off or LookState.Pressed) ? LookState.On : base.State;

    /// <summary>Sets the state without telling anyone.</summary>
    public void SetQuietly(bool on) => Set(on, quietly: true);

    protected override void OnEnabled() => ShowMark();

    private protected override void Act()
    {
        On = !On || IsChosen;
        base.Act();
        if (Choice)
            Scope.RefreshAll();
    }

    private void Set(bool on, bool quietly)
    {
        if (_on == on)
            return;

        _on = on;
        ShowMark();
        if (on && Group.Exists())
            SwitchOthersOff(quietly);
        if (quietly)
            return;

        Changed?.Invoke(on);
        Switched?.Invoke();
        if (on)
            Chosen?.Invoke();
    }

    private void SwitchOthersOff(bool quietly)
    {
        var toggles = new List<Toggle>();
        Group!.Object.GetAllBelow(toggles, inactive: true);
        foreach (var toggle in toggles)
            if (toggle != this && toggle.Group == Group)
                toggle.Set(false, quietly);
    }

    private void ShowMark()
    {
        if (Mark.Exists() && Object is { IsTemplate: false })
            Mark.Visible = _on;
    }
}
