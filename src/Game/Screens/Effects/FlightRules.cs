namespace Drovane.Screens.Effects;

/// <summary>Items that get a counter at the side of the screen when they have no other.</summary>
public sealed class SendToSideDefinition : Definition
{
    [Authored("The id of the item.", Required = true)] public string Id { get; init; } = "";
    [Authored("All items whose id begins so.")] public bool StartWith { get; init; }

    public bool Matches(string item) => StartWith ? item.StartsWith(Id, StringComparison.Ordinal) : item == Id;
}

/// <summary>How many icons fly for some items.</summary>
public sealed class FlyToHudCurrenciesAmount : Definition
{
    public enum AmountType
    {
        Constant = 0,
        MinOfActualAmountAndMaxAmount = 1,
    }

    [Authored("How their ids begin.", Required = true)] public string Ids { get; init; } = "";
    [Authored("Always that many, or at most.")] public AmountType AmountTypeValue { get; init; } = AmountType.MinOfActualAmountAndMaxAmount;
    [Authored("The number of icons.")] public int Value { get; init; } = 1;

    public int GetNumber(int amount) => AmountTypeValue == AmountType.Constant ? Value : Math.Min(amount, Value);
}
