/*
 * Fills one of two layouts for an item: monsters have their own name label and icon, while
 * everything else uses the default layout with a description. Setup picks the layout from the kind
 * that the item's code encodes, and sets the count and its title for both.
 */
#include "story/quests/ui_quest_reward_detail_window.h"

#include "items/icons/ui_item_data_icon.h"
#include "masterdata/helpers/data_utility.h"
#include "ui/widgets.h"

namespace yondel {

void UIQuestRewardDetailWindow::Setup(const IYondelItemData& item, std::uint32_t count, bool isPossesionCount)
{
    const auto kind = DataUtility::ToCodeToken(item.Code);
    const bool isMonster = kind == enum_item_code_token::monster;
    UIUtility::SetActive(monsterContent, isMonster);
    UIUtility::SetActive(defaultContent, !isMonster);
    (isMonster ? monsterNameLabel : nameLabel)->SetText(std::string(item.Name));
    (isMonster ? monsterIcon : icon)->Show(item);
    SetTextKey(countTitleLabel, isPossesionCount ? "DIC_CMN_POSSESSION_COUNT" : "DIC_CMN_ACQUISITION_COUNT");
    countLabel->SetText(std::to_string(count));
    if (isMonster) return;
    // A character without a row in IntroductionTable falls back to the item's own description, as
    // other kinds do.
    const auto introduction = kind == enum_item_code_token::character
                                  ? Find(Master().IntroductionTable, DataUtility::CodeToBaseCode(item.Code))
                                  : nullptr;
    descriptionLabel->SetText(std::string(introduction ? introduction->colosseumOperation : item.Description));
    scrollView->ResetPosition();
}

} // namespace yondel
