using Drovane.Data;
using Drovane.Model.Features;
using Drovane.Model.Progression;
using Drovane.Model.Run;

namespace Drovane.Screens.Upgrades;

/// <summary>One stat upgrade, with its boost and its mastery.</summary>
public sealed class UpgradeItemViewModel(UpgradeItemModel upgradeItem) : ViewModelBase
{
    public UpgradeItemModel UpgradeItem { get; } = upgradeItem;
    public bool HasLottery { get; set; }
    public bool IsSelected { get; set; }
    public Action<UpgradeItemViewModel>? Picked { get; init; }

    public string Name => Texts.Get("Popup.Upgrades.Name." + UpgradeItem.Id);
    public Sprite? Icon => AssetRepositoryConverters.Find("Upgrade" + UpgradeItem.Id);
    public bool IsStarted => UpgradeItem.Level > 0;
    public bool IsDim => !IsStarted && !HasLottery;
    public bool IsMasteryUnlocked => FeatureSwitch.IsUnlocked("Trials");
    public bool HasBoost => Upgrades.IsBoostActive && IsStarted && !UpgradeItem.IsMaxLevel;

    /// <summary>Mastery is offered only where a higher level does more.</summary>
    public bool CanHaveMastery => IsMasteryUnlocked && IsStarted && StatValue != 0;

    public string LevelText
    {
        get
        {
            var bonus = (HasBoost ? 1 : 0) + (IsMasteryUnlocked ? UpgradeItem.MasteryBoostLevel : 0);
            return $"{UpgradeItem.Level}" + (bonus > 0 ? Texts.Colored("8af08f", $" +{bonus}") : "");
        }
    }

    public IReadOnlyList<MasteryPointItemViewModel> MasteryPoints => !CanHaveMastery ? [] :
    [
        .. Enumerable.Range(0, S.GameData.GetConfig("Player.MasteryPoints.MaxCount", 5))
            .Select(i => new MasteryPointItemViewModel(i, i < UpgradeItem.MasteryLevel)),
    ];

    public string Description => Texts.Get("Popup.Upgrades.Description." + UpgradeItem.Id);
    public string StatWithBoost => Describe(Current);

    /// <summary>The amount alone: the picture says of what.</summary>
    public string Effect => Current is not null and not { StatValue: 0 } and var row
        ? StatModifier.GetStatFormattedValue(row.StatValue, row.StatOperation, row.StatModifier)
        : "";

    /// <summary>It does one thing, not more and more of it.</summary>
    public bool IsInForce => IsStarted && StatValue == 0;

    public int StatValue => UpgradeItem.GetUpgradeData(allowBoostUse: false)?.StatValue ?? 0;
    public bool StatIsPercent => FirstLevel is { StatOperation: StatModifier.OperationTypes.Percent };
    public string StatName => FirstLevel is { } row ? GetForcedName(row) ?? StatModifier.GetStatName(row.StatModifier) : "";

    private static UpgradesModel Upgrades => S.PlayerModel.UpgradesModel;
    private UpgradesData? Current => UpgradeItem.GetUpgradeData(Upgrades.IsBoostActive);
    private UpgradesData? FirstLevel => S.GameData.GetUpgradeData(UpgradeItem.Id, 1);

    public void OnClick() => Picked?.Invoke(this);

    public static string Describe(UpgradesData? row) => row is null or { StatValue: 0 } ? ""
        : StatModifier.GetStatDescription(row.StatModifier, row.StatValue, row.StatOperation, row.StatTarget, GetForcedName(row));

    private static string? GetForcedName(UpgradesData row) => Texts.Find($"Stat.{row.Id}.{row.StatModifier}");
}

public sealed record MasteryPointItemViewModel(int Index, bool IsMasteryPoint)
{
    public string Picture => IsMasteryPoint ? "Glyphs/Star" : "Heroes/StarEmpty";
}
