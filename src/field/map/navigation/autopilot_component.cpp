/*
 * Chooses the autopilot's next goal and starts the walk there through AutoMoveModel. The end of a
 * walk fires OnAutoMoveStop, which calls FindTarget again; if a search leads to no walk, a timer
 * repeats it. FindTargetObject compares the nearest monster with the nearest gathering point, and
 * WalkTo requests the route. Unreachable monsters are remembered in AutopilotManager's list,
 * chosen gathering points in foundLocations.
 */
#include "field/map/navigation/autopilot_component.h"

#include "core/settings/game_config.h"
#include "core/settings/game_settings_helper.h"
#include "core/ui_utility.h"
#include "field/map/block_manager.h"
#include "field/map/navigation/auto_move_model.h"
#include "field/map/navigation/autopilot_manager.h"
#include "field/objects/field_manager.h"
#include "field/objects/field_object_data.h"
#include "social/talk/real_time_talk_manager.h"

namespace yondel {

namespace {

bool IsExcluded(std::uint32_t objectId)
{
    const auto& autopilot = AutopilotManager::GetInstance();
    return autopilot && std::ranges::count(autopilot->SearchExclusionMobList, objectId) > 0;
}

bool IsPrey(const FieldObjectData& data)
{
    const FieldNpcData& npc = OrEmpty(data.npcData);
    const bool isBattleFull = data.RemainingBattleCount == 0;
    return data.IsEnemy() && data.IsMob() && !data.IsDead() && !isBattleFull && npc.partsIndex == 0 &&
           npc.partsGroup == 0;
}

/// The character announces what they are going to do.
void Announce(SceneObject& self)
{
    constexpr std::uint32_t ofBattle = 1003, ofMaterial = 1004;
    const int wanted = Config::GetGameConfig().AutopilotTarget;
    // A stored Battle or Material decides directly; any other value leaves the choice to chance.
    const bool isBattle = wanted == AutopilotComponent::Battle ||
                          (wanted != AutopilotComponent::Material && UIUtility::Random(0, 1) == 0);
    if (auto* speaker = self.Get<YondelObjectData>())
        RealTimeTalkManager::Request(isBattle ? ofBattle : ofMaterial, *speaker, false);
}

} // namespace

void AutopilotComponent::OnEnable()
{
    AutoMoveModel::Get().OnAutoMoveStop.Add<&AutopilotComponent::FindTarget>(*this);
    FindTarget(); // a cutscene may have stopped the timer for the next search
}

// Ends the subscription made in OnEnable, so that a disabled component no longer reacts to walks
// that stop.
void AutopilotComponent::OnDisable() { AutoMoveModel::Get().OnAutoMoveStop.RemoveAll(*this); }

void AutopilotComponent::Activate(AutopilotMode newMode, std::optional<Vec3> pin)
{
    SetEnabled(true);
    pinPoint = pin;
    mode = newMode;
    // Without gathering, the chosen points are forgotten, so a later mode with gathering can
    // choose them again.
    if (!HasMode(Material)) ResetFinders();
    FindTarget();
}

void AutopilotComponent::Deactivate()
{
    SetEnabled(false);
    timeoutRoutine.Stop();
    ResetFinders();
    // With None, FindTarget returns at once, whoever calls it.
    mode = None;
}

void AutopilotComponent::FindTarget()
{
    AutoMoveModel& walk = AutoMoveModel::Get();
    // isFirstFind is false until a search has passed the test below, so only the first search may
    // replace a walk in progress, and only in the new mode.
    const bool mayInterrupt = !isFirstFind && Config::GetGameConfig().IsAutopilotNewMode;
    if (mode == None || (walk.IsAutoMoving() && !mayInterrupt)) return;
    // Otherwise a search started by the end of a walk would leave the old timer running beside a
    // new one.
    timeoutRoutine.Stop();
    isFirstFind = true;

    if (SceneObject* target = FindTargetObject()) WalkTo(*target);
    // Testing the walk and not the target covers both cases: nothing was found, or no route leads
    // there. A walk that did start brings the next search itself when it stops.
    if (!walk.IsAutoMoving()) timeoutRoutine = StartRoutine(TimeoutRoutine());
}

void AutopilotComponent::WalkTo(SceneObject& target)
{
    const auto& manager = AutopilotManager::GetInstance();
    // The flag is used up here, so the character speaks once per change of mode and not for each
    // target.
    if (manager && std::exchange(manager->AutoPilotPlayVoice, false)) Announce(object);
    AutoMoveModel& walk = AutoMoveModel::Get();
    auto* monster = target.Get<FieldObjectData>();
    // Without field object data the target is a gathering point, and its position is all that is
    // needed.
    if (!monster) return walk.RequestAutoMove(target.transform.Position(), false);
    walk.RequestAutoMove(*monster, false);
    if (manager && !walk.IsAutoMoving()) manager->ExcludeMob(monster->ObjectID); // no route leads to the monster
}

Routine AutopilotComponent::TimeoutRoutine()
{
    co_await Seconds(TargetSearchInterval);
    FindTarget();
}

SceneObject* AutopilotComponent::FindTargetObject()
{
    // An AutopilotRange of 2, for example, reads AUTOPILOT_TARGET_SEARCH_RANGE_2.
    const std::string key = Format("AUTOPILOT_TARGET_SEARCH_RANGE_{0}", Config::GetGameConfig().AutopilotRange.Value());
    auto range = GameSettingsHelper::Read_Num<float>(key, 0, "50");
    const Vec3 centre = pinPoint.value_or(transform.Position());
    // The monster must be sought first, because it narrows the range for the gathering points.
    // With a range of 50 and a monster at 30, a spot at 40 is refused and the monster is chosen,
    // while a spot at 20 is found and wins.
    SceneObject* monster = HasMode(Battle) ? FindCloserFieldObject(centre, range) : nullptr;
    SceneObject* spot = HasMode(Material) ? FindCloserEventLocation(centre, range) : nullptr;
    return spot ? spot : monster;
}

SceneObject* AutopilotComponent::FindCloserFieldObject(Vec3 position, float& range)
{
    const auto& field = FieldManager::GetInstance();
    if (!field) return nullptr;
    const FieldObjectData* nearest = nullptr;
    float best = range;
    for (const auto& [id, data] : field->CharacterList) {
        if (!data || !IsPrey(*data) || IsExcluded(id)) continue;
        const float distance = glm::distance(position, data->transform.Position());
        // An object exactly at the limit still counts, and of two at the same distance the later
        // one is taken.
        if (distance > best) continue;
        nearest = data.Get();
        best = distance;
    }
    if (!nearest) return nullptr;
    // Changed only on success, so without a monster the gathering points are sought in the full
    // range.
    range = best;
    return &nearest->object;
}

SceneObject* AutopilotComponent::FindCloserEventLocation(Vec3 position, float& range)
{
    const auto& blocks = BlockManager::GetInstance();
    if (!blocks) return nullptr;
    ActiveBlockEventLocation* nearest = nullptr;
    for (const auto& info : blocks->ActiveEventLocationList) {
        if (info->locationType != enum_event_type::material || !info->rectInfo.isActive) continue;
        const float distance = glm::distance(position, info->rectInfo.gameObj->transform.Position());
        if (distance > range || std::ranges::count(foundLocations, Ref(info.get())) > 0) continue;
        nearest = info.get();
        range = distance;
    }
    if (!nearest) return nullptr;
    // Noted when chosen, not on arrival, so the next search passes over this spot even if the walk
    // there never began.
    foundLocations.emplace_back(nearest);
    return nearest->rectInfo.gameObj.Get();
}

} // namespace yondel
