using Drovane.Screens.TopBar;
using Drovane.Services;

namespace Drovane.Views.Effects;

/// <summary>Makes gains and hits visible: rewards fly to the amounts they raise, texts float over rooms and buttons.</summary>
public sealed class FlyToUiManager : IFlyToUiManager
{
    private const int MostIcons = 13;
    private const int TextsAtStart = 40;
    private const float BurstRadius = 150f;
    private const float LaunchGap = 0.05f;

    private static readonly FloatingTextStyle?[] Styles =
        [.. Enum.GetNames<CoreGameFloatingTextType>().Select(name => Assets.Get<FloatingTextStyle>("FloatingTexts/" + name))];

    private readonly SceneObject _top = NewCanvas("Flyers", 950);
    private readonly ObjectPool _roomTexts;
    private readonly ObjectPool _screenTexts;

    public FlyToUiManager()
    {
        // Numbers of a fight lie below the displays around it.
        _roomTexts = NewPool(NewCanvas("RoomTexts", -10));
        _screenTexts = NewPool(_top);
    }

    public bool ServiceReady => true;

    public bool DestroyOnReload => true;

    public void FlyerArrived(string item) => Ui.Release(item);

    /// <summary>Lets icons burst out of a place on the screen and fly to the counter of their item.</summary>
    public void FlyCurrencyToHud(Vector2 start, string item, int amount, bool currenciesAlreadyAddedToWallet = true)
    {
        var marker = S.MarkerDatabase?.GetMarker(item)?.Get<UiMarker>()
            ?? S.ViewManager.OpenIfNotOpen<SideCurrencyHudView>(new SideCurrencyHudViewModel())?.ShowContent(item, amount, currenciesAlreadyAddedToWallet);
        if (marker is not null && amount > 0)
            Fly(start, item, Math.Min(amount, MostIcons), marker).WrapErrors();
    }

    public void FlyCurrencyToHud(Widget from, string item, int amount, bool currenciesAlreadyAddedToWallet = true) =>
        FlyCurrencyToHud(from.Area.Center, item, amount, currenciesAlreadyAddedToWallet);

    /// <summary>Flies something that is on the screen already to a named place.</summary>
    public void FlyExistingObject(FlyToUi flyer, string destinationMarkerId, Action<string>? arrivedCallback = null,
        bool reparentToFlyCanvas = true, bool deleteWhenDone = false)
    {
        if (S.MarkerDatabase?.GetMarker(destinationMarkerId) is not { } marker)
            return;

        flyer.ItemIdToSendToCallback = destinationMarkerId;
        if (reparentToFlyCanvas)
            flyer.Reparent(_top, restoreParentWhenDone: true);
        flyer.Init(flyer.Position, marker.Require<Widget>().Area.Center, arrivedCallback, deleteWhenDone);
    }

    /// <summary>A text over a widget, or over the control pressed last.</summary>
    public FloatingText? AddFloatingTextToUi(string text, Widget? target = null, bool up = true, Color? color = null, float size = 0f)
    {
        if ((target ?? Ui.Selected) is not { } widget || _screenTexts.Take()?.Get<FloatingText>() is not { } floating)
            return null;

        floating.ResetDefaults();
        floating.BoundToScreen = true;
        if (color is { } own)
            floating.SetColor(own);
        if (size > 0f)
            floating.SetFontSize(size);
        floating.Init(text, widget.Area.Center, isInRoom: false, up, independentOfTime: true);
        floating.Object.Active = true;
        return floating;
    }

    public void ShowFloatingTextInCoreGame(CoreGameFloatingTextType type, string text, Vector2 position, SceneObject? follow, float sizeMultiplier)
    {
        if (Styles[(int)type] is not { } style || _roomTexts.Take()?.Get<FloatingText>() is not { } floating)
            return;

        position += style.Offset + Rng.InCircle() * style.RandomRadius;
        floating.SetColor(style.Color, style.OutlineColor);
        floating.SetFontSize(style.FontSize * sizeMultiplier);
        floating.Init(style.IsLocalized ? S.Localization.GetText(text) : text, position, overrideSeconds: style.Seconds);
        floating.FollowTransform(follow);
        floating.Object.Active = true;
    }

    public void Reload() { }

    public void Destroy()
    {
        _roomTexts.Dispose();
        _screenTexts.Dispose();
    }

    private static SceneObject NewCanvas(string name, int order)
    {
        var canvas = new SceneObject(name).Add(new Canvas { Order = order, TakesKeys = false }).Object;
        canvas.Add(new DontDestroyOnLoad()).SetDestroyOnReload();
        return canvas;
    }

    private static ObjectPool NewPool(SceneObject canvas) => new(Assets.Template("Effects/FloatingText")!, TextsAtStart, under: canvas);

    private async Task Fly(Vector2 start, string item, int count, UiMarker marker)
    {
        var icon = Assets.Get<Sprite>(S.PlayerWalletService.GetCurrencyIcon(item)) ?? Assets.Get<Sprite>("Icon_" + item);
        var flyers = new List<FlyToUi>();
        for (var i = 0; i < count; i++)
        {
            var flyer = Assets.Template("Effects/CurrencyFlyToUi")!.Copy(_top, start).Require<FlyToUi>();
            flyer.SetIcon(icon);
            flyer.ItemIdToSendToCallback = marker.MarkerId;
            _ = Tween.Scale(flyer.Object, 0f, 0.15f).From().Ease(Ease.OutBack);
            _ = Tween.Move(flyer.Object, start + Rng.InCircle() * BurstRadius, 0.45f);
            flyers.Add(flyer);
            await Wait.Real(LaunchGap / 2f);
        }
        await Wait.Real(0.3f);
        // The first to arrive lets the number go up.
        for (var i = 0; i < flyers.Count && marker.Exists(); i++)
        {
            Tween.KillAll(flyers[i].Object);
            flyers[i].Object.LocalScale = Vector2.One;
            flyers[i].Init(flyers[i].Position, marker.Require<Widget>().Area.Center, i == 0 ? FlyerArrived : null);
            await Wait.Real(LaunchGap);
        }
        foreach (var flyer in flyers)
            if (flyer is { IsAlive: true, IsFlying: false })
                flyer.Object.Destroy();
    }
}
