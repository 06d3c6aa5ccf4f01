/*
 * Fills the windows that show one tower floor: its details, its rewards and the question before a
 * battle. OpenTowerFloorDetail picks the plain or the restricted window by the type of the current
 * tower. Both window kinds hand their fighters to UITowerFighterGrid, which works out each one's
 * health from TowerManager's current progress and passes it to a cell. The cells and grids read
 * that shared progress while being filled, so it has to be set before a window opens.
 */
#include "modes/tower/tower_floor_windows.h"

#include "characters/character_inventory_info.h"
#include "items/icons/ui_item_data_icon.h"
#include "items/inventory_windows/parameter_regulation_helper.h"
#include "items/libraries/character_library_model.h"
#include "items/skills/ui_condition_resist_window.h"
#include "masterdata/helpers/boss_table_helper.h"
#include "masterdata/helpers/library_table_helper.h"
#include "masterdata/helpers/mob_table_helper.h"
#include "modes/tower/tower_manager.h"
#include "ui/dialog/notices.h"
#include "ui/widget/grey_button.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

namespace yondel {

namespace {

using UIUtility::SetActive;
using Rules = ParameterRegulationHelper;

const std::optional<TowerStructData>& Tower() { return TowerManager::GetInstance()->Current; }
// An empty result makes the cell hide its health bar, so health shows only in towers whose master
// data has the matching save flag.
std::optional<float> IfKept(bool isKept, float hp) { return isKept ? std::optional(hp) : std::nullopt; }

} // namespace

void OpenTowerFloorDetail(Row<TowerFloorData> floor)
{
    if (!floor || !Tower()) return;
    if (Tower()->Type == TowerType::Griffon)
        WindowManager::CreateAndOpen<&UITowerFloorDetailWindow::SetUp>(floor);
    else
        WindowManager::CreateAndOpen<&UITowerRestrictedFloorDetailWindow::Setup>(floor);
}

void UITowerFloorDetailCharacterCell::SetUp(Row<MobData> mob, std::optional<float> hp)
{
    // Set before Show, which reads it to decide on the resistance button. The mob must not be
    // null; ShowEnemies leaves out codes without a row.
    enemy = mob;
    characterIcon->SetupOnlyIcon(mob->Icon());
    characterIcon->SetArrowState(0);
    Show(mob->name, static_cast<int>(mob->attribute), hp);
}

void UITowerFloorDetailCharacterCell::SetUp(
    const CharacterInventoryInfo& character, std::optional<float> hp, std::uint32_t battleCode)
{
    // Marks the cell as a player's character: the resistance button is hidden and a click on it
    // would do nothing.
    enemy = nullptr;
    characterIcon->Show(character.Data(), {.level = character.Level});
    characterIcon->SetArrowState(Rules::GetRegulationInfo(character, battleCode).RestrictionState());
    Show(character.Name, static_cast<int>(OrEmpty(character.Data()).attribute), hp);
}

void UITowerFloorDetailCharacterCell::Show(std::string_view name, int attribute, std::optional<float> hp)
{
    nameLabel->SetText(std::string(name));
    attributeIcon->SetAttribute(attribute);
    SetActive(conditionResistInfoButton, bool(enemy));
    SetActive(hpBar, hp.has_value());
    // Without health the bar is hidden but still set to full, so no earlier value stays in it.
    hpBar->SetValue(hp.value_or(1));
    // Appears only for known health of 0 or less, so a fighter whose health isn't kept never looks
    // defeated.
    SetActive(noHpObject, hp && *hp <= 0);
}

void UITowerFloorDetailCharacterCell::OnClickConditionResistInfo()
{
    if (enemy) WindowManager::CreateAndOpen<&UIConditionResistWindow::SetUp>(enemy, false, 0u);
}

void UITowerFighterGrid::ShowEnemies(const TowerFloorData& floor)
{
    if (!Tower()) return cells.Clear();
    std::vector<std::pair<Row<MobData>, float>> enemies;
    // Floors below the selected one count as beaten. With floor 7 next and none picked, enemies on
    // floor 6 get 0, those on floor 7 get the health that the server sent, and those on floor 8
    // get 1. The index is the position in enemyCodes, so a code without a mob doesn't shift the
    // health of those after it.
    for (std::size_t i = 0; i < floor.enemyCodes.size(); ++i)
        if (const auto mob = MobTableHelper::GetMobData(floor.enemyCodes[i]))
            enemies.emplace_back(mob, floor.floor < Tower()->SelectedFloor() ? 0 : Tower()->HpOfEnemy(floor.floor, i));
    cells.Fill(grid, cellTemplate, enemies, [](UITowerFloorDetailCharacterCell& cell, const auto& enemy) {
        cell.SetUp(enemy.first, IfKept(OrEmpty(Tower()->TowerData).saveEnemy, enemy.second));
    });
}

void UITowerFighterGrid::ShowTeam(const BattleFormationTeam& team, std::uint32_t battleCode)
{
    if (!Tower()) return cells.Clear();
    std::vector<Shared<CharacterInventoryInfo>> members;
    // Slots without a character get no cell, so the grid has no gaps.
    for (const BattleFormationSlot& slot : team.FormationSlots)
        if (auto member = slot.InventoryInfo()) members.push_back(std::move(member));
    cells.Fill(grid, cellTemplate, members, [=](UITowerFloorDetailCharacterCell& cell, const auto& member) {
        cell.SetUp(*member, IfKept(OrEmpty(Tower()->TowerData).saveCharacter, Tower()->HpOfCharacter(member->Serial)),
            battleCode);
    });
}

void UITowerRewardGrid::SetUp(Row<TowerFloorData> floor)
{
    // A missing floor or reward row ends up as an empty list, which clears the need for a check in
    // the callers.
    const auto reward = floor ? TowerTableHelper::GetFloorRewardData(floor->towerCode, floor->floor) : nullptr;
    Show(Rewards::Of(OrEmpty(reward).rewardItems));
}

void UITowerBattleStartWindow::SetUp(const BattleFormationTeam& team, Choices newChoices)
{
    // OrEmpty gives an empty record when there is no current floor, so the window can still be
    // filled.
    const TowerFloorData& floor = OrEmpty(TowerManager::GetInstance()->GetCurrentFloorData());
    choices = std::move(newChoices);
    SetTextKey(labelTitle, "DIC_TOWERMENU_FLOOR_NUMBER_FORMAT", floor.floor);
    mobGrid->ShowEnemies(floor);
    playerGrid->ShowTeam(team, floor.battleCode);
    // The button has three states: hidden when the tower has no skipping, grey when there is no
    // callback, and normal otherwise. The grey one still takes clicks, which OnClickSkipFloor
    // answers with a notice.
    SetActive(floorSkipButton, choices.offersSkip);
    GreyButton(floorSkipButton, !choices.OnSkipFloor);
}

void UITowerBattleStartWindow::OnClickSkipFloor()
{
    if (choices.OnSkipFloor)
        Choose(choices.OnSkipFloor);
    else
        Tell("DIC_TOWERMENU_CANTSKIP_DIALOG");
}

void UITowerBattleStartWindow::Choose(std::function<void()> choice)
{
    // Closes first, so that whatever the choice opens comes after this window is gone. The choice
    // is passed by value and therefore doesn't depend on the window's own copy.
    Close();
    SafeInvoke(choice);
}

void UITowerFloorDetailWindow::SetUp(Row<TowerFloorData> floor)
{
    SetTextKey(labelTitle, "DIC_TOWERMENU_FLOOR_NUMBER_FORMAT", floor->floor);
    mobGrid->ShowEnemies(*floor);
    rewardGrid->SetUp(floor);
}

// Not an override: the inherited SetUp fills only the title, enemies and rewards, so this window
// has to be opened through Setup.
void UITowerRestrictedFloorDetailWindow::Setup(Row<TowerFloorData> floor)
{
    SetUp(floor);
    SetActive(skillLevelLimitLabel, Rules::IsSkillLimited(floor->battleCode));
    strategyInfoLabel->SetText(std::string(floor->strategyInfo));
    // Other hides both grids, which is also the result when there is no current tower.
    const TowerType type = Tower() ? Tower()->Type : TowerType::Other;
    SetActive(attributeGrid, type == TowerType::Elemental);
    SetActive(beastIconGrid, type == TowerType::Beast);
    if (type == TowerType::Elemental) ShowFavouredAttributes(floor->battleCode);
    if (type == TowerType::Beast) ShowFavouredSpecies(floor->battleCode);
}

void UITowerRestrictedFloorDetailWindow::ShowFavouredAttributes(std::uint32_t battleCode)
{
    // The position of an icon is its attribute's number. The counter goes up only in the last use
    // within the loop, so both calls see the same attribute.
    for (std::uint32_t attribute = 0; const auto& icon : attributeIcons) {
        icon->SetAttribute(static_cast<int>(attribute));
        SetActive(icon, Rules::GetParameterRatioByAttribute(battleCode, attribute++) >= Rules::DefaultRatio);
    }
}

void UITowerRestrictedFloorDetailWindow::ShowFavouredSpecies(std::uint32_t battleCode)
{
    using Library = CharacterLibraryModel;
    const auto tabs = LibraryTableHelper::GetSpeciesTabs(std::uint32_t(Library::LibraryCategory::Beast));
    auto icon = beastIcons.begin();
    // Packs the icons without gaps: the iterator moves on only when a species is shown. If the
    // second of three species is weakened, the first and third take icons 0 and 1. Species without
    // a library tab are left out, as the tab supplies the picture, and so are those for which no
    // icon is left.
    for (auto species = std::uint32_t(Library::Species::BeastMin); species <= std::uint32_t(Library::Species::BeastMax);
        ++species) {
        const auto tab = First(tabs, Is(&LibraryTabData::species, species));
        if (!tab || icon == beastIcons.end() ||
            Rules::GetParameterRatioBySpecies(battleCode, species) < Rules::DefaultRatio)
            continue;
        SetActive(*icon, true);
        (*icon++)->Set(OrEmpty(tab->icon));
    }
    // Hides the icons that got no species, which could otherwise show whatever they held before.
    for (; icon != beastIcons.end(); ++icon) SetActive(*icon, false);
}

} // namespace yondel
