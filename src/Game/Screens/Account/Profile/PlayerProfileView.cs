namespace Drovane.Screens.Account;

/// <summary>Any player as others see them: hero and pet in the middle, gear around them, collections on the left.</summary>
public sealed class PlayerProfileView : ViewBase<PlayerProfileViewModel>;
