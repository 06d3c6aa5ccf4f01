/*
 * Turns an enigma's code and two lists of passive codes into three tables of cells.
 */
#include "menus/dungeons/ui_enigma_effective_info.h"

#include "masterdata/helpers/character_table_helper.h"
#include "masterdata/helpers/dungeon_table_helper.h"
#include "modes/enigma/field/passive_cells.h"
#include "ui/widgets.h"

namespace yondel {

// Defined here, where the includes complete the cell type that the header only declares.
UIEnigmaEffectiveInfo::UIEnigmaEffectiveInfo() = default;

void UIEnigmaEffectiveInfo::Setup(std::uint32_t enigmaCode, std::vector<std::uint32_t> allyPassiveCodeList,
    std::vector<std::uint32_t> enemyPassiveCodeList)
{
    object.SetActive(true);
    std::vector<IconData> heroes;
    for (const EnigmaCharacterBuffData& buff :
        EnigmaCharacterBuffTableHelper::GetEnigmaCharacterBuffDataList(enigmaCode))
        if (const IYondelItemData hero = CharacterTableHelper::GetBaseCharacterData(buff.param))
            heroes.push_back(hero.Icon);
    scoreUpCharaIconList.Fill(scoreUpCharacterTable, scoreUpCharacterIcon, heroes,
        [](UIIcon& icon, const IconData& hero) { icon.Set(hero); });
    // A code of 0 stands for no passive and must not get a cell: {12, 0, 7} becomes two cells, 12
    // and 7. The lists are copies, so the caller's own stay unchanged.
    std::erase(allyPassiveCodeList, 0);
    std::erase(enemyPassiveCodeList, 0);
    allyPassiveCellList.Fill(allyPassiveTable, passiveCellBase, allyPassiveCodeList, &UIEnigmaBuffCell::Setup);
    enemyPassiveCellList.Fill(enemyPassiveTable, passiveCellBase, enemyPassiveCodeList, &UIEnigmaBuffCell::Setup);
}

} // namespace yondel
