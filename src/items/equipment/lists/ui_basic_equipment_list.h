/*
 * Declares the page that holds both lists and keeps them from being changed at the same time. The
 * owner calls Setup() again whenever the character's data changes and reaches the single lists
 * through the getters.
 */
#pragma once
#include "core/shared.h"
#include "ui/forward.h"
#include "ui/ui_view.h"

namespace yondel {

class CharacterInventoryInfo;
class UIAccessoryList;
class UIStandardEquipmentList;

/// The equipment that a character wears, and its accessories below.
class UIBasicEquipmentList : public UIView {
public:
    // Accepts a null character. `isOperability` also decides whether the inventory button is
    // enabled.
    void Setup(const Shared<CharacterInventoryInfo>& characterInfo, bool isOperability);
    void ResetScrollPosition();
    // Dereferences the bound field, so it needs a layout that contains the list.
    UIStandardEquipmentList& GetStandardEquipmentList() const;
    UIAccessoryList& GetAccessoryList() const;

private:
    void OnAppear() override;
    void OnDisappear() override;

    Field<Ref<UIStandardEquipmentList>> standardList{"standardList"};
    Field<Ref<UIAccessoryList>> accessoryList{"accessoryList"};
    Field<Ref<UITable>> table{"table"};
    Field<Ref<UIScrollView>> scrollView{"scrollView"};
    Field<Ref<UILabel>> nothingWornLabel{"nothingWornLabel"};
    Field<Ref<UIButton>> buttonInventory{"buttonInventory"};
};

} // namespace yondel
