#pragma once
#include "items/anima_accessories/accessories/accessory_rules.h"
#include "items/inventory/accessory_inventory.h"
#include "items/spending/gold_cost.h"
#include "ui/forward.h"
#include "ui/widget/carousel_list.h"
#include "ui/window/field_window.h"

namespace yondel {

class UIAccessoryCommonInfo;
class UIAccessorySelectCell;
class UIAccessorySortButton;
class UIStackItemCount;

/// A window with a list of accessories that the player filters and sorts.
class AccessoryPickerWindow : public FieldWindow {
public:
    void OnFilterButtonClicked();

protected:
    using Accessory = Shared<AccessoryInventoryInfo>;
    void OnAppear() override;
    /// Fills the list again and scrolls to its start.
    virtual void SetTableData() = 0;
    /// The candidates that pass the player's filter, sorted; then those of `chosen` that the filter has left out.
    AccessoryInfos Arranged(const AccessoryInfos& candidates, const AccessoryInfos& chosen = {});
    static AccessoryInfos AllOwned();

private:
    Field<Ref<UIFilterButton>> filterButton{"filterButton"};
    Field<Ref<UIAccessorySortButton>> sortButton{"sortButton"};
    Field<Ref<SceneObject>> emptySymbol{"emptySymbol"};
    Handlers<&AccessoryPickerWindow::OnFilterButtonClicked> handlers;
};

/// Base of the windows in which an accessory uses up others, for gold. Lists neither favourites nor accessories that
/// the player no longer has.
class AccessoryMaterialWindow : public AccessoryPickerWindow {
public:
    using OnSetUp = std::function<void(WindowBase&)>;
    virtual void OnSubmitButtonClicked() = 0;

protected:
    /// Opens nothing when the accessory factory is missing or its level too low: the player is told so.
    static void Create(WindowIndex index, const Accessory& base, OnSetUp onSetUp);
    void OnCreate() override;
    void OnAppear() override;

    virtual bool Takes(const AccessoryInventoryInfo&) const { return true; }
    /// Puts the candidate into `materials`, or takes it out.
    virtual void OnTapCandidate(const Accessory& candidate) = 0;
    /// Shows the accessory as it would be with the chosen materials, and the price.
    virtual void DrawOutcome() = 0;
    void ShowCost(std::uint64_t price, bool isPossible);
    /// Whether the player still has these accessories to spare and enough gold. Otherwise the player is told.
    bool EnsurePayment(const AccessoryInfos& shown);
    /// The changed accessory of an AwaitedChange: from the reply, or from the inventory when there was no reply; none
    /// after a failure.
    template <class Change> static Accessory Outcome(const AccessoryInventoryInfo& base, const Change& change)
    {
        if (!change.Succeeded()) return nullptr;
        return change.reply ? Accessory::Make(change.reply->accessory) : AccessoryHelper::Current(base);
    }

    Accessory baseAccessory;
    AccessoryInfos materials; // in the order of the taps
    GoldCost goldCost;
    Running request;

private:
    void Setup(const Accessory& base);
    void SetTableData() override { ShowCandidates(true); }
    void ShowCandidates(bool fromStart);
    void OnAccessoriesChanged();

    Field<Ref<UIAccessoryCommonInfo>> infoView{"infoView"};
    Field<Ref<CarouselTableView>> tableView{"tableView"};
    Field<Template<UIAccessorySelectCell>> materialCell{"materialCell"};
    Field<Ref<UIStackItemCount>> possessionGoldCount{"possessionGoldCount"};
    Field<Ref<UILabel>> costGoldLabel{"costGoldLabel"}, submitButtonLabel{"submitButtonLabel"};
    Field<Ref<UIButton>> submitButton{"submitButton"};
    Handlers<&AccessoryMaterialWindow::OnSubmitButtonClicked> handlers;
    CarouselList<UIAccessorySelectCell, Accessory> itemCells;
    AccessoryInfos MaterialCandidates; // the possible materials that the player had when the window was set up
};

} // namespace yondel
