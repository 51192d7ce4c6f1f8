namespace Drovane.EngineTests.Markup;

public sealed class AssetsTests : IDisposable
{
    private readonly Headless _world = new();

    public void Dispose() => _world.Dispose();

    [Fact]
    public void An_id_may_be_short_while_one_file_is_left()
    {
        Assets.Add("Ids/Deep/Snail.xml", "<Object/>");
        Assets.Add("Ids/Deep/Slug.xml", "<Object/>");
        Assets.Add("Ids/Slug.xml", "<Object/>");
        Assets.Add("Ids/Snail.toy", "shell");

        var snail = Assets.Template("Ids/Deep/Snail");
        Assert.NotNull(snail);
        Assert.All(["snail", "DEEP/snail"], id => Assert.Same(snail, Assets.Template(id)));
        Assert.All(["il", "eep/Snail", "../Ids/Deep/Snail", "/Snail", ""], id => Assert.Null(Assets.Template(id)));
        Assert.Equal("shell", Assets.Get<ToyFile>("Snail")!.Text);
        Assert.Null(Assets.Template("Slug"));
        Assert.Contains("'Slug' may be Ids/Deep/Slug or Ids/Slug", Assert.Single(_world.Errors));
        Assert.True(Assets.Has("template/Ids/Slug"));
        Assert.False(Assets.Has("ToyFile/Slug"));
    }

    [Fact]
    public void Loading_ends_in_the_next_frame_and_fails_for_what_is_missing()
    {
        Assets.Add("Late/Crab.xml", "<Object/>");
        var (crab, none) = (Assets.LoadAsync<SceneObject>("Crab"), Assets.LoadAsync<SceneObject>("Late/Crb"));
        Assert.False(crab.IsCompleted);
        _world.Step(2);
        Assert.Equal("Crab", _world.Await(crab).Name);
        Assert.Throws<FileNotFoundException>(() => _world.Await(none));
    }

    [Fact]
    public void Files_of_other_kinds_have_parts_stand_ins_and_uses()
    {
        Assets.Add("Toys/Box.toy", "lid,key");
        var warnings = new List<string>();
        Log.Add(Note);
        var shelf = Files.Template("""<Object><ToyChest First="Box[key]" Second="Bx"/></Object>""").Require<ToyChest>();
        Log.Remove(Note);

        Assert.Equal(("key", "no Bx"), (shelf.First!.Text, shelf.Second!.Text));
        Assert.Same(shelf.First, Assets.Get<ToyFile>("Box[key]"));
        Assert.EndsWith("no ToyFile is named 'Bx'; did you mean Box?", Assert.Single(warnings));

        var (one, two) = (Assets.Hold<ToyFile>("Box")!, Assets.Hold<ToyFile>("Box")!);
        one.Dispose();
        one.Dispose();
        Assert.False(two.Asset.IsDropped);
        two.Dispose();
        Assert.True(two.Asset.IsDropped);

        void Note(LogLevel level, string text) => warnings.Add(text);
    }
}

public sealed class ToyFile(string text) : IFileAsset<ToyFile>
{
    public string Text => text;

    public bool IsDropped { get; private set; }

    static string IFileAsset<ToyFile>.Extension => ".toy";

    public static ToyFile Load(AssetFile file) => new(file.ReadText());

    static ToyFile? IFileAsset<ToyFile>.Missing(string id) => new("no " + id);

    object? IFileAsset.Part(string name) => text.Split(',').Contains(name) ? new ToyFile(name) : null;

    void IFileAsset.Drop() => IsDropped = true;
}

public sealed class ToyChest : Component
{
    [Authored("On top.")] public ToyFile? First { get; init; }
    [Authored("Below.")] public ToyFile? Second { get; init; }
}
