namespace Drovane.EngineTests.Markup;

// What the toys can show.

public sealed class ToyShop
{
    public string Name { get; set; } = "Bath";
    public ToyOffer? Owner { get; set; }
    public ToyOffer? Best { get; set; }
    public List<ToyOffer> Offers { get; set; } = [];
}

public sealed class ToyOffer : IScopeModel
{
    public ToyView? View { get; init; }
    public bool AsksAgain { get; set; }
    public bool AsksForever { get; init; }

    public string Name { get; set; } = "Tea";
    public int Price { get; set; } = 1200;
    public long Count => 3;
    public int Nothing => 0;
    public bool IsNew { get; set; } = true;
    public string? Missing => null;
    public List<int> Empty => [];
    public Color Tint => new(1f, 0f, 0f);
    public ToyShop Shop { get; } = new();
    public Task<string>? Later { get; set; }
    public string Broken => throw new InvalidOperationException("out of tea");

    public string? State => View is null ? null : "Open";

    public void Update()
    {
        View?.Steps.Add("update");
        if (!AsksAgain)
            return;

        AsksAgain = AsksForever;
        View!.Require<Scope>().Refresh();
    }

    public void Buy() => View?.Steps.Add("buy");

    public void Sell() => IsNew = false;

    public void Take(int count, ToyMood mood) => View!.Steps.Add($"take {count} {mood}");

    public Task Both()
    {
        View!.Steps.Add("model");
        return Task.CompletedTask;
    }
}

[Node]
public sealed class ToyView : Component, IModelView<ToyOffer>
{
    [Authored("Its heading.")] public ToySign? Title { get; init; }

    public List<string> Steps { get; } = [];
    public object? Shown { get; private set; }

    public void SetContext(object? model) => Require<Scope>().Model = Shown = model;

    public void BindersUpdated() => Steps.Add("read");

    public void ShowState(string state) => Steps.Add(state);

    public void Leave(bool byButton) => Steps.Add($"leave {byButton}");

    public void Both() => Steps.Add("view");
}

public static class ToyMath
{
    [Converter] public static string ToyPrice(int price) => $"{price} coins";

    [Converter] public static string ToyPrice(long price) => $"{price} long coins";

    [Converter] public static string ToyPrice(string text) => $"never {text}";

    [Converter] public static long Times(int factor, long value) => factor * value;

    [Converter]
    public static bool More(string than, int value) => value > int.Parse(than, System.Globalization.CultureInfo.InvariantCulture);
}
