/*
 * Declares a page that works on one character: `SetUp` hands it over, item cells let the player
 * choose counts, and the confirm button leads to the coroutine that raises the level. The labels,
 * the gauge and the gold cost are brought up to date by separate private methods, which share the
 * character, the cells and the chosen count as state.
 */
#pragma once
#include "core/shared.h"
#include "items/spending/gold_cost.h"
#include "items/spending/ui_level_up_material_info_cell.h"
#include "protocol/structs.h"
#include "ui/forward.h"
#include "ui/layout/cell_list.h"
#include "ui/ui_view.h"

namespace yondel {

// This header names these types only through `Shared` and `Ref`, so declaring them is enough and
// files that include it don't pull in their headers.
class CharacterInventoryInfo;
class StackItemInventoryInfo;
class UICampaignBand;

/// A cell with two lines, for the narrow page.
class UILevelUpItemCell : public UILevelUpMaterialInfoCell {};

/// The page of the character window on which the player gives experience items to a character.
class UILevelUp : public UIView {
public:
    UILevelUp();
    void SetUp(const Shared<CharacterInventoryInfo>& character, bool inParty);
    void ResetCellsCount();
    void OnClickConfirm();
    // Static and based on the effect type alone, so other code can ask without having a page.
    static bool IsExpItem(std::uint32_t effectType);

    // Used by the tutorial.
    UILevelUpMaterialInfoCell* GetUILevelUpMaterialCell(int index) const;
    UIButton* GetConfirmButton() const { return confirmButton.Get(); }

private:
    using Items = std::vector<Shared<StackItemInventoryInfo>>;

    void OnAppear() override;
    void OnStackItemsUpdated();
    Items OfferedItems() const;
    void SetupMaterialScroll(bool reposition);
    void UpdateChoosedMaterialCount();
    // Takes 64 bits, so that a sum over many items may pass 4,294,967,295, the limit of 32 bits.
    void UpdateCharacterExp(std::uint64_t total);
    void UpdateGoldLabel();
    bool IsAtMaxLevel() const;
    // Takes the list by value: a coroutine can outlive the statement that starts it, and a
    // reference to the caller's vector could then dangle.
    Routine LevelUp(std::vector<stack_item_struct> items);
    // Shares ownership of both states, so that they stay alive while the effect waits.
    Routine StartResultEffect(Shared<CharacterInventoryInfo> before, Shared<CharacterInventoryInfo> after);

    Field<Ref<UILabel>> beforeLevelLabel{"beforeLevelLabel"}, afterLevelLabel{"afterLevelLabel"};
    Field<Ref<UILabel>> beforeMaxLevelLabel{"beforeMaxLevelLabel"}, afterMaxLevelLabel{"afterMaxLevelLabel"};
    Field<Ref<UIProgressBar>> expGauge{"expGauge"};
    Field<Ref<SceneObject>> backGauge{"backGauge"}; // shown if the character gains two levels or more
    Field<Ref<UITable>> materialTable{"materialTable"};
    Field<Template<UILevelUpItemCell>> materialCell{"materialCell"};
    Field<Ref<SceneObject>> noticeLabel{"noticeLabel"}, guideText{"guideText"}, disabledButton{"disabledButton"};
    Field<Ref<UILabel>> goldLabel{"goldLabel"}, confirmLabel{"confirmLabel"};
    Field<Ref<UIButton>> confirmButton{"confirmButton"};
    Field<Ref<UICampaignBand>> campaignBand{"campaignBand"};
    // White and opaque unless the template sets another colour.
    Field<Color> goldLabelDefaultColor{"goldLabelDefaultColor", Color{1, 1, 1, 1}};
    // In seconds; these defaults hold where the template sets no value.
    Field<float> waitSecondInListView{"waitSecondInListView", 1},
        waitSecondInListViewLevelMax{"waitSecondInListViewLevelMax", 1.5f},
        waitSecondInAvatarView{"waitSecondInAvatarView", 1.5f};
    Handlers<&UILevelUp::OnClickConfirm> handlers;

    Shared<CharacterInventoryInfo> characterInfo;
    bool isInParty = false;
    CellList<UILevelUpItemCell> cells;
    std::vector<std::pair<std::uint64_t, std::uint32_t>> listedCounts; // item codes and counts
    bool isListing = false;
    std::uint64_t choosedCount = 0;
    GoldCost goldCost;
    Running levelUp;
};

} // namespace yondel
