using Drovane.Data;

namespace Drovane.Screens.Run;

/// <summary>One element, with a tooltip.</summary>
public sealed class ElementalItemViewModel : ViewModelBase
{
    public ElementalItemViewModel(ElementalTypes type) => Set(type);

    public string? Tooltip { get; private set; }

    public string ElementalId { get; private set; } = "";

    public ElementalTypes ElementalType { get; private set; }

    public bool HasElemental => ElementalType != ElementalTypes.None;

    public void Set(ElementalTypes type)
    {
        (ElementalType, ElementalId) = (type, type.ToString());
        if (!HasElemental)
            return;

        var name = Texts.Get("Elemental." + ElementalId);
        Tooltip = $"{Texts.Title(name)}\n{Texts.Get("Popup.Catalogue.Element.Description", name, name)}";
    }
}
