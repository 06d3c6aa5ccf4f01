/*
 * Drives the menu of a part or facility during an upgrade or a job. Both Set overloads store the
 * serial and code and go through Show, which starts the timer; OnUpdate advances it and deselects
 * the facility once the time is up. Work looks up the job by code and serial, and the click
 * handlers use it to choose which request to send. If no job is found, they treat the item as
 * being upgraded.
 */
#include "yondel/parts/ui_yondel_parts_reinforced_menu.h"

#include "characters/auto_training_model.h"
#include "items/anima_accessories/converter/anima_converter_model.h"
#include "items/icons/ui_item_data_icon.h"
#include "items/inventory/item_inventory_model.h"
#include "items/smithing/forge/equip_smithing_model.h"
#include "masterdata/helpers/yondel_table_helper.h"
#include "menus/options/ui_fast_forward_menu.h"
#include "protocol/items.h"
#include "social/feed/feed_model.h"
#include "social/feed/feed_timers.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"
#include "yondel/facilities/floor/facility_object_data.h"
#include "yondel/facilities/ui_yondel_facility_edit.h"
#include "yondel/parts/feed_timer_info.h"
#include "yondel/parts/windows/ui_yondel_parts_info.h"
#include "yondel/ui_yondel_alert_razuz.h"

namespace yondel {

namespace {

using Menu = UIYondelPartsReinforcedMenu;
using namespace enum_yondelfacility_effect_type;

// Clears the selection only if it is still this facility, so another one that the player has
// selected meanwhile stays. Does nothing without the editor window.
void DeselectFacility(std::uint32_t serial)
{
    auto* editor = WindowManager::GetWindow<UIYondelFacilityEdit>(WindowIndex::YondelFacilityEdit);
    const FacilityObjectData* selected = editor ? editor->SelectedFacilityObject() : nullptr;
    if (selected && selected->SerialCode == serial) editor->SetSelectedFacilityObject(nullptr);
}

} // namespace

Menu::UIYondelPartsReinforcedMenu() = default;

void Menu::Set(std::uint32_t serial, const YondelPartsData& part, bool isEquipped, std::uint64_t completeTime)
{
    Serial = serial;
    ItemCode = part.code;
    IsEquipped = isEquipped;
    Show(completeTime, part.evolutionTime, part.evolutionCode != 0);
}

void Menu::Set(std::uint32_t serial, const YondelFacilityData& facility, bool isEquipped, std::uint64_t completeTime)
{
    Serial = serial;
    ItemCode = facility.code;
    IsEquipped = isEquipped;
    Show(completeTime, facility.evolutionTime, facility.evolutionCode != 0);
}

std::optional<Menu::Effect> Menu::Work() const
{
    // A code without a facility row gets the effect of an empty row; the lookup by serial then
    // decides whether there is a job.
    const auto effect = Effect(OrEmpty(YondelFacilityTableHelper::GetItem(ItemCode)).effectType);
    return FacilityWork::At(effect, Serial) ? std::optional(effect) : std::nullopt;
}

void Menu::Show(std::uint64_t completeTime, std::uint64_t totalSeconds, bool canEvolve)
{
    UIUtility::SetActive(buildUpButton, canEvolve);
    if (stoneIcon) stoneIcon->Setup(ItemInventoryModel::GetStoneData());
    remainingTimeCtrl.Init([this](TimeSpan) { UpdateImmediatelyCompleteDisplay(); });
    remainingTimeCtrl.Set(completeTime, totalSeconds);
    // Called directly as well, so that the buttons and labels don't depend on when the timer first
    // calls back.
    UpdateImmediatelyCompleteDisplay();
}

void Menu::UpdateImmediatelyCompleteDisplay()
{
    const bool isRunning = !IsComplete();
    const auto work = Work();
    UIUtility::SetActive(completeButton, !isRunning);
    // Training and conversion can't be stopped, and conversion can't be shortened either. During
    // an upgrade `work` is empty and so differs from both effects, which leaves both buttons
    // visible.
    UIUtility::SetActive(stopButton, isRunning && work != auto_training && work != anima_converter);
    UIUtility::SetActive(immediatelyCompleteButton, isRunning && work != anima_converter);
    UIUtility::SetLabelText(stoneCountLabel,
        isRunning ? std::to_string(ItemInventoryModel::GetShorteningItemCount(remainingTimeCtrl)) : "");
    UIUtility::SetLabelText(
        timeLabel, FeedTimerInfo(0, remainingTimeCtrl.RecvTime.time, 0).CreateComplateTimeLabel(GameTime::Now().time));
}

void Menu::OnUpdate()
{
    remainingTimeCtrl.Update();
    // The menu of a completed facility closes, since the next tap on the facility collects the result.
    if (IsComplete()) DeselectFacility(Serial);
}

bool Menu::Open()
{
    if (!IsComplete()) return true;
    OnClickComplete();
    return false;
}

UIButton* Menu::GetImmediatelyCompleteButton() const { return immediatelyCompleteButton.Get(); }

void Menu::OnClickComplete()
{
    if (UIYondelAlertRazuz::AsksToWaitForBattle()) return;
    // Each kind of job is collected through its own model. The last branch serves upgrades, which
    // are identified by code and serial together.
    const auto work = Work();
    if (work == auto_training)
        AutoTrainingModel::SendRequestTakeTrainingFacility(Serial);
    else if (work == product_equipment)
        EquipSmithingModel::Get().SendRequestGetEquipmentProduct(true);
    else if (work == anima_converter)
        AnimaConverterModel::Get().OnSendAnimaConverterTake(Serial);
    else
        ItemInventoryModel::SendCheckEvolutionRequest(ItemCode, Serial);
}

void Menu::OnClickStop()
{
    // Code, serial and job are copied, because the menu may show another item, or be gone, by the
    // time the player answers.
    Ask("DIC_EVOLUTION_CANCEL_DIALOG", [menu = Ref<Menu>(this), work = Work(), code = ItemCode, serial = Serial] {
        // The timer says something about this request only while the menu still shows the same
        // serial. Otherwise the request is sent without this check.
        if (menu && menu->Serial == serial && menu->IsComplete()) return; // completed while the question was open
        if (work != product_equipment) return ItemInventoryModel::SendEvolutionCancelRequest(code, serial);
        EquipSmithingModel::SendEquipmentProductCancel();
        DeselectFacility(serial);
    });
}

void Menu::OnClickImmediatelyComplete()
{
    const auto work = Work();
    // The feed of the forge is matched by the job alone, training also by serial, and an upgrade
    // by serial and code. An upgrade with serial 7 but another code is therefore not taken for
    // this one.
    const auto isOfThis = [&](const FeedBaseInfo& feed) {
        if (dynamic_cast<const FeedTimeEquipmentProductInfo*>(&feed)) return work == product_equipment;
        if (dynamic_cast<const FeedTimeTrainingInfo*>(&feed)) return work == auto_training && feed.Serial == Serial;
        return dynamic_cast<const FeedTimeEvolutionInfo*>(&feed) && feed.Serial == Serial && feed.Code == ItemCode;
    };
    const auto feed = FeedModel::GetInstance().FindFeedInfo(isOfThis);
    // The cast gives null for a missing feed too, so nothing opens if no matching feed is found.
    if (const auto* timed = dynamic_cast<const FeedTimeFacilityBaseInfo*>(feed.get()))
        WindowManager::CreateAndOpen<&UIFastForwardMenu::Setup>(
            timed->FeedTimerInfo, ItemCode, Serial, timed->FeedType);
}

void Menu::OnClickInfo()
{
    WindowManager::CreateAndOpen<UIYondelPartsInfo>(
        [code = ItemCode, isEquipped = IsEquipped](UIYondelPartsInfo& window) { window.Set(code, isEquipped); });
}

} // namespace yondel
