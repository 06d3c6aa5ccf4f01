/*
 * Builds scrolling lists whose cells are reused while the selection stays with the item data.
 * SetupTableController wraps the values in shared cell data and subscribes to the table
 * controller: one event installs a cell's callbacks, another records which cell draws which item
 * and draws it. A tap goes from the cell through its stored callback to OnCellSelected, which
 * changes IsSelecting and asks UpdateCell to redraw. CellData may be called only after
 * SetupTableController has created the controller.
 */
#pragma once
#include "core/object_helpers.h"
#include "input_sound/input/press_gestures.h"
#include "ui/widget/carousel_table.h"

namespace yondel {

/// An item of a select list and whether it is selected. Lists may derive from it to store more.
template <class T> struct UISelectListCellData : Tracked {
    T Data{};
    bool IsSelecting = false;
};

/// Shows an item of a select list. Subclasses override Draw and call this class's Draw first.
template <class T, class TCellData = UISelectListCellData<T>> class UISelectListCell : public YondelBehaviour {
public:
    using Action = std::function<void(TCellData&)>;
    void Setup(Action selected, Action holdPress)
    {
        onSelected = std::move(selected);
        onHoldPress = std::move(holdPress);
    }
    virtual void Draw(TCellData& newData)
    {
        // Remembered for later: the tap handlers pass this item on, and Shows compares with it to
        // tell whether the cell still belongs to an item.
        data = &newData;
        SetSelecting(newData.IsSelecting);
    }
    // Compares addresses, so two items with equal Data still count as different.
    bool Shows(const TCellData& item) const { return data == &item; }
    void SetSelecting(bool isSelecting)
    {
        if (selectingSymbol) selectingSymbol->SetActive(isSelecting);
    }
    void OnClickSelectButton()
    {
        // Until the first Draw there is no item to report, so a tap does nothing.
        if (data) SafeInvoke(onSelected, *data);
    }
    void OnHoldPress()
    {
        if (data) SafeInvoke(onHoldPress, *data);
    }
    void OnCreate() override
    {
        if (holdPressButton) holdPressButton->actionHoldPress.template Add<&UISelectListCell::OnHoldPress>(*this);
    }

protected:
    Ref<TCellData> data;

private:
    Field<Ref<HoldPressButton>> holdPressButton{"holdPressButton"};
    Field<Ref<SceneObject>> selectingSymbol{"selectingSymbol"};
    Handler<&UISelectListCell::OnClickSelectButton> clickSelect{"OnClickSelectButton"};
    Action onSelected, onHoldPress;
};

/// A scrolling list from which the player picks items. Selection belongs to the items, so it outlasts scrolling.
template <class T, class TCell, class TCellData = UISelectListCellData<T>> class UISelectList : public YondelBehaviour {
public:
    using Validator = std::function<bool(const TCellData&)>;
    using Action = std::function<void(TCellData&)>;

    void SetupTableController(
        std::vector<T> items, Validator selection = {}, Validator deselection = {}, Action holdPress = {})
    {
        selectionValidator = std::move(selection);
        deselectionValidator = std::move(deselection);
        onHoldPress = std::move(holdPress);
        // The keys are addresses of the previous items and would mean nothing for the new ones.
        cells.clear();
        // Replacing the controller also drops the handlers added to the old one, so a second setup
        // does not handle each cell twice.
        tableController.emplace(*tableView, cellPrefab);
        // The handlers are added before AttachController and SetData, so that they hear of cells
        // made by either call.
        tableController->OnInitializeTableCell.Add(
            *this, [this](const Item& item, SceneObject& object) { OnSetupCell(*item, *object.Get<TCell>()); });
        tableController->OnRefreshTableCell.Add(*this, [this](const Item& item, SceneObject& object) {
            TCell& cell = *object.Get<TCell>();
            // A reused cell can be listed under several items, because entries of items that left
            // the view stay here. UpdateCell tells them apart with Shows.
            cells[item.get()] = &cell;
            OnUpdateCell(*item, cell);
        });
        tableController->OnTableInitialized.template Add<&UISelectList::Reposition>(*this);
        tableView->AttachController(*tableController);
        std::vector<Item> data;
        for (T& item : items) {
            // Each item has its own allocation, so its address stays valid as a key of `cells`
            // when the vector is moved.
            data.push_back(std::make_shared<TCellData>());
            data.back()->Data = std::move(item);
        }
        tableController->SetData(std::move(data));
    }
    /// Draws an item again if it is visible.
    void UpdateCell(TCellData& cellData)
    {
        const auto found = cells.find(&cellData);
        // The cell may have been reused for another item since.
        if (found != cells.end() && found->second && found->second->Shows(cellData))
            OnUpdateCell(cellData, *found->second);
    }
    /// Scrolls to the list's beginning in the next frame.
    void Reposition()
    {
        DelayNextFrame(*this, [this] {
            tableView->Reposition();
            if (scrollView) scrollView->ResetPosition();
        });
    }

protected:
    using Item = std::shared_ptr<TCellData>;
    virtual void OnSetupCell(TCellData&, TCell& cell)
    {
        // The item is passed in at the tap instead of being captured here, since one cell shows
        // different items in turn.
        cell.Setup(
            [this, cell = Ref<TCell>(&cell)](TCellData& selected) { OnCellSelected(selected, *cell); }, onHoldPress);
    }
    virtual void OnUpdateCell(TCellData& cellData, TCell& cell) { cell.Draw(cellData); }
    // The base class neither changes IsSelecting nor asks the validators; an override has to do
    // both.
    virtual void OnCellSelected(TCellData& selectedCellData, TCell& selectedCell) = 0;
    const std::vector<Item>& CellData() const { return tableController->Data(); }

    Field<Ref<UIScrollView>> scrollView{"scrollView"};
    Field<Ref<CarouselTableView>> tableView{"tableView"};
    Field<Template<TCell>> cellPrefab{"cellPrefab"};
    Validator selectionValidator, deselectionValidator;
    Action onHoldPress;

private:
    std::optional<CarouselTableController<Item>> tableController;
    std::map<const TCellData*, Ref<TCell>> cells;
};

/// At most one item is selected; tapping it deselects it.
template <class T, class TCell = UISelectListCell<T>> class UISingleSelectList : public UISelectList<T, TCell> {
    using Base = UISelectList<T, TCell>;
    using CellDataType = UISelectListCellData<T>;

public:
    // A copy of the item's Data, written before OnSelectingItemChanged fires, so that listeners
    // can also read it here.
    std::optional<T> SelectingItem;
    Event<const std::optional<T>&> OnSelectingItemChanged;

    void Setup(std::vector<T> items, std::optional<int> defaultSelectionIndex = {},
        typename Base::Validator selection = {}, typename Base::Validator deselection = {},
        typename Base::Action holdPress = {})
    {
        this->SetupTableController(
            std::move(items), std::move(selection), std::move(deselection), std::move(holdPress));
        // The default selection is not put to the validators, but it is reported, so listeners
        // must be added before Setup. An index outside the list throws std::out_of_range.
        if (defaultSelectionIndex) Select(*this->CellData().at(static_cast<std::size_t>(*defaultSelectionIndex)));
    }

protected:
    void OnCellSelected(CellDataType& selected, TCell&) override
    {
        // The flags in the items are the only record of what is selected, so the list is searched
        // on each tap.
        CellDataType* current = nullptr;
        for (const auto& item : this->CellData())
            if (item->IsSelecting) current = item.get();
        // Asks both validators before any change, so that a refused tap changes nothing.
        if (current && this->deselectionValidator && !this->deselectionValidator(selected)) return;
        if (current != &selected && this->selectionValidator && !this->selectionValidator(selected)) return;
        if (current) {
            current->IsSelecting = false;
            this->UpdateCell(*current);
        }
        // With 10 selected, a tap on 20 clears 10 and reports only 20; a second tap on 20 gets
        // past this line and reports an empty selection.
        if (current != &selected) return Select(selected);
        SelectingItem.reset();
        OnSelectingItemChanged(SelectingItem);
    }

private:
    void Select(CellDataType& item)
    {
        // The flag must be set before UpdateCell, because the cell draws itself from it.
        item.IsSelecting = true;
        this->UpdateCell(item);
        SelectingItem = item.Data;
        OnSelectingItemChanged(SelectingItem);
    }
};

} // namespace yondel
