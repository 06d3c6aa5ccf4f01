#pragma once
#include "items/filters/ui_inventory_filter_base.h"
#include "ui/forward.h"
#include "ui/layout/cell_list.h"

namespace yondel {

/// The panel for the equipment filter. UILibraryEquipmentFilter also contains one, and reads the choice with Edited()
/// instead of saving it.
class UIEquipmentFilter : public FilterPanel<&InventoryFilterModel::Equipment> {
public:
    void RefreshButtonAll() { Refresh(); }
    const Filter& Edited() const { return edited; }
};

class UIAnimaFilter : public FilterPanel<&InventoryFilterModel::Anima> {};

class UIYondelPartsFilter : public FilterPanel<&InventoryFilterModel::Parts> {
    void Refresh() override;

    Field<Ref<MaskGroup>> partsButtons{"partsButtons"};
};

/// The button of one section of the materials.
class UIInventoryFilterIcon : public YondelBehaviour {
public:
    void Setup(std::int32_t category, const InventoryFilterModel::MaterialFilter::FilterData& data);
    static std::string GetSpriteName(std::uint32_t materialType);
    void SetEnable(bool isChosen);

    std::int32_t Category = 0;
    std::uint32_t SectionCode = 0;
    Event<std::int32_t /*category*/, std::uint32_t /*section*/> OnClickAction;
    void OnClickIcon() { OnClickAction(Category, SectionCode); }

private:
    Field<Ref<UIButton>> sectionButton{"sectionButton"};
    Field<Ref<UISprite>> iconSprite{"iconSprite"};
    Field<Ref<UIIcon>> icon{"icon"}; // used by layouts that have no `iconSprite`
    Field<Ref<UILabel>> nameLabel{"nameLabel"};
    Handlers<&UIInventoryFilterIcon::OnClickIcon> handlers;
};

/// In each category of materials, the player chooses whether to see everything or only some kinds.
class UIMaterialFilter : public FilterPanel<&InventoryFilterModel::Material> {
public:
    void OnClickMaterilIcon(std::int32_t category, std::uint32_t sectionCode);
    /// Shows everything in this category, or nothing if everything is shown already.
    void ResetCategoryFilter(std::int32_t category);

private:
    void Refresh() override;

    /// One button for each eMaterialCategory, from FieldMaterial on.
    Field<std::vector<Ref<UIButton>>> allButtons{"allButtons"};
    Field<std::vector<Ref<UITable>>> sectionTables{"sectionTables"};
    Field<std::vector<Template<UIInventoryFilterIcon>>> sectionIcons{"sectionIcons"};
    Handlers<&UIMaterialFilter::ResetCategoryFilter> handlers;

    std::array<CellList<UIInventoryFilterIcon>, 3> icons;
};

} // namespace yondel
