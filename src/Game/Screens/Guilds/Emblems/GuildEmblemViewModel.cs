using Drovane.Data;

namespace Drovane.Screens.Guilds;

/// <summary>What the template GuildEmblem draws. A broken emblem is drawn plain, never invisible.</summary>
public sealed class GuildEmblemViewModel(GuildEmblemModel model)
{
    private const float ShareOfEvening = 0.16f;

    // Cloth is never as bright as what is chosen, and hangs in the same light as all else.
    private static readonly Color Evening = new(0.4f, 0.34f, 0.5f);
    private static readonly Color[] PlainColors = [new(0.4f, 0.35f, 0.6f), new(0.25f, 0.2f, 0.45f), Color.White];

    private static readonly Color[] PaleColors = [new(0.91f, 0.88f, 0.97f), new(0.48f, 0.32f, 0.82f), Color.White];

    public GuildEmblemViewModel(string? text) : this(new GuildEmblemModel(text)) { }

    public GuildEmblemModel GuildEmblemModel => model;

    /// <summary>Shape or pattern: shown without what lies on it, in light colours that tell it from every ground.</summary>
    public GuildEmblemComponentType? ShownAlone { get; init; }

    public Sprite? Shape => PictureOf(GuildEmblemComponentType.Shape);
    public Sprite? Pattern => ShownAlone == GuildEmblemComponentType.Shape ? null : PictureOf(GuildEmblemComponentType.Pattern);
    public Sprite? Icon => ShownAlone is null ? PictureOf(GuildEmblemComponentType.Icon) : null;
    public Color ColorShape => ColorOf(0);
    public Color ColorPattern => ColorOf(1);
    public Color ColorIcon => ColorOf(2);

    // The text comes from another player: only ids of our table reach the assets.
    private Sprite? PictureOf(GuildEmblemComponentType type) => GuildsConverter.GetGuildEmblemComponentSprite(type,
        GuildEmblemModel.RowsOf(type).Find(row => row.Id == model.GetComponent(type))?.Id ?? "1");

    private Color ColorOf(int layer)
    {
        if (ShownAlone is not null)
            return PaleColors[layer];

        return model.GetComponent(GuildEmblemComponentType.Color).Split(';') is { Length: 3 } parts
            && parts[layer] is ['#', ..] and { Length: 7 } && Color.TryParse(parts[layer], out var color)
                ? Color.Lerp(color, Evening, ShareOfEvening)
                : PlainColors[layer];
    }
}
