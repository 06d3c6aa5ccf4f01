/*
 * Keeps the state of one automatic walk and leads it from request to arrival. Request finds a
 * route over the way points, and SendRouteRequest sends it off, stores it through Set and draws
 * its line. A walk counts as running while TargetPoint is set. Attainment and Clear first empty
 * the route in EndWalk and then report the stop through Suspend. The quest id is kept apart from
 * the route, so it can outlast a single walk.
 */
#include "field/map/navigation/auto_move_model.h"

#include "core/settings/game_settings_helper.h"
#include "field/effects/attached/move_line_effect_controller.h"
#include "field/map/block_manager.h"
#include "field/objects/data/self_player_field_data.h"
#include "field/objects/field_manager.h"
#include "field/objects/manager/field_notice.h"
#include "menus/field_menu/ui_field_menu.h"
#include "story/quests/quest_model.h"

namespace yondel {

namespace {

/// The player's character; null if there is none, or no map to walk on.
SelfPlayerFieldData* Walker()
{
    // Because BlockManager is checked here as well, callers may use its instance without a test of
    // their own once Walker() has returned a character.
    const auto& field = FieldManager::GetInstance();
    return field && BlockManager::GetInstance() ? field->Self.Get() : nullptr;
}

} // namespace

AutoMoveModel::AutoMoveModel()
    : WaitSecondInStopOver(GameSettingsHelper::Read_Num<float>("AUTO_MOVE_STOP_OVER_VALUE", 0, "0"))
{
}

FieldObjectData* AutoMoveModel::TargetObject() const { return targetObject.Get(); }

void AutoMoveModel::SetTargetObject(FieldObjectData* target)
{
    targetObject = target;
    TargetObjectSpecified = target != nullptr;
}

bool AutoMoveModel::IsTarget(const FieldObjectData& objectData) const
{
    // A code of 0 means that no NPC is sought. Without the first test, each object whose own code
    // is 0 would match.
    return targetObject == &objectData || (TargetNpcCode != 0 && TargetNpcCode == objectData.NpcCode());
}

void AutoMoveModel::RequestAutoMove(FieldObjectData& target, bool notify)
{
    // The target changes only inside the callback, so a failed search leaves the previous walk's
    // target in place.
    Request(target.transform.Position(), notify, [&] {
        SetTargetObject(&target);
        TargetNpcCode = target.NpcCode();
    });
}

void AutoMoveModel::RequestAutoMove(
    Vec3 targetPoint, bool notify, std::uint64_t targetNpcCode, const std::function<void()>& OnFoundReachableArea)
{
    const bool isFound = Request(targetPoint, notify, [&] {
        // A walk to a point has no object, so IsTarget then relies on the NPC code alone.
        SetTargetObject(nullptr);
        TargetNpcCode = targetNpcCode;
    });
    if (isFound) SafeInvoke(OnFoundReachableArea);
}

bool AutoMoveModel::Request(Vec3 targetPoint, bool notify, const std::function<void()>& onFound)
{
    // Without a character the request fails silently; the notice below is only for a missing
    // route.
    if (!Walker()) return false;
    std::vector<Vec3> route = BlockManager::GetInstance()->WayPoint.FindRoute(targetPoint, *Walker());
    if (route.empty()) {
        RenewFieldNotice("DIC_MENU_NOTIFICATION_AUTOMOVE_ROUTE_NOT_FOUND");
        return false;
    }
    // RequestAgain passes no callback, which preserves the stop-over while the same walk is
    // searched anew.
    if (onFound) StopOverPoint.reset(); // the stop-over belonged to the previous target
    // Must come before SendRouteRequest, whose Refresh lets listeners read the new target.
    SafeInvoke(onFound);
    SendRouteRequest(std::move(route), notify);
    OnAutoMoveStart(*this);
    return true;
}

void AutoMoveModel::RequestAgain()
{
    ++ResearchedCount;
    // The object may have moved since the last search, so its present position takes precedence
    // over the stored end point.
    if (targetObject)
        Request(targetObject->transform.Position(), NotifyOnStartEnd);
    else if (TargetPoint)
        Request(*TargetPoint, NotifyOnStartEnd);
}

bool AutoMoveModel::RequestRouteChange(Vec3 position)
{
    if (!Walker() || !TargetPoint) return false;
    // The search starts at the stop-over, not at the character. If it returns A, B, the character
    // is sent along position, A, B.
    std::vector<Vec3> route = BlockManager::GetInstance()->WayPoint.FindRoute(position, *TargetPoint);
    if (route.empty()) return false;
    route.insert(route.begin(), position);
    StopOverPoint = position;
    SendRouteRequest(std::move(route), false);
    return true;
}

void AutoMoveModel::SendRouteRequest(std::vector<Vec3> route, bool notify)
{
    constexpr float speed = 1.25f;
    SelfPlayerFieldData* self = Walker();
    if (route.empty() || !self) return;
    FieldManager::GetInstance()->SendObjectMoveRequest(*self, route, speed);
    // The last point of the route becomes TargetPoint, which from here on marks the walk as
    // running.
    Set(BlockManager::GetInstance()->NowBlockMapID, route.back(), route, notify);
    if (self->MoveLineEffectCtrl)
        self->MoveLineEffectCtrl->Set(MoveLineEffectController::UseType::AutoMove, route, true);
}

void AutoMoveModel::Set(std::uint32_t mapCode, Vec3 point, std::vector<Vec3> list, bool notify)
{
    PointList = std::move(list);
    AreaMapCode = mapCode;
    TargetPoint = point;
    NotifyOnStartEnd = notify;
    // Listeners receive the whole model, so the route, map and target must all be stored before
    // this call.
    Refresh();
    if (NotifyOnStartEnd) AddFieldNotice("DIC_MENU_NOTIFICATION_AUTOMOVE_SET");
    if (std::exchange(NotifyOnce, false)) AddFieldNotice("DIC_MAP_MOVE_TOWARD_TARGET");
}

// The order matters. The notice and the habitat check read values that CancelHabitatAutoMove and
// EndWalk then reset. Suspend comes last, so that listeners of OnAutoMoveStop find no walk running
// and can start the next one, as AutopilotComponent does.
void AutoMoveModel::Attainment()
{
    if (NotifyOnStartEnd) RenewFieldNotice("DIC_MENU_NOTIFICATION_AUTOMOVE_ATTAINMENT");
    if (const auto quest = autoQuestId()) QuestModel::Get().SetQuestArrivalMessage(*quest);
    if (moveTargetInformation && moveTargetInformation->personCode != 0) LookForHabitatMonster();
    CancelHabitatAutoMove();
    EndWalk();
    Suspend(true);
}

// Requires moveTargetInformation to be set, which Attainment checks. The first enemy with the
// wanted personCode within range ends the search, so the notice appears only if the whole list has
// none.
void AutoMoveModel::LookForHabitatMonster() const
{
    if (!Walker()) return;
    const auto range = GameSettingsHelper::Read_Num<float>("HABITAT_BEAST_SEARCH_LENGTH", 0, "0");
    for (const auto& [id, other] : FieldManager::GetInstance()->CharacterList) {
        if (other && other->IsEnemy() && OrEmpty(other->npcData).personCode == moveTargetInformation->personCode &&
            glm::distance(other->transform.Position(), Walker()->transform.Position()) <= range)
            return;
    }
    AddFieldNotice("DIC_MAP_AUTO_TARGET_NOT_FOUND");
}

void AutoMoveModel::EndWalk()
{
    TargetPoint = StopOverPoint = std::nullopt;
    PointList.clear();
    ResearchedCount = 0;
    NotifyOnce = NotifyOnStartEnd = false;
}

void AutoMoveModel::Clear(bool isUseOnAutoMoveStop)
{
    EndWalk();
    SetTargetObject(nullptr);
    TargetNpcCode = 0;
    Suspend(isUseOnAutoMoveStop);
}

void AutoMoveModel::Suspend(bool isUseOnAutoMoveStop)
{
    ClearLineEffect();
    Refresh();
    if (isUseOnAutoMoveStop) OnAutoMoveStop(*this);
}

void AutoMoveModel::OnInitializeAreaImmediatelyFollowing(bool isAreaChange)
{
    // Within the same area only the object is dropped. The walk keeps its TargetPoint, which
    // RequestAgain then uses.
    if (isAreaChange) Clear(true);
    SetTargetObject(nullptr);
}

void AutoMoveModel::ClearLineEffect()
{
    if (const auto* self = Walker(); self && self->MoveLineEffectCtrl)
        self->MoveLineEffectCtrl->Clear(MoveLineEffectController::UseType::AutoMove);
}

std::optional<std::uint32_t> AutoMoveModel::autoQuestId()
{
    // A cleared quest is forgotten when the id is next asked for, so code that needs the id should
    // call this and not read questId.
    if (questId && QuestModel::Get().IsClearedQuest(*questId)) questId.reset();
    return questId;
}

void AutoMoveModel::CallAutoMoveWhenCloseDrama()
{
    // The flag is reset before the call, so closing another drama doesn't start the walk again.
    if (std::exchange(isEndDramaQuestAutoMove, false)) CallAutoMoveAtQuest(true);
}

void AutoMoveModel::CallAutoMoveAtQuest(bool requestWarpWindowOpen)
{
    // Quest 0 counts as none, just as in SetAutoQuestId.
    const std::uint32_t quest = autoQuestId().value_or(0);
    if (quest == 0) return;
    QuestModel::Get().SendStartAutoQuestTargetMoveRequest(quest);
    if (requestWarpWindowOpen) QuestModel::Get().OpenWarpWindowFromQuestAutoStart(quest);
}

void AutoMoveModel::DoAutoMoveByQuestInfo(std::uint32_t questCode, bool isAutoMove)
{
    if (!isAutoMove) return;
    // Stored first, so that Attainment can name the quest when the walk ends.
    questId = questCode;
    QuestModel::Get().SendStartAutoQuestTargetMoveRequest(questCode);
    QuestModel::Get().OpenWarpWindowFromQuestAutoStart(questCode);
    UIFieldMenu::OpenClosedMenuBar();
}

} // namespace yondel
