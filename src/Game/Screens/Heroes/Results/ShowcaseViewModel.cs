using Drovane.Screens.Pets;

namespace Drovane.Screens.Heroes;

/// <summary>Somebody or something in the spotlight, and on paper what is new about it.</summary>
public abstract class ShowcaseViewModel : ViewModelBase
{
    public string Title { get; protected init; } = "";
    public string Name { get; protected init; } = "";
    public HeroLook? Hero { get; protected init; }
    public string? PetId { get; protected init; }
    public Sprite? Picture { get; protected init; }

    /// <summary>Whose stars are shown. Null for none.</summary>
    public StarredItemViewModel? Cell { get; private init; }

    public IReadOnlyList<StatLineViewModel> UpgradedStatViewModels { get; protected init; } = [];
    public PerkFacts? Perk { get; protected set; }
    public string? Description { get; protected init; }
    public bool IsRevealed { get; private set; }

    /// <summary>What was to be shown did not happen.</summary>
    public bool IsRefused { get; protected set; }

    /// <summary>Lies behind the picture.</summary>
    public virtual Sprite? Plate => null;

    public virtual Color Light => new(1f, 0.82f, 0.44f);

    /// <summary>Stands on the paper. Whoever is new has his name on the plinth, and needs no other.</summary>
    public virtual string? Headline => null;

    /// <summary>How the names of its two sounds begin.</summary>
    public virtual string Sound => "CharacterPromo";

    protected StarredItemViewModel Subject
    {
        get => Cell!;
        init
        {
            Cell = value;
            Name = value.Name;
            Hero = value is CharacterItemViewModel ? HeroLook.OfLocalPlayer(value.Id) : null;
            PetId = value is PetItemViewModel ? value.Id : null;
            UpgradedStatViewModels = value.GetStats();
        }
    }

    /// <summary>Happens once, however often it is asked for.</summary>
    public void Reveal()
    {
        if (IsRevealed)
            return;

        IsRevealed = true;
        OnReveal();
    }

    protected virtual void OnReveal() { }

    protected void ReadNewValues(bool addLastLevelPromotion)
    {
        foreach (var (line, now) in UpgradedStatViewModels.Zip(Subject.GetStats(addLastLevelPromotion)))
            line.NewValue = now.OldValue;
    }
}
