/*
 * Fills the window with details of the current stage. The caller supplies the member list, while
 * the stage, bosses, ally count and passive codes are read from EnigmaModel during Setup. Master
 * data adds the names and the boss's icon.
 */
#include "modes/enigma/field/ui_enigma_field_detail_window.h"

#include "items/icons/ui_item_data_icon.h"
#include "masterdata/helpers/dungeon_table_helper.h"
#include "menus/dungeons/ui_enigma_effective_info.h"
#include "modes/enigma_model.h"
#include "modes/shared/ranking_list.h"
#include "ui/widgets.h"

namespace yondel {

void UIEnigmaFieldDetailMemberCell::Setup(const enigma_ally_information_struct& member)
{
    ShowPlayersName(nameLabel, member.name);
    scoreLabel->SetText(std::to_string(member.score));
}

void UIEnigmaFieldDetailWindow::Setup(const std::vector<enigma_ally_information_struct>& members)
{
    const EnigmaModel& enigma = EnigmaModel::Get();
    const std::uint32_t stage = enigma.CurrentEnigmaCode();
    memberCells.Fill(memberGrid, memberCellPrefab, members, &UIEnigmaFieldDetailMemberCell::Setup);
    // A stage code without master data gives an empty title.
    titleLabel->SetText(std::string(OrEmpty(EnigmaTableHelper::GetEnigmaData(stage)).name));
    if (const auto boss = EnigmaTableHelper::GetDisplayBossMobData(stage)) {
        bossNameLabel->SetText(std::string(boss->name));
        bossIcon->SetupOnlyIcon(boss->Icon());
    }
    // Kept in a local variable because core is an iterator into this list.
    const auto bosses = enigma.GetFieldEnigmaBossList();
    const auto core = std::ranges::find_if(bosses, &FieldEnigmaBossData::IsCore);
    // Without a core in the field the bar is shown empty.
    bossHpBar->SetValue(core == bosses.end() ? 0 : core->CurrentHpRate());
    // Counts the model's ally players, not the members passed in, so this number can differ from
    // the number of cells.
    SetTextKey(allyCountLabel, "DIC_CMN_PEOPLE_FORMAT", enigma.AllyPlayerList.size());
    effectiveInfo->Setup(stage, enigma.AllyPassiveCodeList, enigma.EnemyPassiveCodeList);
}

} // namespace yondel
