namespace Drovane.EngineTests;

public sealed class ParticlesTests : IDisposable
{
    private readonly Headless _world = new();

    public void Dispose() => _world.Dispose();

    [Fact]
    public void An_effect_bursts_ends_and_returns_to_its_pool()
    {
        var effect = Add(new() { Bursts = [new(0f, 5f), new(0.2f, 3f)], Seconds = 0.5f, Life = 0.3f, AtEnd = ParticleEnd.SwitchOff });
        Assert.Equal(5, effect.Count);
        _world.Run(0.25);
        Assert.Equal(8, effect.Count);
        _world.Run(0.2);
        Assert.True(effect is { Count: 3, IsEmitting: true });
        _world.Run(0.1);
        Assert.False(effect.IsPlaying);
        Assert.False(effect.Object.Active);

        effect.Object.Active = true;
        Assert.Equal(5, effect.Count);
    }

    [Fact]
    public void A_steady_source_keeps_its_rate_its_limit_and_its_time()
    {
        var smoke = Add(new() { Rate = 100f, Life = 0.5f, Loop = true, Prewarm = true, Max = 1000 });
        Assert.InRange(smoke.Count, 46, 54);
        var few = Add(new() { Rate = 100f, Life = 9f, Loop = true, Max = 10 });
        _world.Run(2);
        Assert.InRange(smoke.Count, 46, 54);
        Assert.Equal(10, few.Count);

        Time.Scale = 0f;
        smoke.Stop();
        _world.Run(2);
        Assert.InRange(smoke.Count, 46, 54);
        Time.Scale = 1f;
        _world.Run(0.6);
        Assert.False(smoke.IsPlaying);
    }

    [Theory]
    [InlineData("#ff0000", 0.5f, 0.3f, "#ff0000")]
    [InlineData("0 #000000, 1 #ffffff", 0.2f, 0.9f, "#333333")]
    [InlineData("#000000..#ffffff", 0.2f, 0.6f, "#999999")]
    [InlineData("0 #000000, 1 #ffffff .. #ffffff", 0.2f, 0.5f, "#999999")]
    [InlineData("any 0 #000000, 1 #ffffff", 0.2f, 0.6f, "#999999")]
    public void Colours_are_one_a_gradient_or_anything_between(string text, float time, float chance, string expected)
    {
        Assert.True(ParticleColor.TryParse(text, out var color));
        Assert.Equal(expected, color.At(time, chance).ToString());
    }

    [Fact]
    public void A_palette_exchanges_named_colours_also_inside_gradients()
    {
        Assert.True(ParticleColor.TryParse("0 element, 1 #123456", out var color));
        Assert.True(Palettes.FindColor("ice", out var ice));
        var iced = color.In(Palettes.Find("ice"));
        Assert.Equal(ice, iced.At(0f, 0f));
        Assert.Equal("#123456", iced.At(1f, 0f).ToString());
    }

    private static Particles Add(Particles particles) => new SceneObject("Effect").Add(particles);
}
