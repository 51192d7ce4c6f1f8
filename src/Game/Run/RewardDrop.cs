using Drovane.Kit;
using Drovane.Run.Rooms;

namespace Drovane.Run;

/// <summary>
/// A reward that pops out of an enemy, lies in the room and flies to the hero at the end. What it is worth the run has counted already.
/// </summary>
public sealed class RewardDrop : Component
{
    private const string HealthKit = "HealthKit";
    private const float Pop = 5f;
    private const float BetweenTexts = 0.02f;
    private const float BesideText = 0.2f;
    private const float FadeSeconds = 0.4f;
    private const float TextSeconds = 2.2f;
    private const float RestingAlpha = 0.65f;
    private const float RestingScale = 0.62f;
    private const float RestingSink = 0.22f;

    private Controller? _controller;
    private Vector2 _textPlace;
    private float _lyingSeconds;
    private bool _isInitialized;

    [Authored("Shows what it is.")] public Picture? Icon { get; init; }

    [Authored("The rarity behind it.")] public Picture? Background { get; init; }

    [Authored("Says what it is, once it lies there.")] public WorldText? Text { get; init; }

    [Authored("Shines behind what has a rarity.")] public SceneObject? Shine { get; init; }

    [Authored("Size of most things, as a share of their icon.")] public float CurrencyScale { get; init; } = 0.3f;

    [Authored("Size of what is rare and must be seen.")] public float BitBiggerCurrencyScale { get; init; } = 0.7f;

    [Authored("Size of the pig's coins.")] public float PiggyBankIconScale { get; init; } = 0.5f;

    [Authored("Size of the player's experience, which is hardly to be seen.")] public float PlayerXpScale { get; init; } = 0.003f;

    public string ItemId { get; private set; } = "";

    public int Rarity { get; private set; }

    public int Amount { get; private set; }

    public bool IsFromCharacterGacha { get; private set; }

    public void Init(string itemId, int rarity, int amount, bool isFromCharacterGacha)
    {
        ItemId = itemId;
        Rarity = rarity;
        Amount = amount;
        IsFromCharacterGacha = isFromCharacterGacha;
        _isInitialized = true;
        ShowText(false);
    }

    protected override void OnCreated() => (_controller, _textPlace) = (Get<Controller>(), Text?.Object.LocalPosition ?? default);

    protected override void OnEnabled()
    {
        if (!_isInitialized)
            return;

        var look = DropLook.Of(ItemId, Rarity, Amount);
        // What lies on a plate leaves the line around both to the plate.
        if (Icon is not null)
        {
            (Icon.Sprite, Icon.Outline) = (look.Icon, look.Background is null ? Color.Ink : Color.Clear);
            Icon.Color = Color.White;
            (Icon.Object.LocalScale, Icon.Object.LocalPosition) = (Vector2.One, Vector2.Zero);
        }
        _lyingSeconds = 0f;
        if (Background is not null)
            (Background.Sprite, Background.Visible) = (look.Background, look.Background is not null);
        if (Text is not null)
            Text.Text = look.Text;
        Shine?.Active = look.Background is not null || ItemId == "LuckyWheel";
        Object.LocalScale = new(ItemId switch
        {
            "PlayerXp" => PlayerXpScale,
            "LuckyWheel" or "Energy" => BitBiggerCurrencyScale,
            "PiggyBank" => PiggyBankIconScale,
            _ => CurrencyScale,
        });
        var push = Rng.OnSphere() * Pop;
        _controller?.SetForce(new(push.X, MathF.Abs(push.Y)));
    }

    protected override void OnUpdate(float seconds)
    {
        if (_controller is not { Enabled: true, State.IsGrounded: true })
        {
            ShowRest(0f);
            return;
        }

        if (ItemId != HealthKit)
            ShowRest(_lyingSeconds + seconds);
        if (_controller.State.JustGotGrounded)
        {
            _controller.SetForce(default);
            ShowText(true);
            PlaceText();
        }
        // Soup is for now, the rest can wait until the room is done.
        if (ItemId == HealthKit && DrovaneLevelManager.Player is { } hero)
            FlyToPlayer.AddToSceneObject(Object, hero, delay: 0f);
    }

    // What lies about must be quieter than anything that flies through its lane.
    private void ShowRest(float lyingSeconds)
    {
        _lyingSeconds = lyingSeconds;
        var rest = Math.Min(lyingSeconds / FadeSeconds, 1f);
        if (Icon is not null && Background is not { Visible: true })
        {
            Icon.Color = Color.White.Faded(float.Lerp(1f, RestingAlpha, rest));
            Icon.Object.LocalScale = new(float.Lerp(1f, RestingScale, rest));
            Icon.Object.LocalPosition = new(0f, -RestingSink * rest);
            Icon.Outline = rest > 0f ? Color.Clear : Color.Ink;
        }
        if (Text is not { Visible: true })
            return;

        var left = Math.Clamp((TextSeconds - lyingSeconds) / FadeSeconds, 0f, 1f);
        (Text.Color, Text.Visible) = (Color.White.Faded(left), left > 0f);
    }

    private void ShowText(bool isShown)
    {
        if (Text is not null)
            Text.Visible = isShown;
    }

    // Long names would leave the picture by a wall, and a boss drops much in one place.
    private void PlaceText()
    {
        if (Text is not { Text.Length: > 0 } own)
            return;

        own.Object.LocalPosition = _textPlace;
        if (Camera.Main is { Bounds: var view })
        {
            var reach = own.Area.Width / 2f + BesideText;
            own.Position = own.Position with { X = MathF.Max(view.Left + reach, MathF.Min(own.Position.X, view.Right - reach)) };
        }
        var drops = new List<RewardDrop>();
        Scenes.FindAll(drops);
        while (drops.Find(drop => drop != this && drop.Text is { Visible: true, Text.Length: > 0 } text
            && text.Area.Meets(own.Area)) is { Text: { } below })
            own.Position += new Vector2(0f, below.Area.Top - own.Area.Bottom + BetweenTexts);
    }
}
