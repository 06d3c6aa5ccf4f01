/*
 * Fills the formation tab of the character window with the team editor that suits the current
 * battle. Most of the battle-specific calls only pack their data into an Editing and a
 * FormationLook and pass them to ShowEditor, which creates one shared editor view on first use and
 * sets it up again on later calls. The colosseum has a separate editor and list, chosen by
 * IsColosseum and driven by regulationId, colosseumNpcId and the season of the colosseum menu. The
 * last two functions work on whichever of the two editors is in use: one brings its selection back
 * to the window, the other ends editing and rebuilds its list.
 */
#include "battle/formations/regulation/ui_regulation_info_window.h"
#include "characters/menu/character_window.h"
#include "colosseum/colosseum_manager.h"
#include "colosseum/menus/ui_colosseum_menu.h"
#include "colosseum/teams/ui_colosseum_team_formation.h"
#include "colosseum/teams/ui_colosseum_team_formation_character_list.h"
#include "field/scene/dummy_records.h"
#include "masterdata/helpers/character_table_helper.h"
#include "masterdata/helpers/colosseum_table_helper.h"
#include "masterdata/helpers/duel_table_helper.h"
#include "masterdata/helpers/skill_table_helper.h"
#include "menus/tutorials/tutorial_manager.h"
#include "modes/dungeon_models.h"
#include "modes/enigma/menu/information_windows.h"
#include "modes/enigma_model.h"
#include "modes/tower/tower_data.h"
#include "modes/tower/tower_floor_windows.h"
#include "player/user_flag_keys.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

namespace yondel {
namespace {

using UIUtility::SetActive;
constexpr std::uint32_t lendsCharacters = 2; // a duel season's regulationType

std::string BossDeckName(std::string_view bossName) { return TextOf("DIC_DAILYBOSSMENU_DECKNAME_FORMAT", bossName); }

std::string TowerDeckName(const TowerStructData& tower)
{
    return TextOf("DIC_TOWERMENU_DECKNAME_FORMAT", OrEmpty(tower.FloorData()).floor);
}

std::function<void()> FloorInfo(const TowerStructData& tower)
{
    // The callback keeps the floor data itself and not the tower, which is only a reference here
    // and may be gone when the player asks for the details.
    return [floor = tower.FloorData()] { OpenTowerFloorDetail(floor); };
}

} // namespace

void CharacterWindow::ShowPartyFormationTab()
{
    // The order matters: a colosseum window shows its own editor even while enigma mode is on.
    // Only the ordinary team and a resumed enigma team keep the tabs visible.
    if (IsColosseum)
        ShowColosseumFormationTab();
    else if (EnigmaModel::Get().IsNowEnigmaMode())
        ShowEnigmaFormation(false);
    else
        ShowEditor({}, {.showsTabs = true});
}

// Common path of the formation modes outside the colosseum. `editing` says what is edited, `look`
// how the window around it differs from the default.
void CharacterWindow::ShowEditor(const UITeamFormation::Editing& editing, const FormationLook& look)
{
    // Only ever switched on here: showing a normal team later does not clear it, so the window
    // stays out of normal mode until it is opened again.
    IsSpecialEditMode = IsSpecialEditMode || editing.mode != EditMode::Normal;
    SetActive(tabContainer, look.showsTabs);
    SetActive(inPlaceOfTabs, !look.showsTabs);
    EnterTab(Tab::TeamFormation);
    // Done after EnterTab, because that shows what the tab needs around its view and could bring
    // these two back.
    if (look.isForBattle) {
        SetActive(closeButton, false);
        SetActive(characterCount, false);
    }
    if (!teamFormationView) teamFormationView = &teamFormationBase.Make(&formationArea->transform);
    // Starts the editor on the character that was selected in the window. Raid teams opt out
    // through `selectsActive`.
    if (look.selectsActive && activeCharacterInfo)
        teamFormationView->DefaultSelectCharacter = activeCharacterInfo->Serial;
    SetActive(teamFormaitonCharacterList, true);
    teamFormationView->SetUp(teamFormaitonCharacterList, editing);
    SetActive(teamFormationView, true);
    // An empty key means that no tutorial starts by itself. The button below still gets one: for
    // raid and war defense teams it falls back to the ordinary formation tutorial.
    if (const auto& tutorials = TutorialManager::GetInstance(); tutorials && !look.tutorial.empty())
        tutorials->StartMenuTutorial(look.tutorial);
    SetTutorialButton(look.tutorial.empty() ? UserFlagKey::IndexTutorialMenuCharaFormation : look.tutorial);
}

// The default look: no tabs, the selected character preselected, the ordinary formation tutorial,
// and the close button left as it is.
void CharacterWindow::ShowSpecialEditor(const UITeamFormation::Editing& editing) { ShowEditor(editing, {}); }

void CharacterWindow::ShowBossFormation(
    EditMode mode, const BattleFormation& formation, const std::string& bossName, Row<BattleTableData> battle)
{
    // Captured by value, since `bossName` is a reference and the enemy window is opened long after
    // this call has returned.
    ShowSpecialEditor({.mode = mode, .formation = formation, .deckName = BossDeckName(bossName), .showEnemyInfo = [=] {
                           WindowManager::CreateAndOpen<&UIRegulationInfoWindow::SetUp>(battle, bossName, false);
                       }});
}

void CharacterWindow::ShowDailyBossFormation(
    const BattleFormation& formationData, const std::string& bossName, Row<BattleTableData> battleData)
{
    ShowBossFormation(EditMode::DailyBoss, formationData, bossName, battleData);
}

void CharacterWindow::ShowLegendaryBossFormation(
    const BattleFormation& formationData, const std::string& bossName, Row<BattleTableData> battleData)
{
    ShowBossFormation(EditMode::LegendaryBoss, formationData, bossName, battleData);
}

void CharacterWindow::ShowTowerFormation(
    const BattleFormation& formationData, const HpList& hpList, const TowerStructData& currentTowerData)
{
    ShowSpecialEditor({.mode = EditMode::Tower,
        .formation = formationData,
        .hpList = hpList,
        .deckName = TowerDeckName(currentTowerData),
        .showEnemyInfo = FloorInfo(currentTowerData)});
}

// Unlike ShowTowerFormation, this passes no HP list to the editor.
void CharacterWindow::ShowEventTowerFormation(
    const BattleFormation& formationData, const TowerStructData& currentTowerData)
{
    ShowSpecialEditor({.mode = EditMode::ElementTower,
        .formation = formationData,
        .deckName = TowerDeckName(currentTowerData),
        .showEnemyInfo = FloorInfo(currentTowerData)});
}

void CharacterWindow::ShowRegulationTeamFormation(
    const BattleFormation& formationData, UITeamFormation::RegulationBattle battle)
{
    // `battle` is the function's own copy, so filling in the default title doesn't change the
    // caller's data.
    if (battle.monsterInfoTitle.empty()) battle.monsterInfoTitle = TextOf("DIC_FORMATION_ENEMY_INFO");
    const UITeamFormation::Editing editing{
        .mode = EditMode::Regulation, .formation = formationData, .regulation = battle};
    // The same battle may be requested again while its editor is still visible. Then only the
    // editor's contents are set up anew, without entering the tab or starting the tutorial again.
    // A hidden editor or another battle id takes the full path through ShowEditor.
    const bool isShown = teamFormationView && teamFormationView->ActiveAndEnabled() &&
                         teamFormationView->RegularTeamFormationBattleId() == battle.battleId;
    if (!isShown) return ShowEditor(editing, {.isForBattle = true});
    IsSpecialEditMode = hasTab = true; // reopening the window has reset them
    teamFormationView->SetUp(teamFormaitonCharacterList, editing);
}

void CharacterWindow::ShowRaidTeamFormation(
    const BattleFormation& formationData, Row<RaidData> raidData, std::uint32_t objectId, bool canBattle)
{
    ShowEditor({.mode = EditMode::Raid, .formation = formationData, .raid = {raidData, objectId, canBattle}},
        {.isForBattle = true, .selectsActive = false, .tutorial = {}});
}

void CharacterWindow::ShowInstanceDungeonFormation(const BattleFormation& formationData, const std::string& bossName)
{
    ShowSpecialEditor(
        {.mode = EditMode::InstanceDungeon, .formation = formationData, .deckName = BossDeckName(bossName)});
}

void CharacterWindow::ShowInstanceDungeonFieldFormation(const BattleFormation& formationData, const HpList& hpList)
{
    // The boss name comes from the current instance dungeon, while ShowInstanceDungeonFormation
    // gets it from its caller.
    ShowSpecialEditor({.mode = EditMode::InstanceDungeonField,
        .formation = formationData,
        .hpList = hpList,
        .deckName = BossDeckName(OrEmpty(InstanceDungeonModel::Get().CurrentInstanceDungeonData()).bossName)});
}

void CharacterWindow::ShowWarAttackFormation(const BattleFormation& formationData, EditMode mode)
{
    ShowSpecialEditor({.mode = mode, .formation = formationData});
}

void CharacterWindow::ShowWarDefenseFormation(const BattleFormation& formationData, int selectTeamIndex)
{
    ShowEditor(
        {.mode = EditMode::WarDefense, .formation = formationData, .teamIndex = selectTeamIndex}, {.tutorial = {}});
}

void CharacterWindow::ShowArenaFormation(const BattleFormation& formationData, EditMode mode)
{
    // Opens on the team that the formation marks as active.
    ShowSpecialEditor({.mode = mode, .formation = formationData, .teamIndex = formationData.ActiveFormationIndex()});
}

void CharacterWindow::ShowEnigmaFormation(bool isOpenFirstTime)
{
    const EnigmaModel& enigma = EnigmaModel::Get();
    // On the first opening the player gets neither the close button nor the tabs; later calls show
    // both.
    SetActive(closeButton, !isOpenFirstTime);
    ShowEditor({.mode = EditMode::Enigma,
                   .formation = enigma.GetFormation(),
                   .hpList = enigma.CharacterHpList(),
                   .showEnemyInfo =
                       [] {
                           // The code is looked up on the click, so the window describes the
                           // enigma that is current then, not the one at the time of setup.
                           WindowManager::CreateAndOpen<&UIEnigmaEnemyInformationWindow::SetUp>(
                               EnigmaModel::Get().CurrentEnigmaCode());
                       }},
        {.showsTabs = !isOpenFirstTime, .tutorial = UserFlagKey::IndexTutorialMenuEnigmaFormation});
}

// Has to follow the opening of the window, which resets IsColosseum. The stored id later makes
// ShowColosseumFormationTab take the regulation from the NPC's team.
void CharacterWindow::SetupNpcColosseumFormation(std::uint32_t id)
{
    IsColosseum = true;
    colosseumNpcId = id;
    SetActive(closeButton, false);
    HideWhileOpen({WindowIndex::FieldMenu});
}

void CharacterWindow::ShowColosseumFormationTab()
{
    using Mode = UIColosseumTeamFormation::Mode;
    EnterTab(Tab::TeamFormation);
    if (!colosseumTeamFormationView)
        colosseumTeamFormationView = &colosseumTeamFormationBase.Make(&formationArea->transform);
    UIColosseumTeamFormation& editor = *colosseumTeamFormationView;
    const auto* menu = WindowManager::GetWindow<UIColosseumMenu>(WindowIndex::ColosseumMenu);
    const auto colosseumMenutype = menu ? menu->MenuTypeData : UIColosseumMenu::MenuType::Colosseum;
    // `menu` can be used here without a check: without a menu the type is Colosseum, so DuelEvent
    // implies that there is one. Against an NPC there is no season, hence no lent characters
    // either.
    const auto season = !colosseumNpcId && colosseumMenutype == UIColosseumMenu::MenuType::DuelEvent
                            ? NewDuelSeasonTableHelper::GetSeasonData(menu->SeasonId())
                            : nullptr;
    // The colosseum menu may be left from an earlier visit, so its season only counts if the regulation matches.
    const bool isLent = season && season->regulationType == lendsCharacters && season->regulationId == regulationId;
    // Replaces the regulation given to ToggleToTeamFormation by following NPC to team to
    // regulation. This must happen before `editor.SetUp`, which receives `regulationId`.
    if (colosseumNpcId) {
        editor.SetupColosseumNpcId(*colosseumNpcId);
        const std::uint32_t team = OrEmpty(ColosseumNpcTableHelper::Get(*colosseumNpcId)).teamId;
        regulationId = OrEmpty(ColosseumNpcTeamTableHelper::Get(team)).regulationId;
    }
    if (isLent) SetupSelectDuel(MakeSelectableDuelTeam(season->regulationId));
    SetActive(colosseumCharacterList, true);
    editor.object.SetActive(true);
    editor.SetUp(colosseumCharacterList, regulationId, colosseumMenutype,
        isLent           ? Mode::SelectDuel
        : colosseumNpcId ? Mode::NpcColosseum
                         : Mode::Nomal,
        replayCharacterInventory);
    if (isLent) editor.SetTeamdata(ColosseumManager::GetSelectDuelTeamInventoryList(season->regulationId));
    SetTutorialButton({});
}

// Builds one temporary character per table row, in table order; a regulation without rows gives an
// empty team.
CharacterInfos CharacterWindow::MakeSelectableDuelTeam(std::uint64_t regulationId)
{
    CharacterInfos team;
    for (const auto& row : ColosseumSelectableTeamTableHelper::GetSelectableData(regulationId)) {
        characterinformation_struct lent = DummyRecords::MakeDummyCharacter(row->characterCode, 0);
        lent.code = row->characterCode;
        lent.level.level = row->level;
        lent.name = OrEmpty(CharacterTableHelper::GetCharacterData(lent.code)).name;
        lent.equipment = {{.itemcode = row->equipSlot1}, {.itemcode = row->equipSlot2}};
        // The first avatar entry serves as the gender, or 0 if there is none. It picks the
        // character row from which the skills are read.
        const auto gender = static_cast<std::uint32_t>(lent.avatar.empty() ? 0 : lent.avatar.front());
        // Without skill data the skills of the dummy character remain, and the level conversion
        // below applies to those.
        if (const auto skills = OrEmpty(CharacterTableHelper::GetCharacterData(lent.code, gender)).skill) {
            lent.defaultskill = skills->defaultSkillCode;
            lent.activeskill.assign(skills->activeSkillCodeList.begin(), skills->activeSkillCodeList.end());
            lent.passiveskill.assign(skills->passiveSkillCodeList.begin(), skills->passiveSkillCodeList.end());
        }
        // Default and active skills are moved to the row's skill level; passive skills keep the
        // codes from the table.
        lent.defaultskill = SkillTableHelper::ConvertSkillLevel(lent.defaultskill, row->skillLevel);
        for (std::uint64_t& skill : lent.activeskill)
            skill = SkillTableHelper::ConvertSkillLevel(skill, row->skillLevel);
        // `character` shares the object just stored in the team, so the flags set through it apply
        // to the listed character.
        const Character& character = team.emplace_back(Character::Make(lent));
        character->IsCurrentStyle = character->IsWithoutStyles = true;
    }
    return team;
}

void CharacterWindow::ResumeTeamFormationSelectedCell()
{
    // 0 stands for an editor that was never created or has nothing selected. The window then keeps
    // its active character.
    const auto selectedIn = [](const auto& editor) { return editor ? editor->SelectedCharacterSerial() : 0; };
    if (const std::uint32_t serial =
            IsColosseum ? selectedIn(colosseumTeamFormationView) : selectedIn(teamFormationView))
        SetActiveCharacter(serial);
}

// Ends the edit in progress before the list is set up again from the editor. Does nothing until
// the editor of the current mode has been created, so it can be called from any tab.
void CharacterWindow::ResetFormationList()
{
    if (IsColosseum && colosseumTeamFormationView && colosseumCharacterList) {
        colosseumTeamFormationView->EndEdit();
        colosseumCharacterList->SetUp(*colosseumTeamFormationView);
        colosseumCharacterList->UpdateCellsShowStatus();
    } else if (!IsColosseum && teamFormationView && teamFormaitonCharacterList) {
        teamFormationView->EndEdit();
        teamFormaitonCharacterList->SetUp(*teamFormationView);
    }
}

} // namespace yondel
