/*
 * Lists the bosses of an enigma other than its cores and shows or hides the effects of all cells
 * together.
 */
#include "menus/maps/expand/ui_enigma_boss_panel.h"

#include "field/objects/data/mob_field_data.h"
#include "ui/widgets.h"

namespace yondel {

void UIEnigmaBossPanel::CreateEnigmaMediumBoss(std::vector<FieldEnigmaBossData> bossList)
{
    std::erase_if(bossList, [](const FieldEnigmaBossData& boss) { return boss.IsCore(); });
    // A boss without field data sorts as index 0; the stable sort keeps bosses with equal indices
    // in the order given.
    std::ranges::stable_sort(bossList, {}, [](const FieldEnigmaBossData& boss) {
        return boss.MobFieldData() ? boss.MobFieldData()->BlockNpcTableIndex() : 0;
    });
    object.SetActive(!bossList.empty());
    cells.Fill(enigmaMediumBossTable, enigmaMediumBossPrefab, bossList, &UIEnigmaMediumBossInfoCell::SetUp);
    // Follows the filling, so that the new cells and both buttons start in the same state.
    ShowEnigmaBuff(false);
}

void UIEnigmaBossPanel::ShowEnigmaBuff(bool isActive)
{
    for (const auto& cell : cells) cell->SetActiveBuffRoot(isActive);
    showEnigmaBuffButton->SetActive(!isActive);
    hideEnigmaBuffButton->SetActive(isActive);
    cells.ShowFromStart(*enigmaMediumBossTable);
}

} // namespace yondel
