/*
 * Two tutorials about finding one's way. One opens the large map from the small one and closes it
 * again, with a lighter shade than usual and a routine alongside that keeps the map visible during
 * a drama. The other sends the character towards a configured warp point, turns the camera and
 * lets the player tap the point. It listens for the touch of the point from the start, because the
 * character may reach it at any moment.
 */
#include "menus/tutorials/ui_tutorial_script.h"

#include "engine/ui/ui_screen.h"
#include "field/camera/field_camera_control.h"
#include "field/map/block_manager.h"
#include "field/objects/data/self_player_field_data.h"
#include "field/objects/field_manager.h"
#include "menus/field_menu/ui_field_menu.h"
#include "menus/maps/expand/ui_expand_map.h"
#include "menus/maps/field/ui_mini_map.h"
#include "resources/resources_manager.h"
#include "story/ui_drama.h"
#include "ui/layout/active_3d_ui_root.h"
#include "ui/widgets.h"
#include "ui/window/communication_waiting.h"

namespace yondel {

/// Leads the player from the small map to the large one and back.
class UITutorialMap final : public UITutorialScript {
    Routine Script() override
    {
        constexpr float light = 0.1f; // a light shade, so that the maps stay visible
        WaitUIProcessController::CloseWindowsWhenEventStart();
        CloseIfOpen({WindowIndex::GameMenu, WindowIndex::YondelCharacterWindow});
        FieldMenu().object.SetActive(true);
        co_await Talk(0, 0);
        const Ref<UIMiniMap> miniMap = FieldMenu().GetMiniMap();
        co_await Spotlight(miniMap->FrameButton(), "DIC_TUTORIAL_MAP_10", 0, light);
        miniMap->OnClickFrame();
        const auto map = co_await WaitFor<UIExpandMap>();
        // Runs beside the drama instead of before it. The loop has no end of its own, so it has to
        // be stopped once the drama is over.
        Running keeping = StartRoutine(KeepMapInSight());
        co_await Talk(1, 0);
        keeping.Stop();
        co_await Spotlight(map->CloseButton(), "DIC_TUTORIAL_MAP_20", 0, light);
        map->OnClickCloseButton();
        co_await Talk(2, 0);
    }

    /// Needed since dramas hide the map.
    static Routine KeepMapInSight()
    {
        // Checks at once and then in each frame, because the drama's instance may appear only
        // after this routine has started.
        for (;; co_await NextFrame())
            if (UIDrama::Instance)
                WindowManager::SetTemporarilyHideWindow(*UIDrama::Instance, WindowIndex::ExpandMap, false);
    }
};

/// The character walks up to a warp point by itself, and the player takes the last steps into it.
class UITutorialWarpPoint final : public UITutorialScript {
    Routine Script() override
    {
        const auto place = FindLocation();
        // Without an active point there is nothing to walk to, so the script ends before it locks
        // the camera or hides a menu.
        if (!place) co_return;
        const Signal isTouched;
        // Registered before the walk, so that a touch during the walk or the drama isn't missed.
        // The handler holds a copy of the signal, and raising it is seen by the checks below.
        Hear(BlockManager::GetInstance()->OnBlockRectTouch, [=, this](ActiveBlockEventLocation& touched) {
            if (touched.location.eventlocid == targetLocationID) isTouched.Raiser()();
        });
        LockCamera();
        Hide(WindowIndex::FieldMenu);
        co_await WalkTowards(*place);
        if (WindowManager::IsActiveWindow(WindowIndex::GameMenu)) Hide(WindowIndex::GameMenu);
        co_await Talk(0);
        co_await Pause();
        // If the walk has already led into the point, asking for a tap would be pointless.
        if (!isTouched()) {
            // Worked out anew whenever it is asked, since the point's place on the screen depends
            // on the camera. No value means that the point is out of view.
            const auto inSight = [at = *place]() -> std::optional<Vec3> {
                if (!Active3DUIRoot::IsInsideScreen(at, {}, true)) return {};
                return Active3DUIRoot::ConvertPosition3Dto2D(at);
            };
            co_await TapAt(inSight, "DIC_TUTORIAL_WARP_POINT_10", 400);
            // The tap is passed on to the field as an ordinary tap at the point's present screen
            // position, which makes the character walk there.
            FieldManager::GetInstance()->OnScreenTapped(
                nullptr, ScreenOf(*this).ToPixels(Vec2(Active3DUIRoot::ConvertPosition3Dto2D(*place))));
            co_await WaitUntil(isTouched);
        }
        Hide(WindowIndex::FieldMenu, false);
        co_await Seconds(waitEndSecond);
        co_await Talk(1);
    }

    std::optional<Vec3> FindLocation() const
    {
        // The first entry with the configured id decides. If its area is inactive, the result is
        // empty, even if a later entry had the same id.
        for (const auto& one : BlockManager::GetInstance()->ActiveEventLocationList)
            if (one->location.eventlocid == targetLocationID)
                return one->rectInfo.isActive ? std::optional(one->rectInfo.gameObj->transform.Position())
                                              : std::nullopt;
        return {};
    }

    // Stops whatever the player is doing, lets the character walk for a set time and then turns
    // the camera.
    Routine WalkTowards(Vec3 place)
    {
        constexpr float speed = 1.25f;
        FieldMenu().OnClickAutoMoveOff();
        CloseIfOpen({WindowIndex::ExpandMap, WindowIndex::FavoriteWarpPointListWindow});
        FieldManager::ForceSelfMoveStop(true);
        WaitUIProcessController::CloseWindowsWhenEventStart();
        co_await Pause();
        const auto field = FieldManager::GetInstance();
        field->SendObjectMoveRequest(*field->Self, {place}, speed);
        co_await Seconds(waitRunEndSecond);
        // Ends the walk after waitRunEndSecond, 1.5 seconds by default, whether or not the point
        // has been reached. This leaves the last steps to the player.
        FieldManager::ForceSelfMoveStop(true);
        co_await Pause();
        FieldCameraControl* camera = FieldCameraControl::Current();
        if (!camera) throw Error(ErrorKind::None, "the field's camera is not active");
        camera->ResetCameraTransform(0, true, true);
        // Gives the camera time to finish turning, since the later tap is aimed through its view.
        co_await Seconds(waitCameraRotationSecond);
    }

    Field<std::uint32_t> targetLocationID{"targetLocationID", 101};
    Field<float> waitRunEndSecond{"waitRunEndSecond", 1.5f}, waitEndSecond{"waitEndSecond", 5},
        waitCameraRotationSecond{"waitCameraRotationSecond", 5};
};

void RegisterMapTutorials()
{
    RegisterFor<UITutorialMap>(WindowIndex::TutorialMap);
    RegisterFor<UITutorialWarpPoint>(WindowIndex::TutorialWarpPoint);
}

} // namespace yondel
