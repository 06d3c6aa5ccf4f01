/*
 * Declares the window that shows how a cast ended. Setup may be called again for a later result;
 * it stops the running animation and starts over. One routine, held in playing, drives the
 * loading, the pull and the fades, while result keeps the server's data until the player closes
 * the window.
 */
#pragma once
#include "field/effects/effect_handle.h"
#include "masterdata/records.h"
#include "protocol/field.h"
#include "ui/forward.h"
#include "ui/window/field_window.h"

namespace engine {
class Camera;
class TweenAlpha;
} // namespace engine

namespace yondel {

class UIAvatarComponent;
class UIFishAchievementNotification;

/// Shows the catch with its data. Closing it leads on to the rewards and a new level.
class UIFishingResultWindow final : public FieldWindow {
public:
    UIFishingResultWindow(); // defined where its widgets' classes are complete
    void Setup(const A2C_fishing_result& newResult);
    // Ignored while the animation runs and the data isn't shown yet; otherwise it starts
    // ShowGainsAndClose, which closes the window at its end.
    void OnClickClose() override;

private:
    void OnAppear() override;
    void OnDisappear() override;
    Routine PlayFailedResult();
    Routine PlayResult(Row<FishData> fish);
    /// False if the fish has no model, or if the model doesn't load in time.
    RoutineOf<bool> LoadCharacterAvatar(Row<FishData> fish);
    Routine FishPullUp(Ref<SceneObject> model, Ref<Camera> camera);
    Routine Fade(bool toWhite);
    void PlayMotion(std::uint32_t motionId, bool loops);
    void SetupUI(const FishData& fish);
    void ShowEffect(EffectHandle& handle, int id);
    Routine ShowGainsAndClose(A2C_fishing_result gains);

    // sinCurveIncreaseTime is in radians per second, so at 1 the zoom lasts about 3.14 seconds.
    // pullUpCurveBaseSpeed is the share of the curve covered per second at its ends; at 1 the pull
    // takes less than a second.
    Field<float> fialedSeWaitSecond{"fialedSeWaitSecond", 0.7f}, pullUpCurveBaseSpeed{"pullUpCurveBaseSpeed", 1},
        sinCurveIncreaseTime{"sinCurveIncreaseTime", 1}, sinCurveSize{"sinCurveSize", 5}, standByTime{"standByTime", 3},
        loadUITime{"loadUITime", 1};
    Field<Vec3> pullUpCurveStartPos{"pullUpCurveStartPos"}, pullUpCurveEndPos{"pullUpCurveEndPos"},
        pullUpCurveControlPos{"pullUpCurveControlPos"}, pullUpRotCurveStart{"pullUpRotCurveStart"},
        pullUpRotCurveEnd{"pullUpRotCurveEnd"}, pullUpRotCurveControl{"pullUpRotCurveControl"};
    // The first holds while the fish is pulled up, the second once the data is shown.
    Field<Vec4> defaultCharacterViewportRect{"defaultCharacterViewportRect", Vec4(0, 0, 1, 1)},
        viewCharacterViewportRect{"viewCharacterViewportRect", Vec4(0, 0, 1, 1)};
    Field<Ref<UIAvatarComponent>> avatarLoader{"avatarLoader"};
    Field<Ref<engine::TweenAlpha>> tweenAlpha{"tweenAlpha"};
    // mainContainer also tells OnClickClose that the data is on screen.
    Field<Ref<SceneObject>> mainContainer{"mainContainer"}, centerCloseButton{"centerCloseButton"},
        newBadge{"newBadge"}, expRootObj{"expRootObj"}, newRecordContainer{"newRecordContainer"},
        newAchivmentObj{"newAchivmentObj"}, lastAchievementUnLockedObjRoot{"lastAchievementUnLockedObjRoot"};
    Field<std::vector<Ref<UISprite>>> rarityObjArray{"rarityObjArray"};
    Field<Ref<UITable>> rarityTable{"rarityTable"};
    Field<Ref<UIIcon>> fishIcon{"fishIcon"};
    Field<Ref<UILabel>> fishNameLabel{"fishNameLabel"}, normalLengthLabel{"normalLengthLabel"},
        weightLabel{"weightLabel"}, descriptionLabel{"descriptionLabel"}, beforeLenghtLabel{"beforeLenghtLabel"},
        newLengthLabel{"newLengthLabel"}, expLabel{"expLabel"};
    Field<Ref<UIFishAchievementNotification>> fishAchievementNotification{"fishAchievementNotification"};

    A2C_fishing_result result; // empty after a failure, and once the player closes the result
    Running playing;
    // Released when the window disappears; pullUpEffect already goes while the screen is white.
    EffectHandle resultEffect, pullUpEffect;
};

} // namespace yondel
