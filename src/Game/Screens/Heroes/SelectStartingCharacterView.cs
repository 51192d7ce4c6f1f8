using Drovane.Data;
using Drovane.Model;
using Drovane.Model.Progression;
using Drovane.Model.Run;
using Drovane.Run.Weapons;
using Drovane.Screens.Buying;
using Drovane.Screens.Pets;
using Drovane.Screens.Rewards;
using Drovane.Screens.Run;
using Drovane.Screens.TopBar;
using Drovane.Social;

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

        if (heroes.HasUnlocked(characterId) && S.ModelCommandManager.Execute(new SelectCharacterCommand(characterId)) == ModelCommandErrorType.Ok)
            Close();
    }
}
