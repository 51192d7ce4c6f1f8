using Drovane.Kit;
using Drovane.Run.Combat;

namespace Drovane.Run.Ai;

/// <summary>Takes a fighter out of the world for a while: nobody sees it, nothing touches it, and it touches nobody.</summary>
internal sealed class Absence(Character character)
{
    private readonly List<Collider> _colliders = [];

    public bool IsAway { get; private set; }

    public void Leave()
    {
        if (IsAway)
            return;

        IsAway = true;
        character.Object.GetAllBelow(_colliders);
        _colliders.RemoveAll(c => !c.Enabled);
        Set(isPresent: false);
    }

    public void Return()
    {
        if (!IsAway)
            return;

        IsAway = false;
        Set(isPresent: true);
        _colliders.Clear();
    }

    private void Set(bool isPresent)
    {
        foreach (var collider in _colliders)
            collider.Enabled = isPresent;
        character.Controller.Enabled = isPresent;
        if (character.Get<FloatingHealthBar>() is { } bar)
            bar.Enabled = isPresent;
        (character as DrovaneCharacter)?.SetVisible(isPresent);
    }
}
