using Drovane.Model.Commands;
using Drovane.Model.Progression;

namespace Drovane.Screens.Heroes;

/// <summary>The choice between the two heroes that a game can begin with.</summary>
public sealed class SelectStartingCharacterView : ViewBase<EmptyViewModel>
{
    public void OnSelectMr() => SelectCharacter("Player");

    public void OnSelectMs() => SelectCharacter("MsTolvaren");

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
