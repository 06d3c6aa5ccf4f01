#pragma once
#include "core/shared.h"
#include "items/inventory/item_inventory_info.h"
#include "protocol/enums.h"
#include "ui/window/window_base.h"

namespace yondel {

/// Where the player arranges the facilities of his yondel.
class UIYondelFacilityEdit : public WindowBase {
public:
    /// Whether one with this effect stands there.
    bool HasFacility(enum_yondelfacility_effect_type::type effect) const;
    /// The first of them.
    void SelectFacility(enum_yondelfacility_effect_type::type effect);
    /// Beasts are gone, perhaps from the beast floor.
    void CheckIsBeastDeleted(const std::vector<std::uint32_t>& serials);
    void OnClickExteriorOpen();
    void RemakeNpcAll(bool isImmediate);
    void OnSelectedItemFromOutSide(const Shared<ItemInventoryInfo>& item, WindowBase* opener);
    static Row<PersonTableData> GetFacilityRazuzPersonData();
    /// A hero has changed: its figures are made anew when it is shown next.
    bool IsRequestRebuildCharacters = false;
};

} // namespace yondel
