/*
 * Fills the cells for past battles, their difficulty tabs and the reward chest, and reacts to taps
 * on a battle. Table rows supply titles, enemies and unlock conditions, while the week's record
 * from the server decides the state of the chest. A tap on an unlocked battle leads to the team
 * formation; a tap on a locked one leads to a message or, if a hero's story is involved, to the
 * parent list's dialog.
 */
#include "story/quests/list/memories_cells.h"

#include "battle/formations/battle_memories_manager.h"
#include "characters/cells/character_cells.h"
#include "characters/menu/character_window.h"
#include "field/objects/data/self_player_field_data.h"
#include "field/objects/field_manager.h"
#include "field/objects/own_player.h"
#include "masterdata/helpers/character_table_helper.h"
#include "masterdata/helpers/mob_table_helper.h"
#include "player/user_flag_model.h"
#include "story/quests/list/ui_quest_memories.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

namespace yondel {

using UIUtility::SetActive;

namespace {

constexpr std::uint64_t freeRegulation = 1000;

/// A past battle has the same code in the table of battles. `battleCode` is only meant for the server.
const BattleTableData& BattleOf(const BattleMemoriesTableData& memory)
{
    return OrEmpty(Find(Master().BattleTable, static_cast<std::uint32_t>(memory.code)));
}

bool IsUnlocked(const BattleMemoriesTableData& memory)
{
    // Category 0 means that the battle has no unlock condition.
    if (memory.flagCategory == 0) return true;
    const UserFlagCategory& flags = UserFlagModel::GetCategory(memory.flagCategory);
    // With a flagType, the stored value has to reach flagBit. Without one, flagBit selects a
    // single bit, taken modulo 64: 70 tests bit 6.
    return memory.flagType != 0 ? flags.GetValue(memory.flagIndex) >= std::int64_t{memory.flagBit}
                                : flags.GetFlag(memory.flagIndex, memory.flagBit % 64);
}

} // namespace

bool MemoriesChest::ShowChest(const BattleMemoriesDifficultyTableData& difficulty, const battle_memories_struct* week)
{
    // Without a record for the week the chest counts as not reached, which also keeps the lines
    // below from dereferencing null. Exactly one of the three objects is shown.
    const bool isReached = week && week->clear_count >= difficulty.needWinCount;
    SetActive(objTreasureClose, !isReached);
    SetActive(objTreasureWait, isReached && !week->bonus_status);
    SetActive(objTreasureOpen, isReached && week->bonus_status);
    return isReached;
}

void UIQuestMemoriesTabCell::Setup(std::size_t place)
{
    const auto difficulties = SortedBy(
        All(Master().PartialData->BattleMemoriesDifficultyTable), &BattleMemoriesDifficultyTableData::priority);
    diffcultyData = place < difficulties.size() ? difficulties[place] : Row<BattleMemoriesDifficultyTableData>();
    object.SetActive(bool(diffcultyData));
    labelDifficulty->SetText(std::string(OrEmpty(diffcultyData).title));
}

void UIQuestMemoriesTabCell::SetupAfterConnection(const battle_memories_struct* week)
{
    // Also runs before the server has answered; `week` is then null, and the tab shows a closed
    // chest and no clear mark.
    SetActive(objClearMark, ShowChest(OrEmpty(diffcultyData), week));
}

void UiQuestMemoriesCell::Setup(
    UIQuestMemories& parent, const BattleMemoriesTableData& data, const BattleMemoriesDifficultyTableData& difData)
{
    parentList = &parent;
    // Only the address is kept for the click handlers, so the row must outlive its use by this
    // cell.
    memoriesData = &data;
    const BattleTableData& battle = BattleOf(data);
    SetTextKey(labelTitle, "DIC_MEMORIES_CELL_TITLE", difData.title, data.title);
    labelBattlePower->SetText(std::to_string(battle.battlePower));
    SetActive(objLimitBattle, battle.regulationCode != freeRegulation);
    SetActive(objActive, IsUnlocked(data));
    SetActive(objNonActive, !IsUnlocked(data));
    ShowEnemies(battle);
}

void UiQuestMemoriesCell::ShowEnemies(const BattleTableData& battle)
{
    // Only the first wave is previewed; a battle without waves looks up group 0.
    auto enemies =
        BattleWaveTableHelper::GetBattleWaveDataEnemyList(battle.waveGroups.empty() ? 0 : battle.waveGroups[0]);
    // Cuts the list at the first enemy with code 0, even if others follow: codes 5, 0, 7 leave
    // only 5. Without a 0, nothing is erased.
    enemies.erase(std::ranges::find_if(enemies, [](const auto& enemy) { return enemy->code == 0; }), enemies.end());
    for (std::size_t i = 0; i < characterCells.size(); ++i) {
        const auto monster =
            i < enemies.size() ? MobTableHelper::GetMobData(static_cast<std::uint32_t>(enemies[i]->code)) : nullptr;
        // Hides cells beyond the last enemy as well as those whose code has no mob data. Enemies
        // beyond the last cell are not shown.
        SetActive(characterCells[i], bool(monster));
        if (monster) characterCells[i]->SetUpEnemy(*monster, enemies[i]->attribute == 1 || enemies[i]->attribute == 3);
    }
}

void UiQuestMemoriesCell::OnClickBattle()
{
    auto* self = OwnPlayer();
    if (!self || !self->CanPlayColosseum()) return Tell("DIC_MEMORIES_DONT_BATTLE_MESSAGE");
    FieldManager::ForceSelfMoveStop(false);
    const UITeamFormation::RegulationBattle battle{.regulationId = BattleOf(*memoriesData).regulationCode,
        .entoryStatus = UITeamFormation::EntoryStatus::Memories,
        .battleId = static_cast<std::uint32_t>(memoriesData->code),
        .monsterInfoTitle = labelTitle->Text()};
    // Battle and team are captured by value, so the callback doesn't depend on this cell when the
    // window runs it.
    WindowManager::ShowCharacterWindow(
        [battle, team = BattleMemoriesManager::GetFormationData(memoriesData->code)](
            WindowBase& window) { dynamic_cast<CharacterWindow&>(window).ShowRegulationTeamFormation(team, battle); });
}

void UiQuestMemoriesCell::OnClickNonActive()
{
    // Code 0 skips the lookup. This case and an unknown hero both end in the general message,
    // because the dialog needs a hero whose story it can open.
    const auto hero = memoriesData->characterStoryCode != 0
                          ? CharacterTableHelper::GetBaseCharacterData(memoriesData->characterStoryCode)
                          : nullptr;
    if (!hero) return Tell("DIC_MEMORIES_DONT_CLEAR_MESSAGE");
    parentList->CallMemoriesCharacterDialog(*hero, TextOf("DIC_MEMORIES_DONT_CLEAR_CHARACTER_MESSAGE", hero->name));
}

} // namespace yondel
