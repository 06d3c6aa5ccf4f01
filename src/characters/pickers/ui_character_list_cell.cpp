/*
 * Fills one place of the character table with an icon and badges, with a species heading, or with
 * nothing. SetupHeader goes through Setup, which hides the heading and ends in ShowBadges, so a
 * cell can be filled again for another place. ShowBadges decides which badges apply, and
 * ShowBadgeTurn shows the one whose turn it is. A tap passes the stored character to the callback
 * given to Setup.
 */
#include "characters/pickers/ui_character_list_cell.h"

#include "characters/character_inventory_info.h"
#include "items/icons/ui_item_data_icon.h"
#include "menus/campaigns/campaign_model.h"
#include "ui/widgets.h"

namespace yondel {

using UIUtility::SetActive;

void UICharacterListCell::Setup(const Character& character, OnSelected onSelected, const Marks& marks)
{
    inventoryInfo = character;
    onSelectedCharacter = std::move(onSelected);
    SetActive(headerLabel, false);
    SetActive(button, bool(character));
    SetActive(icon, bool(character));
    if (character && icon)
        icon->Show(character->Data(), {.level = marks.isVisibleLevel ? std::optional(character->Level) : std::nullopt});
    // Empty marks keep ShowBadges from reading a missing character: checkShowSaleBadge is false,
    // so the campaign check isn't evaluated.
    ShowBadges(character ? marks : Marks());
}

void UICharacterListCell::SetupHeader(std::int32_t species)
{
    Setup(nullptr, {}, {});
    SetActive(headerLabel, true);
    SetTextKey(headerLabel, "DIC_SPECIES_TYPE_" + std::to_string(species));
}

void UICharacterListCell::ShowBadges(const Marks& marks)
{
    if (disableBadgeController) {
        disableBadgeController->SetVisible(marks.disableText.has_value());
        if (auto* badge = disableBadgeController->Badge()) badge->SetText(marks.disableText.value_or(""));
    }
    isShowNotificationBadge = marks.badgeType != UINotificationBadge::BadgeType::None;
    isShowSaleBadge = marks.checkShowSaleBadge && CampaignModel::Get().IsCampaign(CampaignType::EquipmentLimitBreak,
                                                      inventoryInfo->BaseCharacterCode());
    if (auto* badge = badgeController ? badgeController->Badge() : nullptr) badge->SetType(marks.badgeType);
    rotation.Start(isShowNotificationBadge && isShowSaleBadge ? 2 : 1);
    ShowBadgeTurn();
    if (!isShowSaleBadge || !saleBadgeController || !saleBadgeController->object.Active()) return;
    saleBadgeController->SetActionOnStartAnimation(WhileAlive(*this, [this] {
        if (rotation.Pulse()) ShowBadgeTurn();
    }));
}

void UICharacterListCell::ShowBadgeTurn()
{
    // If both badges apply, turn 0 shows the notification and the other turn shows the sale. With
    // the sale alone this is false in either turn, so the sale stays.
    const bool isNotification = isShowNotificationBadge && rotation.Turn() == 0;
    if (badgeController) badgeController->SetVisible(isNotification);
    if (saleBadgeController)
        saleBadgeController->SetText(isShowSaleBadge && !isNotification ? TextOf("DIC_CMN_CAMPAIGN_SALE") : "");
}

void UICharacterListCell::OnClickCharacterCell()
{
    // The copy holds the character while the callback runs, even if that fills this cell anew.
    if (const Character character = inventoryInfo) SafeInvoke(onSelectedCharacter, character);
}

} // namespace yondel
