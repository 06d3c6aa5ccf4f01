/*
 * Plays the notices that appear over the field and detects when the player enters a material area.
 * The library, material and new material notices take turns: Reserve queues them in
 * UINotificationManager, which hands each a Finish callback to call when it is done. The item
 * request notice keeps its own queue and doesn't use the manager. It and the library notice go
 * through their entries in a routine that waits while windows cover the field and fades each entry
 * in and out.
 */
#include "items/notices/field_notices.h"

#include "boot/yondel_scene_manager.h"
#include "core/names.h"
#include "core/ui_utility.h"
#include "field/field_scene.h"
#include "field/objects/data/self_player_field_data.h"
#include "field/objects/field_manager.h"
#include "input_sound/sound/sound_ids.h"
#include "input_sound/sound/sound_manager.h"
#include "items/libraries/characters/ui_character_library_detail_window.h"
#include "items/libraries/ui_equipment_library_detail_window.h"
#include "items/libraries/ui_material_library_detail_window.h"
#include "masterdata/helpers/item_table_helper.h"
#include "masterdata/helpers/string_table_helper.h"
#include "net/game_date_time_manager.h"
#include "ui/widget/label_text.h"
#include "ui/window/window_manager.h"

#include "engine/physics/physics.h"
#include "engine/text.h"

namespace yondel {
namespace {

using Finish = UINotificationManager::Finish;
using NotificationType = UINotificationManager::NotificationType;

/// Queues the notice. If it has been destroyed when its turn comes, the queue goes on to the next one.
template <class T>
void Reserve(T& notice, NotificationType type, std::function<void(T&, Finish)> play, void (T::*stop)())
{
    const auto& manager = UINotificationManager::GetInstance();
    // Without a manager the notice is dropped.
    if (!manager) return;
    const Ref<T> self = &notice;
    manager->Add(
        type,
        [self, play = std::move(play)](Finish finish) {
            if (self)
                play(*self, std::move(finish));
            else
                SafeInvoke(finish);
        },
        [self, stop] {
            if (self) (self.Get()->*stop)();
        });
}

} // namespace

// Returns the first active window on the front GUI layer that isn't itself a notification, or null
// if nothing covers the notices. The two windows that can be ignored are recognised by their
// object names, so renaming those objects would make them block.
WindowBase* FieldTicker::GetWindowNotificationBlocking(bool ignoresMenuAndGuide)
{
    const auto& manager = WindowManager::GetInstance();
    if (!manager) return nullptr;
    const auto isIgnored = [&](const std::string& name) {
        return ignoresMenuAndGuide && (name == "YondelAlertRazuz" || name == "FieldMenu");
    };
    for (const Ref<WindowBase>& window : manager->WindowList()) {
        if (window && window->object.Active() && window->object.layer == LayerUtility::GuiFront.Layer &&
            !window->IsTagged(WindowTag::Notification) && !isIgnored(window->object.name))
            return window.Get();
    }
    return nullptr;
}

// Checks again every retryInterval seconds. If nothing is in the way it returns without waiting.
Routine FieldTicker::WaitWhileCovered(bool ignoresMenuAndGuide)
{
    using Menu = FieldMenuTemporarilyHideInfo;
    // Windows hide the field menu, or parts of it, while they are open.
    const auto isMenuAway = [] {
        // One hidden part of the menu is enough to hold the notices back.
        return std::ranges::any_of(std::array{0, Menu::ForceCloseFieldMenuBar, Menu::HideFieldUIElements},
            [](int part) { return WindowManager::IsTemporarilyHidden(WindowIndex::FieldMenu, part); });
    };
    while (isMenuAway() || GetWindowNotificationBlocking(ignoresMenuAndGuide)) co_await Seconds(retryInterval);
}

// The fade out is part of the duration: with a duration of 3 and a fade of 0.5 seconds it starts
// at 2.5 and ends at 3. If the duration is shorter than the fade, it starts at once and still runs
// in full.
Routine FieldTicker::ShowOnce()
{
    const float fadeTime = tweenAlpha->duration;
    tweenAlpha->PlayReverse();
    co_await Seconds(std::max(0.0f, duration - fadeTime));
    tweenAlpha->PlayForward();
    co_await Seconds(fadeTime);
    co_await NextFrame();
}

void UIFieldItemRequestNotification::Enqueue(const std::vector<std::string>& data)
{
    if (data.empty()) return;
    notificationQueue.insert(notificationQueue.end(), data.begin(), data.end());
    // A running routine picks up the new texts in its loop. Otherwise activating the object leads
    // to OnEnable, which starts one.
    if (!notificationRoutine.Done()) return;
    transform.SetLocalScale(Vec3(0)); // the notice is invisible until it is shown
    object.SetActive(true);
}

void UIFieldItemRequestNotification::OnEnable()
{
    // Enabled with nothing to show, the object hides itself again.
    if (notificationQueue.empty()) return object.SetActive(false);
    notificationRoutine = StartRoutine(PushQueuedNotification());
}

Routine UIFieldItemRequestNotification::PushQueuedNotification()
{
    co_await Seconds(openingDelay);
    // Waiting before the sound makes it coincide with the first text; it plays once for the whole
    // batch.
    co_await WaitWhileCovered(true);
    SoundManager::OneShotSE(Sound::SEID::LibraryUpdate);
    transform.SetLocalScale(Vec3(1));
    while (!notificationQueue.empty()) {
        // A window may have opened during the previous text, so this is checked before each one.
        co_await WaitWhileCovered(true);
        notificationLabel->SetText(notificationQueue.front());
        notificationQueue.pop_front();
        co_await ShowOnce();
    }
    Stop();
}

void UIFieldItemRequestNotification::Stop()
{
    tweenAlpha->ResetToBeginning();
    object.SetActive(false);
}

void UIFieldLibraryNotification::Enqueue(const std::vector<CharacterLibraryData>& data)
{
    if (data.empty()) return;
    notificationQueue.insert(notificationQueue.end(), data.begin(), data.end());
    // Activation leads through OnEnable to Activate. A running routine needs none of this, because
    // its loop also takes the new entries.
    if (notificationRoutine.Done()) object.SetActive(true);
}

void UIFieldLibraryNotification::OnEnable()
{
    if (notificationQueue.empty()) return object.SetActive(false);
    transform.SetLocalScale(Vec3(0)); // the notice is invisible until it is shown
    // delayOfTurn is set only if Play found the object hidden when its turn came. That turn is
    // already granted, so the routine starts directly; in other cases Activate must reserve one
    // first. The exchange clears the value, so that the next activation reserves again.
    if (const auto delay = std::exchange(delayOfTurn, std::nullopt))
        notificationRoutine = StartRoutine(PushQueuedNotification(*delay));
    else
        Activate();
}

// Picks the moment to reserve a turn. While an area loads or the block changes, this waits for the
// end of the fade; in a running area it happens at once, with a delay of 0.5 seconds.
void UIFieldLibraryNotification::Activate()
{
    using State = FieldScene::InternalStateType;
    const auto& field = FieldScene::GetInstance();
    // Without a field the state counts as SceneInitializing, which leads to the last branch.
    const State state = field ? field->InternalState() : State::SceneInitializing;
    const auto& scenes = YondelSceneManager::GetInstance();
    if ((state == State::AreaInitalize || state == State::AreaBlockMove) && scenes)
        scenes->OnFinishFadeAndStopLoading.Add<&UIFieldLibraryNotification::LateActivate>(*this);
    else if (state == State::AreaScene)
        StartNotificationRoutine(0.5f);
    else
        object.SetActive(false); // the notice stays in the queue for later
}

void UIFieldLibraryNotification::LateActivate()
{
    // Removed first, so that one activation reserves only one turn and later fades don't call this
    // again.
    if (const auto& scenes = YondelSceneManager::GetInstance())
        scenes->OnFinishFadeAndStopLoading.Remove<&UIFieldLibraryNotification::LateActivate>(*this);
    StartNotificationRoutine(openingDelay);
}

void UIFieldLibraryNotification::StartNotificationRoutine(float delay)
{
    Reserve<UIFieldLibraryNotification>(
        *this, NotificationType::Library,
        [delay](UIFieldLibraryNotification& notice, Finish finish) { notice.Play(delay, std::move(finish)); },
        &UIFieldLibraryNotification::Stop);
}

void UIFieldLibraryNotification::Play(float delay, Finish finish)
{
    // An earlier turn may have shown these entries already, since its loop also takes entries
    // added while it runs. The turn is then given back at once.
    if (notificationQueue.empty()) return SafeInvoke(finish);
    finishNotice = std::move(finish);
    // The routine needs an active object. If it is hidden, the delay is stored first, because
    // SetActive runs OnEnable, which reads it.
    if (ActiveAndEnabled()) {
        notificationRoutine = StartRoutine(PushQueuedNotification(delay));
    } else {
        delayOfTurn = delay;
        object.SetActive(true); // the notice was hidden by a more important one, or together with the field menu
    }
}

Routine UIFieldLibraryNotification::PushQueuedNotification(float delay)
{
    co_await Seconds(delay);
    co_await WaitWhileCovered(false);
    transform.SetLocalScale(Vec3(1));
    const auto& scenes = YondelSceneManager::GetInstance();
    if (!scenes || !scenes->IsLoading()) SoundManager::OneShotSE(Sound::SEID::LibraryUpdate);
    while (!notificationQueue.empty()) {
        // Kept in a member so that OnTapIcon knows which entry is on screen.
        currentLibraryData = notificationQueue.front();
        icon->Set(currentLibraryData->Data.Icon);
        if (icon->IsLoading()) co_await NextFrame();
        if (UIIconSettings* settings = icon->IconSettings()) {
            const LibraryDataStatus status = currentLibraryData->Status;
            // Any status other than Open and Close makes the icon fully transparent.
            settings->SetColor(status == LibraryDataStatus::Open    ? Color(openColor)
                               : status == LibraryDataStatus::Close ? Color(closeColor)
                                                                    : Color{0, 0, 0, 0});
        }
        co_await ShowOnce();
        notificationQueue.pop_front(); // only now, so that an interrupted entry is shown again
    }
    // Hiding the object runs OnDisable, which calls Finish; without it the manager would not move
    // on.
    object.SetActive(false);
}

// Entries not yet shown in full stay in the queue, and OnDisable gives the turn back.
void UIFieldLibraryNotification::Stop()
{
    tweenAlpha->ResetToBeginning();
    object.SetActive(false);
}

// Every end of a turn passes through here, whether the entries ran out, Stop was called or
// something else hid the object. The exchange empties finishNotice before the call, so Finish
// can't run twice for one turn.
void UIFieldLibraryNotification::OnDisable()
{
    if (const auto& scenes = YondelSceneManager::GetInstance())
        scenes->OnFinishFadeAndStopLoading.Remove<&UIFieldLibraryNotification::LateActivate>(*this);
    currentLibraryData.reset();
    SafeInvoke(std::exchange(finishNotice, {}));
}

void UIFieldLibraryNotification::OnTapIcon()
{
    // Between turns there is no current entry, and a tap does nothing.
    if (!currentLibraryData || !currentLibraryData->LibraryData) return;
    using Category = CharacterLibraryModel::LibraryCategory;
    const LibraryData& row = *currentLibraryData->LibraryData;
    switch (static_cast<Category>(row.category)) {
    case Category::Hero:
    case Category::Beast:
    case Category::Npc:
        UICharacterLibraryDetailWindow::Show(*currentLibraryData);
        break;
    case Category::Equipment:
        // An item code that isn't in the table opens nothing.
        if (const auto item = ItemTableHelper::GetItem(row.code)) UIEquipmentLibraryDetailWindow::Open(*item);
        break;
    case Category::Material:
        UIMaterialLibraryDetailWindow::OpenByStackItemId(row.code);
        break;
    default:
        break;
    }
}

void UIFieldMaterialNotification::OnCreate()
{
    // Play may be what activates the object for the first time. It sets finishNotice before that,
    // so a notice whose turn has come isn't hidden again here.
    if (!finishNotice) object.SetActive(false);
}

void UIFieldMaterialNotification::SetMaterialLabel(const std::string& materialName, std::uint32_t count,
    const IYondelItemData& materialItemData, const std::optional<std::string>& boostName)
{
    Reserve<UIFieldMaterialNotification>(
        *this, NotificationType::Material,
        [material = Material{materialName, count, materialItemData.Icon, boostName}](
            UIFieldMaterialNotification& notice, Finish finish) { notice.Play(material, std::move(finish)); },
        &UIFieldMaterialNotification::Stop);
}

void UIFieldMaterialNotification::Play(const Material& material, Finish finish)
{
    finishNotice = std::move(finish);
    object.SetActive(true);
    uiIcon->Set(material.icon);
    SetTextKey(materialNotificationLabel, "DIC_MENU_NOTIFICATION_MATERIAL_GET", material.name, material.count);
    UIUtility::SetActive(boostItemIcon, material.boostName.has_value());
    if (material.boostName) boostItemLabel->SetText(*material.boostName);
    // The tweens stand at their end after an earlier notice, and PlayForward would then have
    // nothing left to play.
    Rewind();
    tween->PlayForward();
    alpha->PlayForward();
}

void UIFieldMaterialNotification::Rewind()
{
    tween->Rewind();
    alpha->Rewind();
}

void UIFieldMaterialNotification::OnTweenFinished()
{
    object.SetActive(false);
    // Called last, with finishNotice already emptied: the manager may start the next notice from
    // within this call, and if that is this one again, Play must find it finished.
    SafeInvoke(std::exchange(finishNotice, {}));
}

void UIFieldMaterialNotification::Stop()
{
    // The stop comes from the manager, so the callback is dropped and not called.
    finishNotice = {};
    Rewind();
    object.SetActive(false);
}

void UIFieldMaterialNewPopNotification::OnUpdate()
{
    const auto& calendar = GameDateTimeManager::GetInstance();
    // Without a calendar the hour stays the same, so no new day is seen.
    const int hour = calendar ? calendar->NowHour() : lastHour;
    if (isAnim) {
        if (!anim->Playing()) {
            SafeInvoke(std::exchange(finishNotice, {}));
            Stop();
        }
    } else if (hour < lastHour) {
        // The hour goes down only when a new day begins: 23 to 0 reserves the notice, 5 to 6
        // doesn't.
        Reserve<UIFieldMaterialNewPopNotification>(*this, NotificationType::NewMaterial,
            &UIFieldMaterialNewPopNotification::Play, &UIFieldMaterialNewPopNotification::Stop);
    }
    lastHour = hour;
}

void UIFieldMaterialNewPopNotification::Play(Finish finish)
{
    finishNotice = std::move(finish);
    renderRootObj->SetActive(true);
    // From now on OnUpdate watches the animation and ends the turn when it stops playing.
    isAnim = true;
    anim->Play(anim->first);
}

void UIFieldMaterialNewPopNotification::Stop()
{
    isAnim = false;
    // Only renderRootObj is hidden. The object itself must stay active, or OnUpdate would no
    // longer watch the hour.
    renderRootObj->SetActive(false);
    finishNotice = {};
}

void UIFieldMaterialInfo::SetRectInfo(const std::optional<BlockManager::RectInfo>& info)
{
    rectInfo = info;
    // With no area, or an inactive one, the object is switched off and OnUpdate rests with it.
    object.SetActive(info && info->isActive);
}

void UIFieldMaterialInfo::OnCreate()
{
    if (const auto& field = FieldManager::GetInstance()) {
        field->NotifyFieldUIEvent.Add(*this, [this](std::string_view event, const std::any&) {
            // When the field reports a deletion the area is forgotten; other events are ignored.
            if (event == EventActionName::Delete) SetRectInfo({});
        });
    }
}

void UIFieldMaterialInfo::OnUpdate()
{
    const auto& field = FieldManager::GetInstance();
    if (!field || !field->Self) return;
    // The area's object can disappear while the info is still held, so this is checked before its
    // collider is used.
    if (!rectInfo || !rectInfo->gameObj) return object.SetActive(false);
    if (!field->Self->IsEnable) return;
    auto [lowest, highest] = rectInfo->collider->Bounds();
    const auto skill = field->ActiveLeaderSkill();
    if (skill && LeaderSkillType::Picking == static_cast<LeaderSkillType>(skill->effectType) &&
        field->CanUseLeaderSkill()) {
        // A usable picking skill widens the area on both sides of each axis: 10 to 14 with an
        // effect value of 2 becomes 8 to 16.
        lowest -= skill->effectValue;
        highest += skill->effectValue;
    }
    const Vec3 place = field->Self->Position();
    // A position exactly on the border counts as inside.
    const bool isInside = glm::all(glm::lessThanEqual(lowest, place)) && glm::all(glm::lessThanEqual(place, highest));
    // Sent only on the step from outside to inside, not on each frame within. Leaving clears
    // isTouching, so coming back sends it again.
    if (isInside && !isTouching) field->SendBlockRectTouch(*rectInfo);
    isTouching = isInside;
}

} // namespace yondel
