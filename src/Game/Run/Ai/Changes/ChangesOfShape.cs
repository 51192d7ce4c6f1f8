using Drovane.Run.Combat;

namespace Drovane.Run.Ai;

// What a state does to its fighter's body.

/// <summary>Its touch hurts nobody while its state lasts.</summary>
public sealed class AIActionBeHarmless : AIAction
{
    private DamageOnTouch? _touch;

    protected override void Initialization() => _touch = Character.Get<DamageOnTouch>();

    protected internal override void OnEnterState()
    {
        base.OnEnterState();
        Set(true);
    }

    protected internal override void PerformAction() { }

    protected internal override void OnExitState()
    {
        base.OnExitState();
        Set(false);
    }

    private void Set(bool isHarmless)
    {
        if (_touch is not null)
            _touch.Enabled = !isHarmless;
    }
}

/// <summary>Takes another body as its state begins, and keeps it.</summary>
public sealed class AIActionChangeShape : AIAction
{
    [Authored("How it looks from now on.", Required = true)] public Sprite? Art { get; init; }

    [Authored("Width and height of its body.")] public Vector2 Size { get; init; } = Vector2.One;

    [Authored("How large it is drawn.")] public float Scale { get; init; } = 1f;

    [Authored("Appears as it changes.")] public SceneObject? Effect { get; init; }

    protected internal override void OnEnterState()
    {
        base.OnEnterState();
        if (Character.CharacterModel is not { } model || model.Get<Figure>() is not { } figure
            || Character.Get<BoxCollider>() is not { } body)
            return;

        Effect?.Copy(at: body.Bounds.Center);
        var feet = Controller.Bottom;
        body.Size = Size / Vector2.Abs(Character.Object.Scale);
        Character.Position += feet - Controller.Bottom;
        figure.Art = Art;
        // The new drawing has its own size, however much the old one had melted.
        model.LocalScale = new Vector2(MathF.Sign(model.LocalScale.X), 1f) * Scale / Vector2.Abs(Character.Object.Scale);
        model.LocalPosition = new(0f, -Size.Y / 2f / MathF.Abs(Character.Object.Scale.Y));
    }

    protected internal override void PerformAction() { }
}
