using System.Globalization;
using Drovane.Data;
using Drovane.Model;
using Drovane.Model.LiveOps;
using Drovane.Model.MiniGames;
using Drovane.Model.Progression;
using Drovane.Model.Run;
using Drovane.Model.Commands;
using Drovane.Model.Features;
using Drovane.Model.Inventories;
using Drovane.Model.Rewards;
using Drovane.Screens.Buying;
using Drovane.Screens.Heroes;
using Drovane.Screens.Leagues;
using Drovane.Screens.MainMenu;
using Drovane.Screens.Modes;
using Drovane.Screens.Options;
using Drovane.Screens.Pets;
using Drovane.Screens.Rewards;
using Drovane.Screens.Run;
using Drovane.Screens.Shop;
using Drovane.Screens.TopBar;
using Drovane.Services;
using Newtonsoft.Json;

namespace Drovane.Screens.Progress;

/// <summary>A badge, and how often it was earned.</summary>
public sealed class BadgeViewModel(string? id, int number, bool selected = false) : ViewModelBase
{
    public string? Id { get; } = id;

    public int Number { get; } = number;

    public string NumberText => Number > 1 ? $"×{Number}" : "";

    public Sprite? Icon => Id is null ? null : BadgeConverters.GetIcon(Id);

    public string Name => Id is null ? "" : BadgeConverters.GetName(Id);

    public string TooltipText => Id is null ? "" : BadgeConverters.GetTooltip(Id);

    public bool Selected { get; set; } = selected;

    public bool IsWorn => Id == S.PlayerModel.BadgeInventory.Displayed && S.ViewManager.Get<BadgesView>()?.Context is { CanChooseBadgeDisplayed: true };

    public void OnClick()
    {
        if (S.ViewManager.Get<BadgesView>() is { IsOpen: true } screen)
            screen.Context!.OnBadgeClicked(this);
        else
            S.TooltipManager?.ShowTooltip(null, TooltipText);
    }
}
