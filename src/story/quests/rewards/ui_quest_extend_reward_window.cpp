/*
 * Lists what a player can own to get additional rewards from a quest, and marks the conditions
 * that are met. Setup reduces the quest's reward rows to lines for the normal page, and ShowRows
 * fills that page. A tap on a grouped line calls ShowRows again with the grades of that group for
 * the detail page. The two pages have separate tables and cells, and currentShowMode tells the
 * close button which one is in front.
 */
#include "story/quests/rewards/ui_quest_extend_reward_window.h"

#include "core/object_helpers.h"
#include "masterdata/helpers/character_table_helper.h"
#include "masterdata/helpers/data_utility.h"
#include "masterdata/helpers/person_table_helper.h"
#include "masterdata/helpers/quest_table_helper.h"
#include "story/quests/quest_model.h"
#include "story/quests/rewards/reward_icons.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

namespace yondel {
namespace {

using Helper = QuestItemExtendRewardTableHelper;

bool IsMet(Row<QuestItemExtendRewardData> row) { return QuestModel::IsClearExtendReward(*row); }

// A costume code gives the costume's name, a character code gives name and rarity, and other codes
// are looked up as a base character, which gives the name alone. The text is empty if no character
// is found.
std::string ConditionText(std::uint64_t code)
{
    constexpr auto owning = "DIC_EXTEND_REWARD_CONDITIONS_COSTUME_LABEL";
    const auto kind = DataUtility::ToCodeToken(code);
    if (kind == enum_item_code_token::costume)
        return TextOf(owning, IYondelItemData(CostumeTableHelper::GetData(code)).Name);
    const bool hasRarity = kind == enum_item_code_token::character;
    const auto character =
        hasRarity ? CharacterTableHelper::GetCharacterData(code) : CharacterTableHelper::GetBaseCharacterData(code);
    if (!character) return "";
    if (!hasRarity) return TextOf(owning, character->name);
    // The rarity becomes part of the text key: 5 gives DIC_CHARACTER_FILTER_RARITY_NO_5.
    return TextOf("DIC_EXTEND_REWARD_CONDITIONS_LABEL", character->name,
        TextOf(Format("DIC_CHARACTER_FILTER_RARITY_NO_{0}", character->rarity)));
}

} // namespace

UIQuestExtendRewardCell::UIQuestExtendRewardCell() = default;

void UIQuestExtendRewardCell::Setup(const QuestItemExtendRewardData& extendData, std::function<void()> newShowDetails)
{
    showDetails = std::move(newShowDetails);
    conditionTitleLabel->SetText(ConditionText(extendData.itemCode));
    UIUtility::SetActive(achievementIcon, IsMet(&extendData));
    UIUtility::SetActive(detailButtonGo, bool(showDetails));
    icons.Refill(table, icon, All(QuestRewardTableHelper::GetRewards(extendData.rewardsCode)),
        &UIQuestOrderRewardCell::ShowReward);
}

void UIQuestExtendRewardWindow::OpenQuestExtendRewardWindow(const QuestData& questData)
{
    // A code of 0 means no additional rewards. A code without any rows is treated the same, so
    // that no empty window opens.
    if (questData.itemextendRewardCode != 0 &&
        Any(Helper::GetQuestItemExtendRewardDataList(questData.itemextendRewardCode)))
        WindowManager::CreateAndOpen<&UIQuestExtendRewardWindow::Setup>(Row<QuestData>(&questData));
}

void UIQuestExtendRewardWindow::OnAppear()
{
    Hear(WindowManager::GetInstance()->OnFieldMenuOpen, [this] { Close(); });
}

void UIQuestExtendRewardWindow::Setup(Row<QuestData> questData)
{
    questTitle->SetText(std::string(questData->name));
    Rows lines;
    for (const auto& [group, list] : Helper::GetQuestItemExtendRewardDataList(questData->itemextendRewardCode)) {
        const Rows rows = All(list);
        // Rows in group 0 are independent conditions and get a line each.
        if (group == 0) {
            lines.insert(lines.end(), rows.begin(), rows.end());
        } else if (!rows.empty()) {
            // Another group shares one line: its first met row, or its last row if none is met.
            // For grades A, B, C with B and C met the line shows B; with none met it shows C. The
            // order of the rows therefore matters.
            const auto met = std::ranges::find_if(rows, IsMet);
            lines.push_back(met != rows.end() ? *met : rows.back());
        }
    }
    ShowRows(Show::Normal, lines);
}

void UIQuestExtendRewardWindow::ShowRows(Show show, const Rows& rows)
{
    // Checked before the switch, so an empty list leaves the current page in place.
    if (rows.empty()) return;
    SwitchShowTable(show);
    const bool isNormal = show == Show::Normal;
    const Ref<UITable>& shown = isNormal ? table : detailTable;
    (isNormal ? rewardCells : rewardDetailCells)
        .Fill(shown, isNormal ? extendRewardCell : detailCell, rows, [&](auto& cell, const auto& row) {
            // The row is captured by value because the cell keeps this callback after ShowRows has
            // returned.
            const auto showGrades = [this, row] {
                ShowRows(Show::Detail, All(Helper::GetQuestItemExtendRewardDataGroup(row->code, row->groupCode)));
            };
            // Detail cells get no callback, so the grades can't be opened further. The conversion
            // to std::function gives both branches a common type.
            cell.Setup(*row, isNormal && row->groupCode != 0 ? std::function<void()>(showGrades) : nullptr);
        });
    // Finds how far to scroll to reach the first met row. If the third of 5 rows is met, place is
    // (2 + 1) / 5 = 0.6. It stays 0 if the first row is met or none is.
    const auto met = std::ranges::find_if(rows, IsMet);
    const bool isFurtherDown = met != rows.begin() && met != rows.end();
    const float place =
        isFurtherDown ? static_cast<float>(met - rows.begin() + 1) / static_cast<float>(rows.size()) : 0;
    // A page that was hidden gets its size only in the next frame.
    DelayNextFrame(*shown, [&list = *shown, place] {
        // The cells have to be laid out before the view is reset and asked whether its content
        // overflows.
        list.Reposition();
        const Ref view = list.object.Above<UIScrollView>();
        view->ResetPosition();
        if (view->Overflows()) view->SetDragAmount(0, place, true);
    });
}

void UIQuestExtendRewardWindow::SwitchShowTable(Show show)
{
    currentShowMode = show;
    UIUtility::SetActive(normalPage, show == Show::Normal);
    UIUtility::SetActive(detailPage, show == Show::Detail);
}

void UIQuestExtendRewardWindow::OnClickClose()
{
    // The normal page keeps its cells while the details are shown, so going back needs no refill.
    if (currentShowMode == Show::Detail)
        SwitchShowTable(Show::Normal);
    else
        Close();
}

} // namespace yondel
