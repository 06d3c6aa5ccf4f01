/*
 * Shows quests that pass three filters, each kept as a bit mask. A click changes one mask and goes
 * through UpdateFlag, which sets the check marks from the masks and then rebuilds the whole list.
 * The rows come from two sources: the quests QuestModel holds with their state, and the cleared
 * quests, found by walking the quest table. The masks are the single source of truth; marks and
 * rows are derived from them.
 */
#include "tools/debug/pages/ui_debug_quest_status_list.h"

#include "masterdata/helpers/quest_table_helper.h"
#include "protocol/enums.h"
#include "story/quests/quest_model.h"
#include "ui/widgets.h"

#include "engine/numbers.h"

namespace yondel {

void UIDebugQuestStatusListCell::SetUp(const QuestData& quest, std::uint32_t questStatus)
{
    constexpr const char* texts[] = {"未受注", "受注中", "報酬受け取り可", "クリア済み"};
    questCodeLabel->SetText(std::to_string(quest.code));
    questNameLabel->SetText(std::string(quest.name));
    // The state is the index into the texts, and a state beyond them falls back to the first: 3
    // gives the last text, 4 gives "未受注".
    questStatusLabel->SetText(texts[questStatus < std::size(texts) ? questStatus : 0]);
    speciesSprite->SetSpriteName(std::string(quest.useIconSpeciesName));
    speciesSprite->SetEnabled(!quest.useIconSpeciesName.empty());
}

void UIDebugQuestStatusList::OnClickStatus(int bit)
{
    // The exclusive or flips one filter and leaves the others: with bit 1, 14 becomes 12, and a
    // second click restores 14.
    statusFlag ^= Bit(bit);
    UpdateFlag();
}
void UIDebugQuestStatusList::OnClickCategory(int bit)
{
    categoryFlag ^= Bit(bit);
    UpdateFlag();
}
void UIDebugQuestStatusList::OnClickSpecies(int bit)
{
    speciesFlag ^= Bit(bit);
    UpdateFlag();
}
void UIDebugQuestStatusList::OnClickStatusFlagAll(int on)
{
    statusFlag = on != 0 ? allStates : 0;
    UpdateFlag();
}
void UIDebugQuestStatusList::OnClickCategoryFlagAll(int on)
{
    categoryFlag = on != 0 ? allCategories : 0;
    UpdateFlag();
}
void UIDebugQuestStatusList::OnClickSpeciesFlagAll(int on)
{
    speciesFlag = on != 0 ? allSpecies : 0;
    UpdateFlag();
}

void UIDebugQuestStatusList::UpdateFlag()
{
    // The mark at index i shows bit i + lowest. States and categories begin at bit 1, so their
    // first mark tests bit 1; species begin at bit 0, which stands for quests without an icon.
    const auto show = [](const std::vector<Ref<UISprite>>& marks, std::uint32_t flags, int lowest) {
        for (std::size_t i = 0; i < marks.size(); ++i)
            UIUtility::SetActive(Ref<Component>(marks[i]), (flags & Bit(static_cast<int>(i) + lowest)) != 0);
    };
    show(statusCheckedSprites, statusFlag, 1);
    show(categoryCheckedSprites, categoryFlag, 1);
    show(speciesCheckedSprites, speciesFlag, 0);
    OnClickUpdateDisplayQuestList();
}

bool UIDebugQuestStatusList::IsDisplayed(const QuestData& quest) const
{
    constexpr std::string_view species[] = {
        "", "RaceIconHuman1", "RaceIconOrk1", "RaceIconDwarf1", "RaceIconElf1", "RaceIconGessy1", "RaceIconLizardman1"};
    // The position in the array is the species' bit, so the order must match the check marks:
    // "RaceIconElf1" is at 4 and tests bit 4. A quest whose icon is not in the array stays hidden
    // whatever the filters are.
    const auto* found = std::ranges::find(species, quest.useIconSpeciesName);
    // The limit of 32 keeps the shift within the mask's width; larger categories are hidden.
    return found != std::end(species) && (speciesFlag & Bit(static_cast<int>(found - species))) != 0 &&
           quest.category < 32 && (categoryFlag & Bit(static_cast<int>(quest.category))) != 0;
}

void UIDebugQuestStatusList::OnClickUpdateDisplayQuestList()
{
    std::vector<std::pair<std::uint32_t, Row<QuestData>>> shown;
    for (const auto& info : QuestModel::Get().InfoDict())
        if (const auto quest = info->QuestData; quest && info->Stateflag < 32 &&
                                                (statusFlag & Bit(static_cast<int>(info->Stateflag))) != 0 &&
                                                IsDisplayed(*quest))
            shown.emplace_back(info->Stateflag, quest);
    // Sorts by state alone; being stable, it keeps the model's order among quests of the same
    // state.
    std::ranges::stable_sort(shown, {}, [](const auto& entry) { return entry.first; });
    // Cleared quests are added after the sort and so stand at the end. The walk over the whole
    // quest table is skipped when their filter is off.
    if ((statusFlag & Bit(quest_list_flag::cleared)) != 0)
        for (const Row<QuestData>& quest : QuestTableHelper::GetAllQuest())
            if (IsDisplayed(*quest) && QuestModel::IsClearedQuest(quest))
                shown.emplace_back(quest_list_flag::cleared, quest);
    cells.Fill(questListTable, questCell, shown,
        [](UIDebugQuestStatusListCell& cell, const auto& entry) { cell.SetUp(*entry.second, entry.first); });
}

} // namespace yondel
