using Drovane.Model.Features;
using Drovane.Social;

namespace Drovane.Screens.Guilds;

/// <param name="editingGuild">Null founds a new one.</param>
public sealed class GuildCreateViewModel(IGuild? editingGuild) : ViewModelBase
{
    public IGuild? EditingGuild => editingGuild;
    public bool IsInEditMode => editingGuild is not null;
    public string Region { get; private set; } = editingGuild?.Region ?? CountriesService.InternationalCode;
    public string RegionName => GuildHelpers.RegionName(Region);
    public GuildEmblemViewModel CurrentEmblemViewModel { get; } =
        new(editingGuild is null ? new GuildEmblemModel() : new(editingGuild.Emblem));
    public string Emblem => CurrentEmblemViewModel.GuildEmblemModel.Export();

    public bool ShowProfanitySetting =>
        editingGuild is { CanLocalPlayerEdit: true } && FeatureSwitch.IsEnabled("EnableProfanityFilterChangeInGuildSettings");

    public void OnRegionSelect() => SelectRegionAsync().WrapErrors();

    public void OnClickEditGuildEmblem() => EditEmblemAsync().WrapErrors();

    public void OnProfanityFilterChanged(bool isOn)
    {
        editingGuild!.Metadata.ProfanityFilterEnabled = isOn;
        GuildHelpers.Service.EditMetadataAsync(GuildConstants.ProfanityFilterEnabled, isOn).WrapErrors();
    }

    private async Task SelectRegionAsync()
    {
        Region = await GuildHelpers.SelectRegion(includeRegionAny: false, Region) ?? Region;
        View?.UpdateBindings();
    }

    private async Task EditEmblemAsync()
    {
        var editor = new GuildEditEmblemViewModel(new(Emblem));
        await GuildHelpers.UntilClosed(S.ViewManager.Open<GuildEditEmblemView>(editor));
        CurrentEmblemViewModel.GuildEmblemModel.Import(editor.Export ?? Emblem);
        View?.UpdateBindings();
    }
}
