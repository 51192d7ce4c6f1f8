namespace Drovane.EngineTests;

public sealed class InputTests : IDisposable
{
    private readonly Headless _world = new();

    public InputTests()
    {
        var map = new InputMap();
        map.Actions.Add(new() { Name = "Jump", Keys = { Key.Space, Key.ButtonA } });
        map.Actions.Add(new() { Name = "Left", Keys = { Key.Left, Key.StickLeft } });
        Actions.Load(map);
    }

    public void Dispose() => _world.Dispose();

    [Fact]
    public void An_action_goes_down_and_up_once_whatever_key_does_it()
    {
        _world.Input.Press("Jump");
        var told = "";
        for (var i = 0; i < 6; i++)
        {
            _world.Step();
            told += Input.WentDown("Jump") ? "down " : Input.WentUp("Jump") ? "up " : Input.IsDown("Jump") ? "held " : "- ";
        }
        Assert.Equal("down held held up - - ", told);
        _world.Input.LeftStick = new(-0.8f, 0f);
        _world.Step();
        Assert.True(Input.WentDown("Left"));
        Assert.Throws<ArgumentException>(() => Input.IsDown("Fly"));
    }

    [Fact]
    public void Players_choose_other_keys_and_get_the_usual_ones_back()
    {
        Actions.Choose("Jump", [Key.W]);
        _world.Input.Hold(Key.W);
        _world.Step();
        Assert.True(Input.IsDown("Jump"));
        Assert.Equal(Key.W, Input.Pressed);
        Actions.Choose("Jump", null);
        Assert.False(Input.IsDown("Jump"));
    }
}
