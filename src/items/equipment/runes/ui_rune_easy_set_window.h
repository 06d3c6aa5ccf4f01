#pragma once
#include "core/shared.h"
#include "items/equipment/equipment_board_info.h"
#include "ui/forward.h"
#include "ui/window/field_window.h"

namespace yondel {

class UICampaignBand;
class UIEquipmentBoard;
class UIItemCountList;

/// Opens in one go all slots that can be reached, as far as gold and runes allow.
class UIRuneEasySetWindow : public FieldWindow {
public:
    void Setup(Ref<UIEquipmentBoard> window, Shared<EquipmentBoardInfo> board, Row<CampaignData> campaign);
    void OnClickExclusionSpecialRuneToggle();
    void OnClickPositiveButton();

private:
    void OnAppear() override;
    void UpdateView();
    /// When it has, the player is told and the window closes.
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

/// What the part costs that the player can pay.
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
