/*
 * Alternates random motions with the idle motion on a model while the preview's motion mode is on.
 * Begin starts two routines side by side: one loads the motions and fills playMotions, the other
 * picks from that list and waits while it is empty. Enabling the object again restarts them, but a
 * filled list isn't loaded twice.
 */
#include "items/libraries/characters/library_detail_random_motion_changer.h"

#include "characters/models/actions/motion_controller.h"
#include "core/settings/game_settings_helper.h"
#include "core/ui_utility.h"
#include "field/objects/yondel_object_data.h"
#include "items/libraries/characters/library_model_preview.h"
#include "ui/window/window_base.h"

namespace yondel {

void LibraryDetailRandomMotionChanger::Initialize(YondelObjectData& objectData, const Ref<WindowBase>& detailWindow)
{
    motion = objectData.MotionCtrl;
    preview = detailWindow ? detailWindow->object.FirstBelow<LibraryModelPreview>(true) : nullptr;
    if (preview) preview->OnClickedMotionButton.SetOnly(*this, [this] { SwitchRandomMotion(); });
    // OnEnable may have run before motion was set, in which case Begin did nothing.
    Begin();
}

void LibraryDetailRandomMotionChanger::Begin()
{
    if (!motion) return;
    // Two loads at once would add the same motions twice.
    loading.Stop();
    if (playMotions.empty() && motion->motionLoader && object.Active()) loading = StartRoutine(LoadMotions());
    SwitchRandomMotion();
}

Routine LibraryDetailRandomMotionChanger::LoadMotions()
{
    const MotionIds candidates{
        F_IDLE2, F_ADVENT, F_EMOTION_HAPPY, F_EMOTION_ANGRY, F_EMOTION_SAD, B_IDLE, B_VICTORY_ST};
    const IMotionLoader loader = motion->motionLoader;
    co_await loader.PreloadMotionAsync(candidates);
    // The model can be gone after the wait. Motions that can't be registered are left out of the
    // choice.
    for (const MOTION_ID candidate : candidates)
        if (motion && motion->RegisterMotion(candidate)) playMotions.push_back(candidate);
}

void LibraryDetailRandomMotionChanger::SwitchRandomMotion()
{
    // Ends the old loop first, so repeated clicks don't leave several running.
    randomMotions.Stop();
    PlayIdleMotion();
    if (preview && preview->IsPlayMotionMode() && object.Active()) randomMotions = StartRoutine(PlayRandomMotions());
}

Routine LibraryDetailRandomMotionChanger::PlayRandomMotions()
{
    const float finishedWait = GameSettingsHelper::LibraryDetailRandomMotionFinishedWaitTime,
                idleWait = GameSettingsHelper::LibraryDetailIdleMotionWaitTime;
    co_await Seconds(GameSettingsHelper::LibraryDetailRandomMotionFirstWaitTime);
    while (motion) {
        if (!playMotions.empty()) {
            const MOTION_ID chosen =
                playMotions[static_cast<std::size_t>(UIUtility::Random(0, static_cast<int>(playMotions.size()) - 1))];
            motion->InstantPlayMotion(chosen);
            co_await Seconds(motion->GetMotionTime(chosen) + finishedWait);
            PlayIdleMotion();
        }
        // Also reached with an empty list, which is checked again after this wait.
        co_await Seconds(idleWait);
    }
}

void LibraryDetailRandomMotionChanger::PlayIdleMotion()
{
    if (motion && !motion->IsNowPlayingMotion(F_IDLE)) motion->InstantPlayMotion(F_IDLE);
}

} // namespace yondel
