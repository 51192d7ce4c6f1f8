using Drovane.Model.Features;
using Drovane.Screens.MainMenu;

namespace Drovane.Screens.TopBar;

/// <summary>Who the player is, in the corner of the lobby.</summary>
public sealed class PlayerPlateViewModel
{
    public LobbyWayViewModel Badges { get; } = new(TopBarWays.Badges);

    public string Name => S.PlayerModel.PlayerName is { Length: > 0 } name ? name : Texts.Get("MainMenu.Guest");

    /// <summary>Also for whoever has none yet.</summary>
    public bool CanChangeName => !EnterNameView.HasName || FeatureSwitch.IsEnabled("RenamePlayer");

    public string Face => "Icon_Character_" + S.PlayerModel.CurrentCharacter;

    /// <summary>The one that is worn; null for none.</summary>
    public Sprite? Badge => S.PlayerModel.BadgeInventory.GetBadgeDisplayed().BadgeId is { } id ? BadgeConverters.GetIcon(id) : null;

    public int Level => S.PlayerModel.PlayerLevelModel.Level;

    public float LevelProgress => S.PlayerModel.PlayerLevelModel.ShownProgress;

    public string Tooltip => S.PlayerModel.PlayerLevelModel.IsLast
        ? ""
        : Texts.Get("Tooltip.Hud.PlayerLevel{XpNeeded}", S.PlayerModel.PlayerLevelModel.XpNeededForNextLevelFormatN0);

    public void OnNameClick() => S.ViewManager.Open<EnterNameView>(new EnterNameViewModel(S.PlayerModel.PlayerName));

    public void OnClick() => Badges.OnClick();
}
