/*
 * Decides whether the balloon above a facility is visible, which mark it carries and what a tap on
 * it does. Set stores the data, hides the balloon and passes on to the part for the effect type,
 * which picks one mark and ties the visibility of root to a countdown or to the state of a model.
 * A tap opens a window for music and the bookshelf, and sends a request to the server for the
 * rest. The amount collected appears when Set is called again with the data from before.
 */
#include "yondel/facilities/floor/ui_yondel_facility_event_balloon.h"

#include "characters/auto_training_model.h"
#include "characters/character_inventory_info.h"
#include "core/settings/game_settings_helper.h"
#include "engine/numbers.h"
#include "items/icons/ui_item_data_icon.h"
#include "items/inventory/item_inventory_model.h"
#include "menus/sound/sound_player_model.h"
#include "menus/sound/sound_player_window.h"
#include "modes/buffs/daily_buff_model.h"
#include "story/bookshelf/bookshelf_model.h"
#include "story/bookshelf/ui_book_shelf_main_window.h"
#include "story/bookshelf/ui_brackenward_model.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"
#include "yondel/facilities/yondel_facility_install_model.h"

namespace yondel {

using Balloon = UIYondelFacilityEventBalloon;

Balloon::UIYondelFacilityEventBalloon() = default;

FacilityEffect Balloon::EffectType() const { return static_cast<FacilityEffect>(OrEmpty(MasterData).effectType); }

bool Balloon::IsDigging() const
{
    return EffectType() == FacilityEffect::gold_digging_expansion ||
           EffectType() == FacilityEffect::crystal_digging_expansion;
}

// Hiding root and removing the old countdown action come first, because the effect may differ from
// that of the last call. An effect without a branch below leaves the balloon hidden.
void Balloon::Set(const yondel_facility_struct& facilityData, Row<YondelFacilityData> masterData,
    const std::optional<yondel_facility_struct>& oldFacilityData)
{
    FacilityData = facilityData;
    MasterData = masterData;
    UIUtility::SetActive(root, false);
    remainingTimeCtrl.DeleteUpdateAction();
    if (IsDigging()) SetDigging(oldFacilityData);
    if (EffectType() == FacilityEffect::auto_training) SetTraining();
    if (EffectType() == FacilityEffect::bookshelf) SetBookshelf();
    if (EffectType() == FacilityEffect::sound_player) {
        ShowOnly(soundPlayerSprite);
        UIUtility::SetActive(root, SoundPlayerModel::IsPlayingSoundTrack());
    }
}

// Passing null switches all marks off, as happens for a bookshelf without news. The visibility of
// root is separate and is left to the caller.
void Balloon::ShowOnly(const Ref<SceneObject>& mark)
{
    const Ref<SceneObject> marks[] = {icon ? &icon->object : nullptr, goldSprite, crystalSprite, soundPlayerSprite,
        anniversarySprite, zodoHistorySprite, brackenwardSprite};
    for (const auto& one : marks) UIUtility::SetActive(one, one == mark);
}

void Balloon::SetDigging(const std::optional<yondel_facility_struct>& oldFacilityData)
{
    ShowOnly(EffectType() == FacilityEffect::gold_digging_expansion ? goldSprite : crystalSprite);
    // A facility with an effect value of 0 yields nothing, so it gets no countdown and its balloon
    // stays hidden.
    if (MasterData->effectValue != 0) {
        remainingTimeCtrl.Init([this](TimeSpan remaining) { UIUtility::SetActive(root, remaining <= TimeSpan{}); });
        remainingTimeCtrl.Set(YondelFacilityInstallModel::CollectableAt(FacilityData), 0);
    }
    const std::uint64_t collected = oldFacilityData ? CollectedAmount(*oldFacilityData, FacilityData, *MasterData) : 0;
    if (collected == 0) return; // the answer to a second tap must not hide the amount of the first
    UIUtility::SetLabelText(incomeNumberLabel, std::to_string(collected));
    if (incomeNumberTween) {
        incomeNumberTween->object.SetActive(true);
        // Without the rewind, a second collection would go on from where the last fade stood.
        incomeNumberTween->Rewind();
        incomeNumberTween->PlayForward();
    }
    OnCollect();
}

void Balloon::OnDisable()
{
    if (incomeNumberTween) incomeNumberTween->object.SetActive(false);
}

// What was held before, plus what was produced since, up to the limit, minus what is left. Times
// are in milliseconds and effectTime is in seconds. For example, 50 held, 600000 ms at 5 per 60 s
// gives 50 more; a limit of 80 cuts the 100 to 80, and with 10 left the result is 70.
std::uint64_t Balloon::CollectedAmount(
    const yondel_facility_struct& before, const yondel_facility_struct& after, const YondelFacilityData& data)
{
    // Keeps out a division by zero and a time span that runs backwards.
    const bool produces = data.effectTime != 0 && after.time > before.time;
    const std::uint64_t produced =
        produces ? (after.time - before.time) * data.effectValue / (std::uint64_t{data.effectTime} * 1000) : 0;
    const std::uint64_t held = std::min<std::uint64_t>(before.basevalue + produced, data.effectStackLimit);
    // The inner minimum stops the unsigned subtraction from wrapping: 20 held and 30 left gives 0.
    return held - std::min<std::uint64_t>(held, after.basevalue);
}

bool Balloon::IsEffectLimit() const
{
    if (!IsDigging() || !remainingTimeCtrl.IsComplete() || MasterData->effectTime == 0) return false;
    // The time since the countdown ended is added to the collection interval to get the whole
    // production time. With an interval of 600 s and 3000 s over, 5 per 60 s makes 300, which is
    // full at a limit of 300.
    const double seconds = static_cast<double>(remainingTimeCtrl.GetOverTime().milliseconds) / 1000 +
                           GameSettingsHelper::YondelFacilityCollectionInterval.Value();
    return seconds / MasterData->effectTime * MasterData->effectValue >= MasterData->effectStackLimit;
}

void Balloon::SetTraining()
{
    const auto training = AutoTrainingModel::Get().TrainingInProgressInfo(Serial());
    if (!training || !icon) return;
    // The callback ignores the remaining time and asks the model, so the balloon follows the state
    // of the training and not just the clock.
    remainingTimeCtrl.Init(
        [this](TimeSpan) { UIUtility::SetActive(root, AutoTrainingModel::Get().HasTrainingCharacter(Serial())); });
    remainingTimeCtrl.Set(training->ExpiredAt, 0);
    ShowOnly(&icon->object);
    if (const auto trainee = ItemInventoryModel::Get().GetCharacterFromSerial(training->CharacterSerial))
        icon->Show(trainee->Data());
    else
        icon->Clear();
}

// Set can run many times for one balloon, so the earlier handlers are replaced or removed before
// adding. Otherwise one change would call ShowBookshelfSprite several times.
void Balloon::SetBookshelf()
{
    DailyBuffModel::Get().OnChangeShowState.SetOnly(*this, [this](bool) { ShowBookshelfSprite(); });
    BookshelfModel::Get().onUpdateHistoryRewardList.RemoveAll(*this);
    BookshelfModel::Get().onUpdateHistoryRewardList.Add<&Balloon::ShowBookshelfSprite>(*this);
    ShowBookshelfSprite();
}

// The order is a priority, and ExecuteBookshelfEvent tests the same conditions in the same order.
// Change both together, or a tap opens something other than what the mark announces.
Ref<SceneObject> Balloon::GetCurrentBookshelfIcon() const
{
    if (DailyBuffModel::Get().IsShow()) return anniversarySprite;
    if (BookshelfModel::Get().ExistNewHistory()) return zodoHistorySprite;
    if (UIBrackenwardModel::Get().ExistNewDairy()) return brackenwardSprite;
    return nullptr;
}

void Balloon::ShowBookshelfSprite()
{
    const Ref<SceneObject> news = GetCurrentBookshelfIcon();
    ShowOnly(news);
    UIUtility::SetActive(root, bool(news));
}

void Balloon::ExecuteBookshelfEvent()
{
    if (DailyBuffModel::Get().IsShow()) {
        WindowManager::CreateAndOpen(WindowIndex::AnniversaryInfoWindow, {}, [](WindowBase& anniversary) {
            anniversary.SetWayBack([] { WindowManager::CreateAndOpen(WindowIndex::BookShelfMainWindow); });
        });
        UIUtility::SetActive(root, false);
    } else if (BookshelfModel::Get().ExistNewHistory()) {
        WindowManager::CreateAndOpen<&UIBookShelfMainWindow::OnClickHistory>();
    } else if (UIBrackenwardModel::Get().ExistNewDairy()) {
        WindowManager::CreateAndOpen<&UIBookShelfMainWindow::OnClickBrackenward>();
    }
}

void Balloon::OnClickEvent()
{
    if (EffectType() == FacilityEffect::sound_player)
        return UISoundPlayerWindow::OpenSoundPlayerWindow(UISoundPlayerWindow::OPEN_VIEW_MODE::TRACK);
    if (EffectType() == FacilityEffect::bookshelf) return ExecuteBookshelfEvent();
    EventExecution();
}

void Balloon::EventExecution()
{
    // Sending the request changes nothing in the balloon itself.
    if (!YondelFacilityInstallModel::IsFull(EffectType()))
        return YondelFacilityInstallModel::RequestReceiveEvent({Serial()});
    const bool isGold = EffectType() == FacilityEffect::gold_digging_expansion;
    YondelFacilityInstallModel::WarnOfFull(isGold, !isGold);
}

} // namespace yondel
