using Drovane.Model.Commands;
using Drovane.Services;

namespace Drovane.Screens.MainMenu;

/// <summary>A <see cref="LobbyWay"/> as it stands now.</summary>
public sealed class LobbyWayViewModel(LobbyWay way)
{
    /// <summary>The ways that the player has seen covered are kept as new items of this kind, until their sheets are lifted.</summary>
    private const string SheetKind = "DustSheet";

    private DustSheetText? _sheet;

    public LobbyWay Way => way;

    public string MarkerId => "Lobby" + way.Id;

    /// <summary>Nobody reads what a sheet lies over.</summary>
    public string Title => IsCovered ? "" : way.Title?.Invoke() ?? Texts.Get("MainMenu." + way.Id);

    public Sprite? Icon => way.Icon;

    public string Palette => way.Palette;

    public string? LivingPalette => way.LivingPalette?.Invoke();

    public bool IsShown => IsOpen || way.Sheet is not null;

    public bool IsOpen { get; private set; }

    public bool IsCovered { get; private set; }

    /// <summary>It has opened, but the player has yet to see that.</summary>
    public bool CanBeUncovered => IsOpen && IsCovered;

    /// <summary>Null for a way that is open, or never will be.</summary>
    public int? OpensAtLevel => _sheet?.Level;

    public bool IsNextToOpen { get; set; }

    public string When => IsNextToOpen ? _sheet?.Short ?? "" : "";

    /// <summary>In plain words what is behind it, since many a name is a joke; or when it opens.</summary>
    public string Tooltip => IsOpen ? way.About?.Invoke() ?? Texts.Find("MainMenu.About." + way.Id) ?? ""
        : _sheet?.Sentence ?? Texts.Get("MainMenu.Locked.Closed");

    public int Count { get; private set; }

    public bool HasDot { get; private set; }

    /// <summary>There is something to take.</summary>
    public bool IsWaiting => HasDot || Count > 0;

    /// <summary>There is neither anything to take nor to do nor to see for the first time.</summary>
    public bool IsIdle => !IsWaiting && !Improves && !HasNews;

    /// <summary>Off: it can't be opened before the server answers.</summary>
    public bool IsInReach => !way.NeedsServer || OnlineState.IsClockConfirmed;

    public bool Improves { get; private set; }

    public bool HasNews { get; private set; }

    /// <summary>Of all ways, this is one of the two that matter now.</summary>
    public bool IsCalling { get; set; }

    public string SignPalette => IsGreen ? "good" : "";

    public bool CallsToImprove => IsGreen && Count == 0;

    public string CallText => Count > 0 ? $"{Count}" : CallsToImprove ? "" : "!";

    public string QuietPalette => HasNews ? "unseen" : IsGreen ? "quietGood" : "quietGift";

    public int QuietCount => IsCalling ? 0 : Count;

    public bool IsQuiet => !IsCalling && Count == 0 && (HasDot || Improves || HasNews);

    public string Note { get; private set; } = "";

    public bool HasProgress { get; private set; }

    public float Fill { get; private set; }

    public string BarPalette => Fill < 1f ? "barGold" : "barGreen";

    public string ProgressText { get; private set; } = "";

    private bool IsGreen => way.IsOwn || Improves;

    public void Update()
    {
        IsOpen = way.IsOpen;
        IsCovered = !IsOpen || S.PlayerModel.NewItemsModel.IsNewItem(SheetKind, way.Id);
        _sheet = !IsOpen && way.IsOffered ? way.Sheet?.Invoke() : null;

        // One sign at a time, the most urgent.
        Count = IsCovered ? 0 : way.Count?.Invoke() ?? 0;
        HasDot = !IsCovered && Count == 0 && way.Dot?.Invoke() == true;
        Improves = !IsCovered && !IsWaiting && way.Improves?.Invoke() == true;
        HasNews = !IsCovered && !IsWaiting && !Improves && way.News?.Invoke() == true;
        Note = IsOpen ? way.Note?.Invoke() ?? "" : "";
        var progress = IsOpen ? way.Progress?.Invoke() : null;
        HasProgress = progress is not null;
        (Fill, ProgressText) = progress ?? (0f, "");
    }

    /// <summary>A sheet that the player has seen stays on until it is lifted before their eyes.</summary>
    public void RememberSheet()
    {
        if (!IsOpen && way.Sheet is not null && !S.PlayerModel.NewItemsModel.IsNewItem(SheetKind, way.Id))
            S.ModelCommandManager.Execute(new AddItemsViewCommand(SheetKind, way.Id), updateUiBinders: false);
    }

    public void Uncover() => S.ModelCommandManager.Execute(new MarkItemsViewedCommand(SheetKind, way.Id));

    public void OnClick()
    {
        if (!way.IsOpen)
            return;

        if (CanBeUncovered)
            Uncover();
        if (!IsInReach)
        {
            S.FlyToUiManager?.AddFloatingTextToUi(Texts.Get("Error.Network"));
            return;
        }

        way.Before?.Invoke();
        way.Open!();
        way.After?.Invoke();
    }
}
