using Drovane.Data;

namespace Drovane.Screens.Guilds;

public sealed class GuildEditEmblemView : ViewBase<GuildEditEmblemViewModel>;

/// <summary>Changes a copy of an emblem.</summary>
public sealed class GuildEditEmblemViewModel(GuildEmblemModel emblem) : ViewModelBase
{
    public GuildEmblemViewModel CurrentEmblemViewModel { get; } = new(emblem);
    public List<GuildEmblemComponentViewModel> EmblemComponentViewModels { get; private set; } = [];

    /// <summary>Null unless it was saved.</summary>
    public string? Export { get; private set; }

    public void SelectTab(int index)
    {
        EmblemComponentViewModels =
            GuildEmblemModel.RowsOf((GuildEmblemComponentType)index).ConvertAll(row => new GuildEmblemComponentViewModel(emblem, row));
        View?.UpdateBindings();
    }

    public void OnClickRandomize()
    {
        emblem.Randomize();
        View?.UpdateBindings();
    }

    public void OnClickSave()
    {
        Export = emblem.Export();
        View?.Close();
    }
}

/// <summary>One choice. Colours are shown as the emblem that they would make; of all else the choice alone tells more.</summary>
public sealed class GuildEmblemComponentViewModel(GuildEmblemModel emblem, GuildEmblemData row)
{
    public bool IsSelected => emblem.GetComponent(row.Type) == row.Id;

    public GuildEmblemViewModel? Preview => row.Type == GuildEmblemComponentType.Icon
        ? null
        : new($"{emblem.Export()},{row.Type}={row.Id}") { ShownAlone = row.Type == GuildEmblemComponentType.Color ? null : row.Type };

    public Sprite? Sign =>
        row.Type == GuildEmblemComponentType.Icon ? GuildsConverter.GetGuildEmblemComponentSprite(row.Type, row.Id) : null;

    public void OnClick() => emblem.SetComponent(row.Type, row.Id);
}
