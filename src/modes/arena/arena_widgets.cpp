/*
 * Fills two small widgets of the arena, a guild's name with its flag and a character's icon with
 * its element, and hides the icons that have no master data row.
 */
#include "modes/arena/arena_widgets.h"

#include "battle/formations/versus/arena_battle_records.h"
#include "items/icons/ui_item_data_icon.h"
#include "modes/shared/ranking_list.h"
#include "ui/widgets.h"

namespace yondel {

UISimplePlayerGuildInfo::UISimplePlayerGuildInfo() = default;

void UISimplePlayerGuildInfo::Setup(const std::string& name, Row<GuildFlagData> flagData)
{
    ShowPlayersName(guildName, name);
    UIUtility::SetActive(guildFlagIcon, bool(flagData));
    if (flagData) guildFlagIcon->Set(OrEmpty(flagData->icon));
}

UIArenaCharacterCell::UIArenaCharacterCell() = default;

void UIArenaCharacterCell::Setup(const ArenaBattleCharacterInfo& info, bool isLeader)
{
    // Kept apart from the leader's mark, because the list of bonus characters calls ShowCharacter
    // alone.
    ShowCharacter(info.CharacterData);
    charaIcon->ShowLeaderIcon(isLeader);
}

void UIArenaCharacterCell::ShowCharacter(Row<CharacterData> character)
{
    // Both icons are switched on every call, so a cell emptied earlier becomes visible again with
    // its next character.
    UIUtility::SetActive(charaIcon, bool(character));
    UIUtility::SetActive(elementIcon, bool(character));
    if (!character) return;
    charaIcon->Show(IYondelItemData(character));
    elementIcon->SetAttribute(int(character->attribute));
}

} // namespace yondel
