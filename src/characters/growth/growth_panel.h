#pragma once
#include "core/shared.h"
#include "items/spending/gold_cost.h"
#include "ui/layout/cell_list.h"
#include "ui/ui_view.h"

namespace yondel {

class CharacterInventoryInfo;
class UICampaignBand;
class UIMaterialCell;

/// Base of the evolution and limit break tabs, which cost gold and materials.
class GrowthPanel : public UIView {
public:
    using Character = Shared<CharacterInventoryInfo>;
    virtual void SetUp(const Character& character) = 0;
    void OnCreate() override;

protected:
    /// What the player confirms. The request is only sent if nothing of it has changed since.
    struct Offer {
        std::uint32_t serial = 0, campaignCode = 0;
        std::uint64_t itemCode = 0, gold = 0;
        std::uint32_t limitBreakCount = 0;
        bool operator==(const Offer&) const = default;
    };
    void OnAppear() override;
    /// Shows the price after campaign rate and guild discount.
    void ShowPrice(std::uint32_t basePrice, CampaignType type, GoldCost::Privilege privilege, bool hasAllElse);
    /// Asks the player, or opens the window for getting gold if there isn't enough. Calls `send` if the confirmed offer
    /// is still valid.
    void Confirm(std::string_view questionKey, std::function<void(const Offer&)> send);
    virtual std::string_view CaptionKey() const = 0;

    Character characterInfo;
    GoldCost goldCost;
    CellList<UIMaterialCell> materialCells;
    Field<Ref<UIButton>> confirmButton{"confirmButton"};
    Field<Ref<UITable>> materialTable{"materialTable"};
    Field<Template<UIMaterialCell>> materialCell{"materialCell"};
    Field<Ref<UICampaignBand>> campaignBand{"campaignBand"};

private:
    Offer PresentOffer() const;

    Field<Ref<UILabel>> requiredGoldLabel{"requiredGoldLabel"}, confirmButtonLabel{"confirmButtonLabel"};
    Field<Ref<UIScrollView>> materialScroll{"materialScroll"};
    std::uint32_t campaignCode = 0;
};

} // namespace yondel
