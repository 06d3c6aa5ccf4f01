#pragma once
#include "core/shared.h"
#include "items/equipment/equipment_board_info.h"
#include "ui/forward.h"
#include "ui/window/field_window.h"

namespace yondel {

class UICampaignBand;
class UIEquipmentBoard;
class UIItemCountList;

/// Opens all reachable slots at once, as far as the player's gold and runes allow.
class UIRuneEasySetWindow : public FieldWindow {
public:
    void Setup(Ref<UIEquipmentBoard> window, Shared<EquipmentBoardInfo> board, Row<CampaignData> campaign);
    void OnClickExclusionSpecialRuneToggle();
    void OnClickPositiveButton();

private:
    void OnAppear() override;
    void UpdateView();
    /// If the campaign has ended, tells the player and closes the window.
    bool HasCampaignEnded();
    BoardSlots AvailableSlots(bool onlyAffordable) const;
    std::uint64_t GoldFor(const BoardSlots& slots) const;
    void SetRunes(const BoardSlots& slots);
    void ExplainRefusal(const BoardSlots& wanted);

    Field<Ref<UIItemCountList>> itemCountList{"itemCountList"};
    Field<Ref<UILabel>> priceLabel{"priceLabel"};
    Field<Ref<UIToggle>> exclusionSpecialRuneToggle{"exclusionSpecialRuneToggle"};
    Field<Ref<UICampaignBand>> campaignBand{"campaignBand"};
    Handlers<&UIRuneEasySetWindow::OnClickExclusionSpecialRuneToggle, &UIRuneEasySetWindow::OnClickPositiveButton>
        handlers;

    Ref<UIEquipmentBoard> equipmentBoard;
    Shared<EquipmentBoardInfo> boardInfo;
    Row<CampaignData> campaignData;
};

/// Asks before the affordable part of the slots is opened, and shows its price.
class UIRuneEasySetConfirmDialog : public FieldWindow {
public:
    void Setup(const std::vector<ItemCountData>& requireItems, std::uint64_t requireGold, std::function<void()> onOk);
    void OnClickPositiveButton();

private:
    Field<Ref<UIItemCountList>> itemCountList{"itemCountList"};
    Field<Ref<UILabel>> priceLabel{"priceLabel"};
    Handlers<&UIRuneEasySetConfirmDialog::OnClickPositiveButton> handlers;

    std::function<void()> okAction;
};

} // namespace yondel
