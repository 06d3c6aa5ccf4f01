#pragma once
#include "items/smithing/synthesis/item_synthesis_window_base.h"
#include "items/spending/gold_cost.h"

namespace yondel {

/// Makes materials of one group from those of another, up to ten at once.
class UIItemSynthesisWindow : public ItemSynthesisWindowBase {
public:
    /// Starts with this material; item code 0 leaves the window empty.
    void SetupUpward(std::uint64_t itemCode, std::optional<WindowIndex> prevWindow);
    /// Starts with the product that the player wants.
    void SetupGenerate(std::uint64_t itemCode, std::optional<WindowIndex> prevWindow);
    void ClearAll() override;

    void OnClickConfirmButton() override;
    void OnClickRecommendButton();

private:
    static constexpr std::uint32_t max_synthesis_count = 10;
    void OnCreate() override;
    void OnAppear() override;
    void Draw() override;
    std::uint64_t PickingGroup() const override { return inGoingGroupId; }
    bool IsMaterial(std::uint64_t itemCode) const override;
    Tab HomeTab() const override { return Tab::Materials; }
    InventoryTabs::TabTypes TabsOfFirstMaterial() const override
    {
        return {Tab::Accessory, Tab::Materials, Tab::Evolution, Tab::Rune};
    }

    const StackedItemConvertData& Recipe() const;
    void SetRecipe(std::uint64_t materialGroup, std::uint64_t productGroup);
    void SetCount(std::uint32_t count);
    /// Sets the number of syntheses to what the first material alone is enough for.
    void CountByFirstMaterial();
    void OnCountChosen();
    void SetRecommendedCostMaterials();
    void FillUp();
    void RequestItemSynthesis(const MaterialPicks::Items& materials, std::uint32_t count);
    void OnRecvItemSynthesisResult(const std::vector<synthesis_result_struct>& results);
    void OnRefused(std::uint32_t result);
    void OnClickSuccessiveSynthesisButton();

    Field<Ref<UIButton>> recommendButton{"recommendButton"};
    Field<Ref<UITable>> resultItemTable{"resultItemTable"};
    Field<Template<UIItemDataIcon>> baseResultItemCell{"baseResultItemCell"};
    Field<Ref<UILabel>> priceNum{"priceNum"}, confirmButtonLabel{"confirmButtonLabel"};
    Field<Ref<CountPicker>> synthesisCount{"synthesisCount"};
    Handlers<&UIItemSynthesisWindow::OnClickRecommendButton> handlers;
    CellList<UIItemDataIcon> resultItems;
    GoldCost goldCost;
    std::uint64_t inGoingGroupId = 0;
    std::uint32_t CurrentSynthesisCount = 1;
};

} // namespace yondel
