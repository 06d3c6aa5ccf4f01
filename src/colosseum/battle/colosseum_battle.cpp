/*
 * Ties the lifetime of a battle to its root object and its windows, and gives other code access to
 * the battle that ColosseumManager holds. Current and Get differ just in how they treat a missing
 * battle; ShownName builds on Current, so it also works outside a battle.
 */
#include "colosseum/battle/colosseum_battle.h"

#include "colosseum/battle/colosseum_camera_control.h"
#include "colosseum/colosseum_manager.h"
#include "core/ui_utility.h"
#include "field/camera/camera_component.h"
#include "field/camera/camera_util.h"
#include "social/talk/real_time_talk_manager.h"
#include "ui/widget/ui_text_analysis.h"
#include "ui/window/window_manager.h"

#include "engine/scene.h"

namespace yondel {

ColosseumBattle::ColosseumBattle(ColosseumIDAndFlag& state)
    : IDAndFlag(state), RootColosseumObject(&Scene::Current().Create("RootColosseumObject"))
{
}

// The members are still alive while this body runs, so windows that use them are deleted first.
// The camera control is detached only if it is the colosseum's own, which leaves any other control
// in place.
ColosseumBattle::~ColosseumBattle()
{
    using enum WindowIndex;
    WindowManager::Delete({ColosseumBattleMainOnline, ColosseumBattleMain, ColosseumChatStamp, ColosseumBeforeStart,
        ColosseumMatchingWindow, ColosseumWaitDuelRoomWindow, TutorialBattleColosseum});
    if (ColosseumCameraControl::Current()) CameraUtil::FindCameraComponent()->DetachCameraControl();
    UIUtility::DeleteObject(RootColosseumObject);
    if (const auto& talk = RealTimeTalkManager::GetInstance()) talk->OnBattleResult();
}

ColosseumBattle* ColosseumBattle::Current()
{
    return ColosseumManager::GetInstance() ? ColosseumManager::GetInstance()->Battle.get() : nullptr;
}

ColosseumBattle& ColosseumBattle::Get()
{
    if (!Current()) throw Error(ErrorKind::None, "there is no battle in the colosseum");
    return *Current();
}

std::string ColosseumBattle::ShownName(const std::string& name)
{
    // Without a battle the type is unknown, and the name is returned unchanged.
    const auto type = Current() ? Current()->IDAndFlag.ColosseumType() : enum_colosseum_type::unknown;
    const bool isNpc = type == enum_colosseum_type::npcbattle || type == enum_colosseum_type::tutorial;
    return isNpc ? UITextAnalysis::Analysis(name) : name;
}

bool ColosseumBattle::IsReplay()
{
    return ColosseumManager::GetInstance() && ColosseumManager::GetInstance()->IsShowingReplay();
}

} // namespace yondel
