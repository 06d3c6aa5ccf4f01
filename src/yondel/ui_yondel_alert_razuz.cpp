/*
 * Announces posts and quest characters in a balloon while menus or special scenes cover the field,
 * and holds back what the player runs into meanwhile. Touches enter through the static Stack
 * functions, which need the window to be open: with the field visible they go to the server at
 * once, otherwise they are stored and the player is stopped. OnUpdate then decides in each frame
 * whether to release what is held, finish a delayed close, look for characters nearby or count
 * down. The view type and the stored area events together determine whether something is being
 * held.
 */
#include "yondel/ui_yondel_alert_razuz.h"

#include "field/field_scene.h"
#include "field/map/navigation/auto_move_model.h"
#include "field/objects/data/npc_field_data.h"
#include "field/objects/data/self_player_field_data.h"
#include "field/objects/field_manager.h"
#include "field/objects/own_player.h"
#include "modes/dungeon_models.h"
#include "player/user_flag_keys.h"
#include "player/user_flag_model.h"
#include "protocol/field.h"
#include "ui/layout/icon.h"
#include "ui/widgets.h"
#include "ui/window/if_open.h"
#include "ui/window/window_manager.h"
#include "yondel/content_reminders.h"

namespace yondel {

namespace {

using Razuz = UIYondelAlertRazuz;

bool IsFieldHidden() { return WindowManager::IsActivedMenu() || FieldScene::IsPlayingSpecialScene(); }

void SendRectTouch(std::uint32_t objectId, std::uint32_t rectId)
{
    Sender().Send(C2A_block_recttouch{.objectid = objectId, .rectid = rectId});
}

/// Stops the player. A walk to a quest's goal goes on when the menus have closed.
void StopMove()
{
    AutoMoveModel& walk = AutoMoveModel::Get();
    // Set before Clear, which receives its negation. Release later calls
    // CallAutoMoveWhenCloseDrama to take up a quest walk again.
    walk.isEndDramaQuestAutoMove = walk.autoQuestId().has_value();
    walk.Clear(!walk.isEndDramaQuestAutoMove);
    const auto& field = FieldManager::GetInstance();
    if (!field || !field->Self) return;
    field->ClSelfMoveStop(true);
    field->SendObjectMoveStopRequest(*field->Self);
}

} // namespace

Razuz::UIYondelAlertRazuz() = default;

Razuz* Razuz::IfOpen() { return yondel::IfOpen<Razuz>(WindowIndex::YondelAlertRazuz); }

// A closed window counts as None, so the checks for held events are false without it.
Razuz::ViewType Razuz::GetViewType() { return IfOpen() ? IfOpen()->viewType : None; }

void Razuz::ShowWaitRazuz()
{
    if (Razuz* window = IfOpen()) SetTextKey(window->textLabel, "DIC_YONDEL_RAZUZ_MSG_WAIT");
}

bool Razuz::AsksToWaitWhile(bool isHeld)
{
    if (isHeld) ShowWaitRazuz();
    return isHeld;
}

void Razuz::SetUp(const IconData& icon)
{
    constexpr std::uint32_t idleOfOpenPost = 400;
    // A window that is still holding something keeps its notice and its touch when it is set up
    // again. Otherwise it starts empty.
    if (!IsOpen() || !IsHolding()) {
        touchObjectID.reset();
        Hide();
    }
    // Setting up again withdraws a close that was still waiting.
    isCloseWanted = hasPlayedContentReminder = false;
    Open();
    characterIcon->Set(icon);
    // The lists are filled only here, so a character that appears later is not announced until the
    // next SetUp.
    warpPoints.clear();
    questCharas.clear();
    if (!FieldManager::GetInstance()) return;
    for (const auto& [id, character] : FieldManager::GetInstance()->CharacterList) {
        const auto* npc = dynamic_cast<const NpcFieldData*>(character.Get());
        if (!npc) continue;
        if (npc->IsYondelPost && npc->IdleActionID != idleOfOpenPost) warpPoints.push_back(character);
        if (npc->HasDisplayQuest && npc->CurrentProgressInfo.QuestProgress == NpcFieldData::QuestProgressType::ACCEPT)
            questCharas.push_back(character);
    }
}

void Razuz::Close()
{
    // While something is held, the wish to close is just remembered, and OnUpdate closes the
    // window once the holding has ended.
    isCloseWanted = IsOpen() && IsHolding();
    if (!isCloseWanted) WindowBase::Close();
}

void Razuz::Show(Notice notice)
{
    // A routine left from Clear would otherwise hide the new notice within half a second.
    clearing.Stop();
    hasNotice = true;
    viewType = notice.viewType;
    animCloseTme = notice.closeTime;
    goTo = std::move(notice.goTo);
    SetTextKey(textLabel, notice.key);
    UIUtility::SetActive(uiOffRoot,
        UserFlagModel::GetCategory(UserFlagKey::CategorySnario).GetFlag(UserFlagKey::IndexFieldYondelStatus));
    // Post and Quest share the value 10, so the button appears for both.
    UIUtility::SetActive(objAutoBtn, viewType == Post);
    UIUtility::SetActive(timerLabel, viewType == Battle);
    UIUtility::SetActive(closeButton, animCloseTme > 0 && viewType != Battle);
    UIUtility::SetActive(goToBtn, bool(goTo));
}

void Razuz::Hide()
{
    // Stored area events survive this, so the window may still be holding after its balloon has
    // gone.
    hasNotice = false;
    viewType = None;
    animCloseTme = 0;
    UIUtility::SetActive(balloon, false);
}

void Razuz::StackMoveRazuz(std::uint32_t objectId, std::uint32_t rectId)
{
    if (Razuz* window = IfOpen()) window->StackRect("DIC_YONDEL_RAZUZ_MSG_MOVE", objectId, rectId);
}

void Razuz::StackEventRazuz(std::uint32_t objectId, std::uint32_t rectId)
{
    if (Razuz* window = IfOpen()) window->StackRect("DIC_YONDEL_RAZUZ_MSG_EVENT", objectId, rectId);
}

void Razuz::StackObjectTouchRazuz(FieldObjectData& object)
{
    if (Razuz* window = IfOpen()) window->StackTouch(object);
}

void Razuz::StackRect(std::string_view key, std::uint32_t objectId, std::uint32_t rectId)
{
    // An area event supersedes an object touch that was held before it.
    touchObjectID.reset();
    if (!IsFieldHidden()) return SendRectTouch(objectId, rectId);
    Show({key, Event});
    StopMove();
    stackEvents.emplace_back(objectId, rectId);
}

void Razuz::StackTouch(FieldObjectData& touched)
{
    // The first battle or event wins: further object touches are dropped while it is shown.
    if (viewType >= Battle) return;
    if (!IsFieldHidden()) return FieldManager::GetInstance()->SendBlockObjectTouchCore(touched);
    const InstanceDungeonModel& dungeon = InstanceDungeonModel::Get();
    if (!touched.IsEnemy()) {
        Show({"DIC_YONDEL_RAZUZ_MSG_NPC", Event});
    } else if (const bool isInDungeon = dungeon.IsNowInstanceDungeon(); !isInDungeon || !dungeon.IsSpectateMode()) {
        Show({isInDungeon ? "DIC_YONDEL_RAZUZ_MSG_BATTLE_DUNGEON" : "DIC_YONDEL_RAZUZ_MSG_BATTLE", Battle,
            battleCloseTime});
        WindowManager::Close({WindowIndex::LotteryWindow, WindowIndex::RealTimeTalkBalloon});
    }
    StopMove();
    // Only the id is kept, since the object may be gone by the time the touch is sent.
    touchObjectID = touched.ObjectID;
}

bool Razuz::SendHeldTouch()
{
    // Taken out before the checks, so a touch is tried once and is dropped if its object has gone
    // or the tutorial is active.
    const auto held = std::exchange(touchObjectID, {});
    const auto& field = FieldManager::GetInstance();
    FieldObjectData* touched = held && field ? field->GetFieldData(*held) : nullptr;
    if (!touched || WindowManager::IsActiveWindow(WindowIndex::TutorialControl)) return false;
    field->SendBlockObjectTouchCore(*touched);
    return true;
}

void Razuz::Clear()
{
    animCloseTme = 0;
    if (!SendHeldTouch()) return Hide();
    // Other events stay held back until the server has had time to react to the touch.
    clearing = StartRoutine([](Razuz& window) -> Routine {
        // The window is a parameter and not a capture because the coroutine keeps its parameters,
        // while captures would die with the temporary lambda.
        co_await Seconds(0.5f);
        window.Hide();
    }(*this));
}

void Razuz::Release()
{
    for (const auto& [objectId, rectId] : std::exchange(stackEvents, {})) SendRectTouch(objectId, rectId);
    AutoMoveModel::Get().CallAutoMoveWhenCloseDrama();
    SendHeldTouch();
    // Must come before Close, which would only be postponed while the view type still counts as
    // holding.
    Hide();
    Close();
}

void Razuz::OnUpdate()
{
    const bool isNeeded = IsFieldHidden();
    // Checked first, so that held events go out before a delayed close can end the window.
    if (!isNeeded && IsHolding()) return Release();
    if (isCloseWanted && !IsHolding()) return Close();
    if (isNeeded && !hasNotice && AutoMoveModel::Get().IsAutoMoving()) AnnounceRoad();
    CountDown();
    UIUtility::SetActive(balloon, isNeeded && hasNotice);
}

void Razuz::AnnounceRoad()
{
    auto* self = OwnPlayer();
    if (!self) return;
    const auto takeNear = [&](std::vector<Ref<FieldObjectData>>& waiting) {
        const auto near = std::ranges::find_if(waiting, [&](const Ref<FieldObjectData>& one) {
            const Vec3 way = one ? one->Position() - self->Position() : Vec3(0);
            // Compares squares: the default of 500 means a distance of about 22.4.
            return one && glm::dot(way, way) < serchRange;
        });
        if (near == waiting.end()) return false;
        // Removed so that a character is announced once per SetUp.
        waiting.erase(near);
        return true;
    };
    // One notice at a time, with posts first. A quest character nearby stays in its list for a
    // later frame.
    if (takeNear(warpPoints))
        Show({"DIC_YONDEL_RAZUZ_MSG_POST", Post, autoCloseTime});
    else if (takeNear(questCharas))
        Show({"DIC_YONDEL_RAZUZ_MSG_QUEST", Quest, autoCloseTime});
}

void Razuz::CountDown()
{
    if (animCloseTme <= 0) return;
    animCloseTme -= object.GetScene().time.delta;
    if (animCloseTme <= 0) Clear();
    // Adding 0.8 before cutting off the fraction shows 3 from 3.0 down to 2.2 seconds, and 0 below
    // 0.2.
    UIUtility::SetLabelText(timerLabel, std::to_string(static_cast<int>(animCloseTme + 0.8f)));
}

void Razuz::OnClickStopMove()
{
    FieldManager::ForceSelfMoveStop(true);
    Clear();
}

void Razuz::OnClickGoTo()
{
    // The action runs after Clear, so a notice that it opens is not hidden again. Taking it out
    // first makes a second click do nothing.
    const auto action = std::exchange(goTo, nullptr);
    Clear();
    SafeInvoke(action);
}

void Razuz::RemindWeeklyContent()
{
    // A call while the window is closed does not use up the single run.
    if (!IsOpen() || std::exchange(hasPlayedContentReminder, true)) return;
    ContentReminders::Start(*this, std::bind_front(&This::Remind, this));
}

void Razuz::Remind(const ContentReminder& reminder)
{
    // Show would set the view type to None and so could end the holding of a battle or event.
    if (!IsHolding()) Show({reminder.textKey, None, autoCloseTime, reminder.goTo});
}

} // namespace yondel
