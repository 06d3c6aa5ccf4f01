#pragma once
#include "items/icons/species_grid.h"
#include "masterdata/item_data.h"
#include "ui/forward.h"
#include "ui/widget/carousel_list.h"
#include "ui/window/field_window.h"

namespace yondel {

/// A cell of the grid: a hero's anima, the heading of a species, or empty.
class UIAnimaConverterAnimaCell : public YondelBehaviour {
public:
    using OnSelected = std::function<void(const IYondelItemData&)>;
    /// The anima can't be picked when the player has fewer than `needed`.
    void Setup(const SpeciesPlace<Row<CharacterData>>& place, std::uint32_t needed, OnSelected onSelected);
    void OnClickCharacterCell();

private:
    Field<Ref<UIItemDataIcon>> icon{"icon"};
    Field<Ref<UILabel>> headerLabel{"headerLabel"};
    Field<Ref<SceneObject>> container{"container"}, filter{"filter"};
    Handlers<&UIAnimaConverterAnimaCell::OnClickCharacterCell> handlers;
    IYondelItemData InventoryInfo;
    OnSelected OnSelectedCharacter;
    bool isNumOk = false;
};

/// Lists the anima that a rate takes, or those that it can give.
class UIAnimaConverterAnimaSelectWindow : public FieldWindow {
public:
    void Setup(UIAnimaConverterAnimaCell::OnSelected onSelected, const ConvertAnimaData& rate, bool isBefore);

private:
    void OnAppear() override;
    void OnDisappear() override;

    Field<Ref<CarouselTableView>> tableView{"tableView"};
    Field<Template<UIAnimaConverterAnimaCell>> cellPrefab{"cellPrefab"};
    Field<Ref<SceneObject>> noAnimaLabelObj{"noAnimaLabelObj"};
    CarouselList<UIAnimaConverterAnimaCell, SpeciesPlace<Row<CharacterData>>> cellList;
    UIAnimaConverterAnimaCell::OnSelected onSetCharacter;
};

} // namespace yondel
