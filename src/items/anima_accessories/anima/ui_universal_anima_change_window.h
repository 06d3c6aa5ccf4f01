/*
 * Declares the exchange window and the cell it makes for each stack of universal anima. The cells
 * tell the window through a callback that a count has changed, and the window then asks each cell
 * for its choice, so it keeps no copy of the choices that could grow stale.
 */
#pragma once
#include "core/shared.h"
#include "protocol/structs.h"
#include "ui/forward.h"
#include "ui/layout/cell_list.h"
#include "ui/window/field_window.h"

namespace yondel {

class CharacterInventoryInfo;
class CountPicker;
class StackItemInventoryInfo;

/// One kind of universal anima, and how many of it the player exchanges.
class UIUniversalAnimaItemCell : public YondelBehaviour {
public:
    void SetUp(
        const StackItemInventoryInfo& item, std::uint32_t defaultChangeCount, std::function<void()> onChangeCount);
    stack_item_struct Chosen() const;

private:
    Field<Ref<UIItemDataIcon>> universalAnimaIcon{"universalAnimaIcon"};
    Field<Ref<UILabel>> nameLabel{"nameLabel"}, universalAnimaCountLabel{"universalAnimaCountLabel"},
        notUsableLabel{"notUsableLabel"};
    Field<Ref<CountPicker>> changeCount{"changeCount"};
    std::uint64_t itemCode = 0;
};

/// Exchanges universal anima, which count for a whole species, for those of one character.
class UIUniversalAnimaChangeWindow : public FieldWindow {
public:
    using Item = Shared<StackItemInventoryInfo>;
    // Either stack may be null, and the window closes if none is left to list. `character` must
    // not be null, as its serial is read at once. `onChangedAnimaCount` gets the character's new
    // total, not the difference, also after an exchange that stopped early.
    void Setup(const Item& universalAnima, const Item& timeLimitedUniversalAnima,
        const Shared<CharacterInventoryInfo>& character, std::uint64_t animaCode, std::uint32_t animaNum,
        std::function<void(std::uint32_t)> onChangedAnimaCount);
    void OnClickChange();

private:
    std::vector<stack_item_struct> Chosen() const;
    void UpdateCount();
    Routine Exchange(std::vector<stack_item_struct> items);

    Field<Ref<UIItemDataIcon>> charaAnimaIcon{"charaAnimaIcon"};
    Field<Ref<UILabel>> charaAnimaValue{"charaAnimaValue"};
    Field<Ref<UIButton>> changeButton{"changeButton"};
    Field<Ref<UITable>> itemTable{"itemTable"};
    Field<Template<UIUniversalAnimaItemCell>> itemCellPrefab{"itemCellPrefab"};
    Handlers<&UIUniversalAnimaChangeWindow::OnClickChange> handlers;
    CellList<UIUniversalAnimaItemCell> universalAnimaItemCells;
    // The count as given to Setup; the total shown is this plus the chosen counts.
    std::uint32_t charaSerial = 0, charaAnimaNum = 0;
    std::uint64_t charaAnimaCode = 0;
    std::function<void(std::uint32_t)> changed;
    // Keeps the exchange under way, so that OnClickChange can tell whether it is done.
    Running exchange;
};

} // namespace yondel
