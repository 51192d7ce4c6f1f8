using Drovane.Model.Commands;
using Drovane.Model.Progression;

namespace Drovane.Screens.Heroes;

/// <summary>The choice between the two heroes that a game can begin with.</summary>
public sealed class SelectStartingCharacterView : ViewBase<EmptyViewModel>
{
    private const string Mr = "Player";
    private const string Ms = "MsTolvaren";
    private const string WasAsked = "StartingHeroChosen";

    /// <summary>Everybody begins with the one. The first portrait of the other that hangs makes it a choice, once.</summary>
    public static bool IsDue => Maybe.PlayerModel is { CharactersModel: { Items.Count: 1 } heroes, BlackboardModel: { } notes }
        && heroes.HasUnlocked(Mr) && heroes.CanUnlockCharacter(Ms) && !notes.IsToggleOn(WasAsked);

    public override void OnClose()
    {
        S.PlayerModel.BlackboardModel.SetToggle(WasAsked, true);
        S.ModelCommandManager.Execute(new EmptyCommand());
        base.OnClose();
    }

    public void OnSelectMr() => SelectCharacter(Mr);

    public void OnSelectMs() => SelectCharacter(Ms);

    /// <summary>Stays open when the hero can't be had.</summary>
    public void SelectCharacter(string characterId)
    {
        var heroes = S.PlayerModel.CharactersModel;
        if (heroes.CanUnlockCharacter(characterId))
            S.ModelCommandManager.Execute(new BuyCharacterCommand(characterId));

        if (heroes.HasUnlocked(characterId)
            && S.ModelCommandManager.Execute(new SelectCharacterCommand(characterId)) == ModelCommandErrorType.Ok)
            Close();
    }
}
