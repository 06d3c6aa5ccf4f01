/*
 * Declares the window that spends accessories to raise another one, and the window that shows the
 * gain afterwards. The first builds on AccessoryMaterialWindow, whose hooks it overrides for
 * tapping a candidate, drawing the preview and submitting. Its coroutine passes the enhanced
 * accessory and the earlier experience to the second.
 */
#pragma once
#include "items/anima_accessories/accessories/accessory_picker_windows.h"
#include "ui/layout/cell_list.h"

namespace yondel {

/// Raises an accessory's level by using up others.
class UIAccessoryEnhanceWindow : public AccessoryMaterialWindow {
public:
    static void Create(const Accessory& base, OnSetUp onSetUp)
    {
        AccessoryMaterialWindow::Create(WindowIndex::AccessoryEnhanceWindow, base, std::move(onSetUp));
    }
    void OnSubmitButtonClicked() override;

private:
    void OnTapCandidate(const Accessory& candidate) override;
    void DrawOutcome() override;
    // Both parameters are taken by value, because the coroutine outlives the call that starts it.
    Routine ExecuteEnhance(Accessory base, AccessoryInfos shown);

    Field<Ref<UILabel>> baseLevelLabel{"baseLevelLabel"}, enhancedLevelLabel{"enhancedLevelLabel"},
        maxLevelLabel{"maxLevelLabel"};
    Field<Ref<UIProgressBar>> enhancedExpGauge{"enhancedExpGauge"};
    Field<Ref<UITable>> materialTable{"materialTable"};
    Field<Template<UIAccessoryCommonInfo>> accessoryMaterialCell{"accessoryMaterialCell"};
    Field<Ref<SceneObject>> emptyMaterial{"emptyMaterial"};
    CellList<UIAccessoryCommonInfo> materialRows;
};

class UIAccessoryEnhanceResultWindow : public FieldWindow {
public:
    // `beforeTotalExp` is the total experience, not the progress within a level; the earlier level
    // is derived from it.
    void Setup(const AccessoryInventoryInfo& enhanced, std::uint32_t beforeTotalExp);

private:
    Field<Ref<UIItemDataIcon>> icon{"icon"};
    Field<Ref<UILabel>> nameLabel{"nameLabel"}, addExpLabel{"addExpLabel"}, beforeLevelLabel{"beforeLevelLabel"},
        afterLevelLabel{"afterLevelLabel"}, unlockAbilitiesLabel{"unlockAbilitiesLabel"};
    Field<Ref<UIProgressBar>> expGauge{"expGauge"};
};

} // namespace yondel
