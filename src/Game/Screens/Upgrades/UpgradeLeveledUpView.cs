using Drovane.Model.Progression;
using Drovane.Screens.Heroes;

namespace Drovane.Screens.Upgrades;

/// <summary>The upgrade that was drawn, before and after.</summary>
public sealed class UpgradeLeveledUpViewModel : ShowcaseViewModel
{
    public UpgradeLeveledUpViewModel(UpgradeItemViewModel row, int valueBefore)
    {
        var before = row.UpgradeItem.Level == 1 ? row.StatValue : valueBefore;
        Title = Texts.Get("Upgrades.Done");
        Name = row.Name;
        Picture = row.Icon;
        Description = row.Description;
        Headline = Texts.Get("Popup.Equipment.Item.Level{Level}", row.UpgradeItem.Level);
        if (row.StatValue != 0)
            UpgradedStatViewModels = [new StatLineViewModel(row.StatName, before,
                "Hammer") { IsPercent = row.StatIsPercent, IsBonus = true }.Towards(row.StatValue)];
    }

    public override string Headline { get; }
    public override string Sound => "CharacterLevelUp";
}

public sealed class UpgradeLeveledUpView : ShowcaseView
{
    /// <summary>Also applies the level that was paid for.</summary>
    public static UpgradeLeveledUpViewModel CreateModel(UpgradeItemViewModel row)
    {
        var valueBefore = row.StatValue;
        S.ModelCommandManager.Execute(new LevelUpUpgradeCommand());
        return new(row, valueBefore);
    }

    /// <summary>For a draw that the end of the game cut off.</summary>
    public static IViewBase? OpenFor(string upgradeId) => S.PlayerModel.UpgradesModel.GetUpgrade(upgradeId) is { } item
        ? S.ViewManager.Open<UpgradeLeveledUpView>(CreateModel(new(item)))
        : null;
}
