/*
 * Plans training at a facility, sends it and shows what it brought. `TrainingPlanWindow` holds the
 * facility, the trainee and the hours; the selection and continuation windows both feed it through
 * `SetFacility` and then `Plan`, in that order, because the limit on the hours depends on the
 * facility. Both end in `SendTraining`. The result dialog works out the state before the training
 * from the experience gained, and can open the continuation window for another round at the same
 * facility.
 */
#include "characters/growth/training_windows.h"

#include "characters/auto_training_model.h"
#include "characters/cells/character_cells.h"
#include "characters/character_display.h"
#include "characters/growth/stat_changes.h"
#include "characters/pickers/character_lists.h"
#include "characters/pickers/character_sort_filter_window.h"
#include "field/effects/effect_controller.h"
#include "field/effects/effect_id.h"
#include "field/effects/effect_root_controller.h"
#include "items/filters/sort_buttons.h"
#include "items/inventory/item_inventory_model.h"
#include "masterdata/helpers/character_table_helper.h"
#include "masterdata/helpers/yondel_table_helper.h"
#include "menus/level_up/experience.h"
#include "social/friends/helpers.h"
#include "social/talk/real_time_talk_manager.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

namespace yondel {
namespace {

using Exp = CharacterExpTableHelper;
using UIUtility::SetLabelText;

std::uint32_t ExpCodeOf(const CharacterInventoryInfo& character) { return OrEmpty(character.Data()).expCode; }

/// The share of this level's experience that `exp` has reached.
float ShareOf(const CharacterExpData& level, std::int64_t exp)
{
    return GaugeFraction(exp, level.totalExp, level.requiredExp);
}

// Checked when a character is selected and again when the player confirms, because team, level or
// training state may change in between.
bool CanTrain(const CharacterInventoryInfo& character)
{
    return character.Level < character.MaxLevel() && !IsTeamAffiliation(character.Serial) &&
           !AutoTrainingModel::Get().IsCharacterInTrainingProgress(character.Serial);
}

} // namespace

// `data` may be null: the title then falls back to a general text, and the plan is held at one
// hour.
void TrainingPlanWindow::SetFacility(std::uint32_t serial, Row<YondelFacilityData> data)
{
    facilitySerial = serial;
    facilityData = data;
    SetLabelText(titleLabel,
        data ? TextOf("DIC_CMN_NAME_LV_FORMAT", data->name, data->level) : TextOf("DIC_YONDEL_FACILITY_SORT_MENU_20"));
}

std::uint32_t TrainingPlanWindow::MaxHour() const
{
    // Whole division, raised to at least one hour: a limit of 8 with a time of 1 gives 8, and a
    // limit smaller than the time gives 1 instead of 0. The check for 0 prevents a division by
    // zero.
    return facilityData && facilityData->effectTime != 0
               ? std::max(facilityData->effectStackLimit / facilityData->effectTime, 1u)
               : 1;
}

std::uint32_t TrainingPlanWindow::MinTimeToReachMaxLevel() const
{
    if (!facilityData || !character) return 1;
    const std::uint32_t goal =
        OrEmpty(Exp::GetCharacterLevelParamByLevel(ExpCodeOf(*character), character->MaxLevel())).totalExp;
    // The experience is capped at the goal because these are unsigned numbers: a surplus would
    // otherwise wrap round to a huge remainder.
    const std::uint32_t missing = goal - std::min(goal, character->Expericence);
    // Rounds up so that the last hour reaches the goal: 200 missing at 60 an hour is 3.33, so 4
    // hours. Nothing missing still gives 1, and more than the facility can stack is cut to
    // `MaxHour`.
    return std::clamp(
        TruncateTo<std::uint32_t>(std::ceil(float(missing) / float(facilityData->effectValue))), 1u, MaxHour());
}

void TrainingPlanWindow::Plan(const Character& trainee)
{
    // Must come before the hours are set, since the limit is computed from the new trainee.
    character = trainee;
    SetTrainingHour(MinTimeToReachMaxLevel());
}

void TrainingPlanWindow::SetTrainingHour(std::uint32_t hours)
{
    // A request for more hours than the maximum level needs is quietly lowered, so no training is
    // wasted. The limit is at least 1, which keeps the range valid even without a trainee.
    trainingHour = std::clamp(hours, 1u, MinTimeToReachMaxLevel());
    SetLabelText(trainingHourLabel, std::to_string(trainingHour));
    // Without a trainee the labels and the bar are emptied; the lines below rely on one.
    if (!character) {
        for (const Ref<UILabel>& label : {beforeLevelLabel, afterLevelLabel, beforeMaxLevelLabel, afterMaxLevelLabel})
            SetLabelText(label, "");
        return UIUtility::SetProgressBarValue(expProgressBar, 0);
    }
    // Calculated as double, which holds every 32-bit experience value exactly and can't wrap as an
    // unsigned product could.
    const auto exp =
        TruncateTo<std::uint32_t>(character->Expericence + double(trainingHour) * OrEmpty(facilityData).effectValue);
    // Without a facility nothing is looked up: the level after training then equals the present
    // one, and the bar stays empty.
    const auto reached = facilityData ? Exp::GetCharacterLevelParamByNowTotalExp(ExpCodeOf(*character), exp) : nullptr;
    SetLabelText(beforeLevelLabel, std::to_string(character->Level));
    // The experience table may go beyond what this character can reach, so the level is capped at
    // the character's own maximum.
    SetLabelText(
        afterLevelLabel, std::to_string(reached ? std::min(reached->level, character->MaxLevel()) : character->Level));
    SetTextKey(beforeMaxLevelLabel, "DIC_CMN_MAX_FORMAT", character->MaxLevel());
    SetTextKey(afterMaxLevelLabel, "DIC_CMN_MAX_FORMAT", character->MaxLevel());
    UIUtility::SetProgressBarValue(expProgressBar, !reached                                  ? 0
                                                   : reached->level >= character->MaxLevel() ? 1
                                                                                             : ShareOf(*reached, exp));
}

void TrainingPlanWindow::SendTraining()
{
    constexpr std::uint32_t talkKind = 1018;
    // Needs a trainee, which the callers check. The hours are sent as seconds: 3 hours become
    // 10,800. If the request can't be sent, the window just closes.
    if (!AutoTrainingModel::SendRequestUseTrainingFacility(facilitySerial, character->Serial, trainingHour * 3600))
        return Close();
    RealTimeTalkManager::Request(character->Series(), talkKind);
    // With helpers the window stays open until the player has answered the notice; otherwise it
    // closes at once.
    if (!HasHelpers()) return Close();
    Tell("DIC_SUPPORT_TRAINING_SEND", {.then = WhileAlive(WhileOpen(), [this] { Close(); })}, character->Name);
}

void UITrainingSelectCharacterWindow::OnCreate()
{
    if (!sortButton) return;
    sortButton->SetHideSortKeys({InventorySortKey::InTeamDeck});
    // Subscribed here and not in `SetUp`, which may run several times and would add the handler
    // again each time.
    sortButton->OnChange.Add<&UITrainingSelectCharacterWindow::ResetTable>(*this);
}

void UITrainingSelectCharacterWindow::OnAppear()
{
    BlurWhileOpen();
    HideWhileOpen({WindowIndex::FieldMenu, WindowIndex::GameMenu, WindowIndex::CharacterWindow});
}

void UITrainingSelectCharacterWindow::SetUp(std::uint32_t serial, Row<YondelFacilityData> data)
{
    // The table comes last: filling it reads the sort key and plans for the first candidate, which
    // needs the facility.
    if (sortButton) sortButton->Initialize();
    SetFacility(serial, data);
    ResetTable();
}

void UITrainingSelectCharacterWindow::ResetTable()
{
    const CharacterInfos characters = InventoryToCurrentStyleCharacterList(FilteredCharacters(
        sortButton ? sortButton->SortKey() : InventorySortKey::Default, CharacterSorting::InventorySortType::Training));
    SetTextKey(inventoryCountLabel, "DIC_CMN_FRACTION_FORMAT4", characters.size());
    if (filterButton) filterButton->UpdateButtonView(CharacterFilter().IsFiltering());
    // Preselects the first character that is neither in a team nor locked. It may still be fully
    // grown, and then the confirm button stays disabled.
    const auto first = std::ranges::find_if(
        characters, [](const Character& listed) { return !IsTeamAffiliation(listed->Serial) && !listed->IsLocked(); });
    // Selects before filling, because each cell compares its character with the selected one. A
    // new sort order, filter or style therefore also resets the player's choice.
    Select(first == characters.end() ? nullptr : *first);
    cells.Fill(
        tableView, cellBase, characters, std::bind_front(&UITrainingSelectCharacterWindow::RefreshTableCell, this));
}

void UITrainingSelectCharacterWindow::RefreshTableCell(UICharacterCellLarge& cell, const Character& listed)
{
    // Both cases mask the cell; if both apply, the label names the team and not the level.
    const bool inParty = IsTeamAffiliation(listed->Serial), isGrown = listed->Level >= listed->MaxLevel();
    cell.Setup(listed, {.teamIcon = inParty,
                           .selected = listed == character,
                           .toggleGroup = 3,
                           .onTap = [this, listed](UICharacterCellBase&) { Select(listed); }});
    cell.SetupDisabledMask(inParty || isGrown);
    cell.SetupFrontLabel(inParty || isGrown, TextOf(inParty ? "DIC_CMN_USE" : "DIC_CMN_MAX_LEVEL"));
    cell.ShowStyleChange(listed == character);
    cell.OnChangeStyle = [this](const Character&) { ResetTable(); };
    cell.UpdateIconShowStatus(CharacterFilter().IconDisp);
}

// Accepts null for an empty list, which clears the plan and disables the button.
void UITrainingSelectCharacterWindow::Select(const Character& trainee)
{
    Plan(trainee);
    UIUtility::EnableButton(trainingConfirmButton, trainee && CanTrain(*trainee));
    cells.ForEachCell([&](UICharacterCellLarge& cell) { cell.ShowStyleChange(cell.CharacterInfo() == trainee); });
}

void UITrainingSelectCharacterWindow::OnClickConfirm()
{
    if (!character) return;
    Ask("DIC_TRAINING_CONFIRM",
        WhileAlive(WhileOpen(),
            [this, asked = character] {
                // The answer comes later, so the trainee must still be the one the question named
                // and must still be able to train; otherwise nothing is sent.
                if (asked == character && CanTrain(*character)) SendTraining();
            }),
        character->Name);
}

void UITrainingSelectCharacterWindow::OnClickOpenFilterWindow()
{
    CharacterSortFilterWindow::Open(CharacterFilter(), {}, WhileAlive(WhileOpen(), [this] {
        // Reads and clears the flag in one step, so one change rebuilds the table once. Without a
        // change the selection is kept.
        if (std::exchange(CharacterFilter().IsChange, false)) ResetTable();
    }));
}

void UITrainingContinueWindow::Setup(std::uint32_t serial, const Character& trainee)
{
    // Looks the facility up by serial in the present inventory. If it is gone, the window still
    // opens but its button is disabled.
    const auto facility = ItemInventoryModel::Get().OtherItemInventoryInfoDic().Find(serial);
    const auto data = facility ? YondelFacilityTableHelper::GetItem(facility->ItemCode) : nullptr;
    SetFacility(serial, data);
    Plan(trainee);
    UIUtility::EnableButton(trainingButton, bool(data));
}

void UITrainingContinueWindow::OnClickContinue()
{
    if (!character) return;
    SendTraining();
    // The callback is taken out before it runs, so it can't run twice. It doesn't wait for the
    // notice about helpers.
    SafeInvoke(std::exchange(OnClickContinueEnded, nullptr));
}

void UITrainingResultDialog::SetUp(
    const Shared<CharacterInventoryInfo>& trainee, std::uint32_t gainedExp, std::uint32_t newFacilitySerial)
{
    character = trainee;
    facilitySerial = newFacilitySerial;
    const CharacterParameterInfo& after = character->ParameterInfo();
    // Goes back to the experience before the training. The gain is capped at what the character
    // has: 250 owned and 999 gained give 0, not a wrapped number.
    const auto began = Exp::GetCharacterLevelParamByNowTotalExp(
        ExpCodeOf(*character), character->Expericence - std::min(gainedExp, character->Expericence));
    // If that level has no stats, the present ones stand in; the dialog then shows no rise and
    // plays no effect.
    const auto before =
        CharacterParameterInfo::GetCharacterParameterInfo(*character, OrEmpty(began).level).value_or(after);
    characterCell->Setup(character, false);
    characterCell->SetButtonActive(false);
    characterCell->ShowStamina(false);
    characterCell->ShowNameLabel(false);
    SetLabelText(nameLabel, character->Name);
    SetLabelText(beforeLevelLabel, std::to_string(before.Level));
    SetLabelText(afterLevelLabel, std::to_string(character->Level));
    SetTextKey(beforeMaxLevelLabel, "DIC_CMN_MAX_FORMAT", character->MaxLevel());
    SetTextKey(afterMaxLevelLabel, "DIC_CMN_MAX_FORMAT", character->MaxLevel());
    UIUtility::SetProgressBarValue(expBar, ShareOf(OrEmpty(after.ExpData()), character->Expericence));
    if (statChanges) statChanges->SetUp(*character, before, after);
    if (before.Level != after.Level) PlayLevelUpEffect();
    UIUtility::EnableButton(continueButton, character->Level < character->MaxLevel());
}

void UITrainingResultDialog::PlayLevelUpEffect()
{
    const int id =
        character->Level == character->MaxLevel() ? EffectID::LevelMaxIconEffect : EffectID::LevelUpIconEffect;
    // The effect is placed over the character's cell in the callback, once it has been made.
    EffectRootController::CreateOneShotUIEffect({.id = id}, effect.Expect([this](EffectController& made) {
        EffectRootController::PlaceInInterface(made, &characterCell->transform);
    }));
}

void UITrainingResultDialog::OnClickContinue()
{
    WindowManager::CreateAndOpen<UITrainingContinueWindow>(WhileAlive(*this, [this](UITrainingContinueWindow& window) {
        // This dialog closes only when the continuation window reports that the player went on.
        // The serial is passed rather than the facility's data, so the other window looks it up
        // afresh.
        window.OnClickContinueEnded = WhileAlive(*this, [this] { Close(); });
        window.Setup(facilitySerial, character);
    }));
}

} // namespace yondel
