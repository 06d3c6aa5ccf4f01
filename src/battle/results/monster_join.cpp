/*
 * Puts the question whether a beaten monster joins the player, and carries the reply to the
 * server. The join window is a small state machine: Enter sets the phase, which decides the box on
 * show and whether an answer is still accepted. With a full inventory, the select window picks a
 * monster to give up and the swap window confirms it. The chosen serial then travels back through
 * callbacks to Accept. A separate popup in the field reports a full monster inventory.
 */
#include "battle/results/monster_join.h"

#include "battle/battle_manager.h"
#include "battle/formations/battle_formation_model.h"
#include "characters/auto_training_model.h"
#include "characters/panels/character_stats.h"
#include "core/settings/game_config.h"
#include "core/text/ya_json.h"
#include "core/ui_utility.h"
#include "field/objects/field_manager.h"
#include "input_sound/sound/sound_ids.h"
#include "input_sound/sound/sound_manager.h"
#include "items/icons/ui_item_data_icon.h"
#include "items/inventory/item_inventory_model.h"
#include "masterdata/lookup.h"
#include "menus/field_menu/ui_field_menu.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

#include "engine/ui/touch.h"

namespace yondel {

namespace {

// A monster that could otherwise be discarded must still stay while it is in auto training. The
// cell mask and the swap button both rely on this check.
bool MayGo(const CharacterInventoryInfo& monster)
{
    return monster.CanDiscarded() && !AutoTrainingModel::Get().IsCharacterInTrainingProgress(monster.Serial);
}

} // namespace

void UIBattleResultMonsterJoinWindow::SetUp(const characterinformation_struct& monster)
{
    // The monster must be stored before the texts are set, because MonsterName reads it.
    newMonster = Shared<CharacterInventoryInfo>::Make(monster);
    object.SetActive(true);
    Enter(Phase::Appear);
    TouchInput::Get().ForgetLastTap(&object); // the message only announces the question, and may be tapped away at once
    SetTextKey(messageLabel, "DIC_BATTLE_MONSTER_JOIN_MESSAGE1_FORMAT1", MonsterName());
    skipToggle->SetValue(Config::GetGameConfig().MonsterJoinSkipButton, false);
}
std::string UIBattleResultMonsterJoinWindow::MonsterName() const
{
    return std::string(OrEmpty(newMonster->Data()).name);
}
// The phase alone decides which box is visible. Joined and MonsterSelect match none of the three
// conditions below, so they hide all the boxes.
void UIBattleResultMonsterJoinWindow::Enter(Phase phase)
{
    nowPhase = phase;
    // These two phases put up buttons, so a quick tap still meant for the previous box must not
    // count as an answer.
    if (phase == Phase::Confirm || phase == Phase::InventoryFull) TouchInput::Get().IgnoreQuickTaps(object);
    if (phase != Phase::Appear && phase != Phase::Joined) SoundManager::OneShotSE(Sound::SEID::WindowOpen);
    UIUtility::SetActive(messageObject, phase == Phase::Appear || phase == Phase::Leave);
    UIUtility::SetActive(confirmObject, phase == Phase::Confirm);
    UIUtility::SetActive(inventoryFullObject, phase == Phase::InventoryFull);
}

void UIBattleResultMonsterJoinWindow::ShowConfirm()
{
    // Only the first message leads to the question. In any later phase the call does nothing, so
    // an answered question can't be opened again.
    if (nowPhase != Phase::Appear) return;
    SetTextKey(confirmLabel, "DIC_BATTLE_MONSTER_JOIN_MESSAGE4_FORMAT1", MonsterName());
    Enter(Phase::Confirm);
    if (const auto data = newMonster->Data()) monsterIcon->Setup(data);
}
// The message box serves two phases. In Leave the answer has been given, so a tap hides the whole
// window and ShowConfirm returns at once. In Appear the tap moves on to the question.
void UIBattleResultMonsterJoinWindow::OnClickMessage()
{
    if (!IsMove()) object.SetActive(false);
    ShowConfirm();
}

void UIBattleResultMonsterJoinWindow::AnswerAfter(float seconds, bool accepts)
{
    // ShowConfirm has to come first, since no answer is scheduled outside the Confirm phase.
    if (nowPhase == Phase::Confirm) autoAnswer = StartRoutine(EmulateClick(seconds, accepts));
}
Routine UIBattleResultMonsterJoinWindow::EmulateClick(float seconds, bool accepts)
{
    co_await Seconds(seconds);
    for (const auto state : {UIButton::State::Hover, UIButton::State::Pressed}) {
        // The player may have answered during the wait, so the phase is checked again after each
        // one.
        if (nowPhase != Phase::Confirm) co_return;
        if (accepts) confirmButton->SetState(state);
        co_await Seconds(0.15f);
    }
    if (nowPhase != Phase::Confirm) co_return;
    if (accepts)
        OnJoin();
    else
        OnJoinCancel();
}

void UIBattleResultMonsterJoinWindow::OnJoin()
{
    if (!IsMove()) return;
    // InventoryFull still counts as unanswered, so the player can go on to pick a monster or
    // refuse.
    if (ItemInventoryModel::Get().IsMonsterInventoryFull()) return Enter(Phase::InventoryFull);
    Accept({});
}
// Gets an empty list if there was room, or the one serial chosen in the select window. The first
// argument of SendInviteMonster is 1 for joining and 0 for refusing.
void UIBattleResultMonsterJoinWindow::Accept(std::vector<std::uint32_t> discharge)
{
    BattleManager::SendInviteMonster(1, std::move(discharge));
    Enter(Phase::Joined);
}
void UIBattleResultMonsterJoinWindow::OnJoinCancel()
{
    // The back key leads here too, so this check keeps a second answer from being sent after
    // Joined or Leave.
    if (!IsMove()) return;
    SetTextKey(messageLabel, "DIC_BATTLE_MONSTER_JOIN_MESSAGE3_FORMAT1", MonsterName());
    Enter(Phase::Leave);
    BattleManager::SendInviteMonster(0, {});
}
void UIBattleResultMonsterJoinWindow::OnSelectMonster()
{
    WindowManager::CreateAndOpen<UIBattleResultMonsterSelectWindow>(
        WhileAlive(*this, [this](UIBattleResultMonsterSelectWindow& window) {
            if (!IsMove()) return window.Close(); // the question was answered while the window was loading
            Enter(Phase::MonsterSelect);
            window.SetUp(newMonster, WhileAlive(*this, [this](std::optional<std::uint32_t> serial) {
                // No serial means that the player backed out. The box about the full inventory
                // returns and the question stays open.
                if (serial)
                    Accept({*serial});
                else
                    Enter(Phase::InventoryFull);
            }));
        }));
}
void UIBattleResultMonsterJoinWindow::OnClickCheckbox()
{
    Config::GetGameConfig().MonsterJoinSkipButton = skipToggle->Value();
}

UIBattleResultMonsterSelectWindow::UIBattleResultMonsterSelectWindow() = default;

void UIBattleResultMonsterSelectWindow::OnAppear() { Hear<&Self::SetupCells>(sortButton->OnChange); }
// The outcome is reported here and not in the button handlers, so that closing, the back key and a
// confirmed swap all end in the same place. Emptying whenClosed first keeps the callback from
// running twice.
void UIBattleResultMonsterSelectWindow::OnDisappear()
{
    cells.Clear();
    SafeInvoke(std::exchange(whenClosed, {}), swapedMonsterSerialId);
}
void UIBattleResultMonsterSelectWindow::SetUp(
    const Monster& monster, std::function<void(std::optional<std::uint32_t>)> onClosed)
{
    newMonster = monster;
    whenClosed = std::move(onClosed);
    // Without a selection, SetupCells picks one itself, so the old one has to go before the list
    // is filled.
    selected = nullptr;
    swapedMonsterSerialId.reset();
    sortButton->Initialize();
    newMonsterCell->Setup(monster, {.onTap = [this](auto&) { Select(newMonster); }});
    const auto& inventory = ItemInventoryModel::Get();
    inventoryCountLabel->SetText(Format("{0}/{1}", inventory.GetMonsters().size(), inventory.MonsterLimit()));
    SetupCells();
}
void UIBattleResultMonsterSelectWindow::SetupCells()
{
    // A change of the sort order also leads here, and there is nothing to compare with until SetUp
    // has supplied the new monster.
    if (!newMonster) return;
    std::vector<Monster> monsters;
    for (const auto& [serial, character] :
        ItemInventoryModel::Get().SortedCharacterInventoryInfoDic(sortButton->SortKey(), false))
        if (character->IsMonster()) monsters.push_back(character);
    cells.Fill(tableView, largeCharacterCellBase, monsters,
        [this](auto& cell, const Monster& monster) { RefreshTableCell(cell, monster); });
    // Sorting again keeps the player's choice. Otherwise the first monster of the list is taken,
    // or the new one if the list is empty, which leaves the swap button disabled.
    if (!selected) Select(monsters.empty() ? newMonster : monsters.front());
}
void UIBattleResultMonsterSelectWindow::RefreshTableCell(UICharacterCellLarge& cell, const Monster& monster)
{
    const bool isInParty = BattleFormationModel::Get().BattleFormationInfo().IsCharacterInParty(monster->Serial);
    cell.Setup(monster,
        {.teamIcon = isInParty, .selected = monster == selected, .onTap = [this, monster](auto&) { Select(monster); }});
    cell.SetupDisabledMask(!MayGo(*monster));
}
void UIBattleResultMonsterSelectWindow::Select(const Monster& monster)
{
    using enum CharacterStats::AbilityCharacterType;
    // The exchange stores the new selection and compares the old one with it. This must happen
    // before the cells are updated, as they compare themselves with selected.
    const bool isNew = monster == newMonster, changes = std::exchange(selected, monster) != monster;
    newMonsterCell->SetSelected(isNew);
    cells.ForEachCell([this](UICharacterCellLarge& cell) { cell.SetSelected(cell.CharacterInfo() == selected); });
    UIUtility::EnableButton(swapButton, !isNew && MayGo(*monster));
    if (changes) monsterAbilityView->SetUp(*monster, isNew ? NewCharacter : PartyCharacter, false);
}
void UIBattleResultMonsterSelectWindow::OnClickSwapButton()
{
    if (!selected || selected == newMonster) return;
    // A discharge value of 0 in the master data rules out the release, even if MayGo has enabled
    // the button.
    if (OrEmpty(selected->Data()).discharge == 0) return Tell("DIC_NOT_DISCHARGE");
    WindowManager::CreateAndOpen<&UIMonsterSwapConfirmWindow::SetUp>(
        selected, newMonster, WhileAlive(WhileOpen(), [this, serial = selected->Serial] {
            // The serial has to be set before Close, because OnDisappear hands it on. It was
            // captured when the dialog was requested, so it belongs to the monster shown there.
            swapedMonsterSerialId = serial;
            Close();
        }));
}

void UIMonsterSwapConfirmWindow::SetUp(const Monster& from, const Monster& to, std::function<void()> onConfirm)
{
    const auto show = [](UIItemDataIcon& icon, UILabel& label, const CharacterInventoryInfo& monster) {
        if (const auto data = monster.Data()) icon.Setup(data);
        label.SetText(Format("{0}\nLv{1}", OrEmpty(monster.Data()).name, monster.Level));
    };
    show(*fromIcon, *fromLabel, *from);
    show(*toIcon, *toLabel, *to);
    whenConfirmed = std::move(onConfirm);
}
void UIMonsterSwapConfirmWindow::OnConfirm()
{
    // This window closes before the callback runs, since the callback closes the select window
    // that opened it.
    Close();
    SafeInvoke(std::exchange(whenConfirmed, {}));
}

void UIMonsterInventoryFullWindow::Close()
{
    // Closing clears the request for this popup, whether or not the player opened the menu from
    // it.
    Config::GetGameConfig().NeedDisplayMonsterInventoryFullPopup = false;
    FieldWindow::Close();
}
void UIMonsterInventoryFullWindow::OnClickOpenFacility()
{
    // The menu is only opened if the field menu is there and open and HasYondel holds. The popup
    // closes in either case.
    if (UIFieldMenu* menu = UIFieldMenu::Current(); menu && menu->IsOpen() && FieldManager::HasYondel())
        menu->OnClickGameMenu();
    Close();
}

} // namespace yondel
