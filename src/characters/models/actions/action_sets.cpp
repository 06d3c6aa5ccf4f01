/*
 * Collects the paths of a character's action files during construction and reads them later, when
 * LoadAction is called. By default the rows go to the controller that OnStart has set, so OnStart
 * has to come first. After ReadForItself they go to a list that belongs to the set, and no
 * controller is needed. The motion queries look only at that list, and return nothing for a set
 * without one.
 */
#include "characters/models/actions/action_sets.h"

#include "characters/models/actions/action_controller.h"
#include "characters/models/actions/action_data_loader.h"
#include "characters/models/build_model_data.h"
#include "characters/models/player/player_model_data.h"
#include "characters/models/yondel/yondel_model.h"
#include "masterdata/helpers/skill_table_helper.h"
#include "resources/resources_path.h"

namespace yondel {

void ActionBase::OnStart(ActionController& controller) { action = &controller; }

void ActionBase::LoadAction()
{
    if (enablePersonalAction) LoadActionFile(ownPath);
    LoadCommonAction();
}

void ActionBase::LoadCommonAction()
{
    for (const std::string& path : commonPaths) LoadActionFile(path);
}

void ActionBase::LoadActionFile(std::string_view actionPath)
{
    // A set without an own file still has an empty ownPath, which LoadAction may pass on to here.
    if (actionPath.empty()) return;
    // The variation decides where the rows go, not the list: BattleYondelAction has a list but no
    // variation, so its shared files still reach the controller.
    if (ownVariation)
        ActionDataLoader::LoadCSVActionObject(actionPath, *ownList, *ownVariation);
    else
        action->LoadActionFile(actionPath);
}

void ActionBase::SetOwnFile(std::string path, Preload preload)
{
    ownPath = std::move(path);
    // Copies the member, because `path` has been moved from by now.
    if (preload == Preload::Yes) dataFilePaths.push_back(ownPath);
}

void ActionBase::AddFile(std::string_view path, Preload preload)
{
    if (path.empty()) return;
    commonPaths.emplace_back(path);
    if (preload == Preload::Yes) dataFilePaths.emplace_back(path);
}

void ActionBase::ReadForItself(std::uint32_t personCode)
{
    // Changes only where later loads go. The paths that the base constructors have collected stay
    // as they are, since nothing has been read yet.
    ownList = SharedActions::Make();
    ownVariation = ActionDataLoader::ConvPersonCodeToActionVariation(personCode);
}

MotionIds ActionBase::MotionsOf(bool (*isWanted)(std::uint32_t)) const
{
    MotionIds motions;
    if (!ownList) return motions;
    // Motions aren't made unique: two actions that share a motion list it twice.
    for (const auto& data : *ownList)
        if (isWanted(data->actionID)) motions.push_back(data->motionID);
    return motions;
}

MotionIds ActionBase::GetAllMotions() const
{
    return MotionsOf([](std::uint32_t) { return true; });
}

MotionIds ActionBase::GetPlayerSkillMotions(const std::vector<std::uint64_t>& skillids) const
{
    MotionIds motions;
    if (!ownList) return motions;
    for (const std::uint64_t id : skillids) {
        // An id of 0 stands for no skill.
        if (id == 0) continue;
        // The result follows the order of the skills and, within each, of their steps. A step
        // whose action isn't in the list adds nothing, so there may be fewer motions than steps.
        for (const auto& step : OrEmpty(SkillTableHelper::GetSkillData(id)).skillActions)
            if (const auto data = ActionDataLoader::FindAction(*ownList, step.skillActionCode))
                motions.push_back(data->motionID);
    }
    return motions;
}

PlayerAction::PlayerAction(const PlayerModelData& data)
{
    SetOwnFile(ResourcesPath::GetActionPath(data.ModelType(), data.ModelCategory(), data.motionType, data.Variation()));
}

MotionIds PlayerAction::GetPlayerCommonMotions() const { return MotionsOf(ActionCategory::IsCommonAction); }

FieldPlayerActionLoader::FieldPlayerActionLoader(const PlayerModelData& data) : FieldPlayerAction(data)
{
    ReadForItself(data.personCode);
}

MobAction::MobAction(const BuildModelData& buildData) { SetOwnFile(ResourcesPath::GetActionPath(buildData)); }

YondelAction::YondelAction(const YondelModelData& data)
{
    const YondelModelCode base = data.Base;
    SetOwnFile(ResourcesPath::GetActionPath(base.ModelType, base.ModelCategory, 0, base.Variation, 0, base.ModelId));
}

MotionIds YondelAction::GetYondelCommonMotions() const
{
    // Takes everything that isn't an attack, whereas the player's counterpart asks for common
    // actions.
    return MotionsOf([](std::uint32_t id) { return !ActionCategory::IsAttackAction(id); });
}

FieldYondelActionLoader::FieldYondelActionLoader(const YondelModelData& data) : FieldYondelAction(data)
{
    ReadForItself(data.PersonCode);
}

YondelFacilityAction::YondelFacilityAction(const YondelFacilityModelData& data)
{
    // The own file is still loaded by LoadAction, but is left out of DataFilePaths. The shared
    // file below is listed there.
    SetOwnFile(ResourcesPath::YondelFacilityActionPath(data.ModelType, data.ModelCategory, data.ModelId), Preload::No);
    AddFile(data.IsGround() ? "Action/ACT_YONDEL_FACILITY_GROUND_COMMON" : "Action/ACT_YONDEL_FACILITY_COMMON");
}

YondelFacilityActionLoader::YondelFacilityActionLoader(const YondelFacilityModelData& data) : YondelFacilityAction(data)
{
    ReadForItself(data.PersonCode);
}

} // namespace yondel
