/*
 * Declares a window that trades stones for missing upgrade materials. SetUp has to come first, as
 * it stores the cost and the callback that the confirm button relies on.
 */
#pragma once
#include "items/spending/requirement_cells.h"
#include "ui/forward.h"
#include "ui/layout/cell_list.h"
#include "ui/window/field_window.h"

namespace yondel {

/// Offers to pay stones in place of the materials that are missing to upgrade a facility.
class UIEvolveUseStoneWindow : public FieldWindow {
public:
    void SetUp(std::vector<ShortageItemData> shortageItemDataList, std::uint32_t shortageCrystalCount,
        std::function<void()> playEvolution);
    // Compares with the total of the last SetUp; a total of 0 is met by owning no stones.
    bool IsStoneEnough() const;
    void OnClickConfirm();
    void OnClickPossessionStone();

private:
    void OnAppear() override;
    bool EnsureStonesOrLeave();

    Field<Ref<UITable>> shortageItemGrid{"shortageItemGrid"};
    Field<Template<UIShortageItem>> shortageItem{"shortageItem"};
    Field<Ref<UILabel>> needStoneCountLabel{"needStoneCountLabel"},
        possessionStoneCountLabel{"possessionStoneCountLabel"};
    Handlers<&UIEvolveUseStoneWindow::OnClickConfirm, &UIEvolveUseStoneWindow::OnClickPossessionStone> handlers;

    CellList<UIShortageItem> rows;
    std::uint64_t neededStones = 0;
    // Called after the player's consent and the second stone check, just before the window closes.
    std::function<void()> PlayEvolution;
};

} // namespace yondel
