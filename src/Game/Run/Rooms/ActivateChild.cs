namespace Drovane.Run.Rooms;

/// <summary>Shows one of its children, the same one when the room is entered again after a restart.</summary>
public sealed class ActivateChild : Component
{
    protected override void OnCreated()
    {
        var index = Rng.Range(0, Object.Children.Count);
        if (Maybe.PlayerModel?.CoreGameModel?.RoomState is { } state)
        {
            if (state.CounterExists(Object.Path))
                index = state.GetCounter(Object.Path);
            else
                state.SetCounter(Object.Path, index);
        }
        for (var i = 0; i < Object.Children.Count; i++)
            Object.Children[i].Active = i == index;
    }
}

/// <summary>Shows one of several objects whenever it is switched on, a little different each time.</summary>
public sealed class ActivateChildOnEnable : Component
{
    public enum ActivateType
    {
        Random = 0,
        Index = 1,
    }

    [Authored("By luck or by number.")] public ActivateType Type { get; init; }

    [Authored("That number, from 0.")] public int ActivationIndex { get; init; }

    [Authored("The objects.")] public List<SceneObject> Targets { get; init; } = [];

    [Authored("Its size; left out, it stays as it is.")] public FloatRange? RandomScale { get; init; }

    [Authored("Degrees by which it is turned further.")] public FloatRange RandomRotation { get; init; }

    protected override void OnEnabled()
    {
        var index = Type == ActivateType.Index ? ActivationIndex : Rng.Range(0, Targets.Count);
        for (var i = 0; i < Targets.Count; i++)
            Targets[i].Active = i == index;
        if (index < 0 || index >= Targets.Count)
            return;

        if (RandomScale is { } scale)
            Targets[index].LocalScale = new(scale.Pick());
        Targets[index].LocalRotation += RandomRotation.Pick();
    }
}
