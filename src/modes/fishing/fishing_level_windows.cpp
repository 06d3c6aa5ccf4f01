/*
 * Fills two windows about the player's fishing level from master data: one shows the present
 * level, its progress and its bonus, the other sets the level and bonus before a level-up beside
 * those after it.
 */
#include "modes/fishing/fishing_level_windows.h"

#include "modes/fishing/fishing_display.h"
#include "ui/widgets.h"

namespace yondel {

void UIFishingLevelInformationWindow::Setup()
{
    const FishExpData& current = ShowFishExp(expSlider, expLabel);
    levelLabel->SetText(std::to_string(current.level));
    SetTextKey(bonusRateLabel, "DIC_EQUIP_BONUS_PERCENTAGE_FORMAT", current.damageRate);
}

void UIFishingLevelUpWindow::Setup(const FishExpData& beforeData, Row<FishExpData> afterData)
{
    const auto show = [](const FishExpData& data, const Ref<UILabel>& level, const Ref<UILabel>& rate) {
        SetTextKey(level, "DIC_RAID_HISTORY_DETAIL_LEVEL", data.level);
        SetTextKey(rate, "DIC_EQUIP_BONUS_PERCENTAGE_FORMAT", data.damageRate);
    };
    show(beforeData, beforeLevelLabel, beforeRateLabel);
    // Without a later row, both sides show the same level and bonus, and the description changes
    // to the one for the maximum.
    show(afterData ? *afterData : beforeData, afterLevellabel, afterRateLabel);
    levelUpNotifyLabel->SetText(std::string(OrEmpty(afterData).levelUpNotifyText));
    SetTextKey(levelUpDescriptionLabel,
        afterData ? "DIC_FISHING_LEVEL_UP_DESCRIPTION" : "DIC_FISHING_LEVEL_UP_DESCRIPTION_MAX");
}

} // namespace yondel
