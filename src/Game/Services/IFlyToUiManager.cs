namespace Drovane.Services;

/// <summary>Lets rewards fly to the amounts they raise.</summary>
public partial interface IFlyToUiManager : IService
{
    /// <summary>Rewards are still on their way to the purses.</summary>
    bool IsFlying { get; }

    /// <summary>Until the last of them arrives.</summary>
    int MillisecondsToLanding { get; }

    /// <summary>The amount shown may be brought up to date.</summary>
    void FlyerArrived(string item);

    void AddListener(Action<string> callback);

    void RemoveListener(Action<string> callback);

    /// <summary>Lets icons burst out of a place on the screen and fly to the counter of their item, or to one that opens for it.</summary>
    void FlyCurrencyToHud(Vector2 start, string item, int amount, bool currenciesAlreadyAddedToWallet = true, int mostIcons = int.MaxValue);

    void FlyCurrencyToHud(Widget from, string item, int amount, bool currenciesAlreadyAddedToWallet = true, int mostIcons = int.MaxValue);

    /// <summary>The purses they fly to are left behind, and so is whatever texts hang over.</summary>
    void LeaveScreens();

    /// <summary>Puts all that flies into its purse at once, for what opens below it.</summary>
    void Land();

    /// <summary>Takes away what was last said in a fight, and with it the hold on those who fought.</summary>
    void DropFightTexts();

    /// <summary>A text over a widget, or over the control pressed last. Size 0 is the usual one.</summary>
    void AddFloatingTextToUi(string text, Widget? target = null, bool up = true, Color? color = null, float time = 1f, float size = 0f,
        Sprite? icon = null);

    /// <summary>A text over the room, in the style of its type. It keeps clear of the body it belongs to.</summary>
    void ShowFloatingTextInCoreGame(CoreGameFloatingTextType type, string text, Vector2 position, SceneObject? follow,
        float sizeMultiplier);
}

public enum CoreGameFloatingTextType
{
    DamageNormalToPlayer = 0,
    DamageNormalToEnemy = 1,
    DamageCriticalToEnemy = 2,
    DamageFireToEnemy = 3,
    DamageIceToEnemy = 4,
    DamagePoisonToEnemy = 5,
    DamageZapToEnemy = 6,
    HealingVeryMinorToPlayer = 7,
    HealingMinorToPlayer = 8,
    HealingToPlayer = 9,
    Dodged = 10,
    HeadShot = 11,
    Confusion = 12,
    Revived = 13,
    Stunned = 14,
    Petrified = 15,
    Rampage = 16,
    Fortune = 17,
    GenericText = 18,
    Blocked = 19,
    DamageEntropyToEnemy = 20,
}
