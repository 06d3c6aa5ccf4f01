/*
 * Selection lists whose cells show the icon of an owned item, with a variant that numbers the
 * picked items. A tap reaches OnCellSelected, which checks the limit and validators, changes the
 * order of selection and renumbers the items; cells with a new number are then redrawn and
 * listeners are told. The order is kept as pointers into the list's cell data, so it has to be
 * emptied whenever the items are replaced.
 */
#pragma once
#include "core/shared.h"
#include "items/icons/ui_item_data_icon.h"
#include "ui/widget/select_list.h"

namespace yondel {

// Lists of icons in which the player selects owned items. `Info` is a record of the inventory.

template <class Info, class TCellData = UISelectListCellData<Shared<Info>>> class UIItemSelectListCell
    : public UISelectListCell<Shared<Info>, TCellData> {
public:
    void Draw(TCellData& cellData) override
    {
        UISelectListCell<Shared<Info>, TCellData>::Draw(cellData);
        // Show hides level and counts, so a derived cell that wants them must set them after this
        // call.
        icon->Show(cellData.Data->ItemCode);
    }

protected:
    Field<Ref<UIItemDataIcon>> icon{"icon"};
};

template <class Info> using UIItemSingleSelectListCell = UIItemSelectListCell<Info>;
template <class Info, class Cell = UIItemSingleSelectListCell<Info>> using UIItemSingleSelectList =
    UISingleSelectList<Shared<Info>, Cell>;

template <class Info> struct UIItemMultiSelectListCellData : UISelectListCellData<Shared<Info>> {
    std::optional<int> SelectIndex; // position in the order of selection, from 1
};

template <class Info> class UIItemMultiSelectListCell
    : public UIItemSelectListCell<Info, UIItemMultiSelectListCellData<Info>> {
public:
    void Draw(UIItemMultiSelectListCellData<Info>& cellData) override
    {
        UIItemSelectListCell<Info, UIItemMultiSelectListCellData<Info>>::Draw(cellData);
        // The icon keeps its number when it gets another item, so the number is set at each draw,
        // even when there is none.
        this->icon->SetSelectNumber(cellData.SelectIndex);
    }
};

/// Allows several selected items and shows their order of selection.
template <class Info, class Cell = UIItemMultiSelectListCell<Info>> class UIItemMultiSelectList
    : public UISelectList<Shared<Info>, Cell, UIItemMultiSelectListCellData<Info>> {
    using Data = UIItemMultiSelectListCellData<Info>;
    using Base = UISelectList<Shared<Info>, Cell, Data>;

public:
    /// A limit of 0 means that there is no limit.
    void Setup(std::vector<Shared<Info>> items, std::uint32_t limit, typename Base::Validator selection = {},
        typename Base::Validator deselection = {}, typename Base::Action holdPress = {})
    {
        selectLimitCount = limit;
        // The old pointers must go before the base class replaces the data they point to.
        selectingItems.clear();
        this->SetupTableController(
            std::move(items), std::move(selection), std::move(deselection), std::move(holdPress));
    }

    std::vector<Shared<Info>> SelectingItems() const
    {
        // The result follows the order of picking, not that of the list.
        std::vector<Shared<Info>> items;
        for (const Data* item : selectingItems) items.push_back(item->Data);
        return items;
    }
    Event<> OnSelectingItemsChanged;

protected:
    void OnCellSelected(Data& tapped, Cell&) override
    {
        // A refused tap changes nothing and raises no event.
        if (!MayToggle(tapped)) return;
        if (tapped.IsSelecting) {
            // The tapped item leaves the vector first, so the loop below can't number it again.
            std::erase(selectingItems, &tapped);
            Number(tapped, {});
        } else {
            selectingItems.push_back(&tapped);
        }
        // Closes the gap after a removal: with A, B and C as 1, 2 and 3, dropping A makes B 1 and
        // C 2.
        for (int place = 0; Data * item : selectingItems) Number(*item, ++place);
        OnSelectingItemsChanged();
    }

private:
    bool MayToggle(const Data& item) const
    {
        // Deselecting skips the limit, so a full list can still be changed.
        if (item.IsSelecting) return !this->deselectionValidator || this->deselectionValidator(item);
        if (selectLimitCount != 0 && selectingItems.size() >= selectLimitCount) return false;
        return !this->selectionValidator || this->selectionValidator(item);
    }
    void Number(Data& item, std::optional<int> place)
    {
        // The flag and the number change together here, so a selected item has a number and others
        // have none.
        item.IsSelecting = place.has_value();
        // The exchange returns the old place, so a cell whose number stays the same isn't redrawn.
        if (std::exchange(item.SelectIndex, place) != place) this->UpdateCell(item);
    }

    std::uint32_t selectLimitCount = 0;
    std::vector<Data*> selectingItems; // point into the base class's data, which stay valid until the next Setup
};

} // namespace yondel
