/*
 * Prices a growth step and guards its confirmation. ShowPrice leaves behind the campaign code and
 * the price that PresentOffer collects, so it has to run before Confirm. Confirm keeps one offer
 * while the question is open, sets the panel up again and compares that offer with a fresh one
 * before it calls send.
 */
#include "characters/growth/growth_panel.h"

#include "characters/character_display.h"
#include "items/inventory/item_inventory_model.h"
#include "items/spending/requirement_cells.h"
#include "masterdata/helpers/campaign_table_helper.h"
#include "menus/campaigns/campaign_model.h"
#include "menus/campaigns/ui_campaign_band.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"

namespace yondel {

void GrowthPanel::OnCreate()
{
    AddSwipeSound(materialScroll);
    goldCost.priceFormat = "{0:#,0}";
    goldCost.Connect(requiredGoldLabel, confirmButtonLabel, CaptionKey());
}

void GrowthPanel::OnAppear()
{
    Hear(ItemInventoryModel::Get().OnInventoryUpdated, [this] {
        if (characterInfo) SetUp(characterInfo);
    });
}

void GrowthPanel::ShowPrice(std::uint32_t basePrice, CampaignType type, GoldCost::Privilege privilege, bool hasAllElse)
{
    // A free step looks up no campaign, so its band is hidden.
    const auto campaign =
        basePrice == 0 ? nullptr : CampaignModel::Get().GetNowData(type, characterInfo->BaseCharacterCode());
    campaignCode = OrEmpty(campaign).Code;
    UIUtility::SetActive(campaignBand, bool(campaign));
    if (campaign && campaignBand) campaignBand->SetUp(campaign);
    const std::uint32_t price =
        campaign ? CampaignTableHelper::GetRateAppliedValue(basePrice, campaign->Rate) : basePrice;
    // The guild discount applies to the price that the campaign rate has already changed.
    goldCost.Show(GoldCost::LessGuildDiscount(price, privilege), hasAllElse);
    UIUtility::EnableButton(confirmButton, hasAllElse);
}

GrowthPanel::Offer GrowthPanel::PresentOffer() const
{
    return {
        characterInfo->Serial, campaignCode, characterInfo->ItemCode, goldCost.Price(), characterInfo->LimitBreakCount};
}

void GrowthPanel::Confirm(std::string_view questionKey, std::function<void(const Offer&)> send)
{
    if (!characterInfo || !goldCost.EnsureGold()) return;
    Ask(questionKey, WhileAlive(WhileHearing(), [this, send, offer = PresentOffer()] {
        // Read before SetUp, which can set the band up anew through ShowPrice.
        const bool isOver = campaignBand && campaignBand->TakeTimeLimitOver();
        SetUp(characterInfo);
        // An offer made without a campaign skips this notice; if one has begun since, the
        // comparison of offers below catches it.
        if (offer.campaignCode != 0 && (isOver || offer.campaignCode != campaignCode))
            return Tell("DIC_ERROR_CAMPAIGN_TIME_LIMIT_OVER");
        const bool isOwned = bool(ItemInventoryModel::Get().GetCharacterFromSerial(offer.serial));
        if (!isOwned || offer != PresentOffer() || !confirmButton->Enabled())
            return Tell("DIC_CHARACTER_GROWTH_CHANGED");
        // Gold may have been spent while the question was open.
        if (goldCost.EnsureGold()) send(offer);
    }));
}

} // namespace yondel
