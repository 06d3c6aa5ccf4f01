#pragma once
#include "menus/tutorials/ui_tutorial_contents_base.h"

namespace yondel {

/// After a drama the player turns the camera, and can do nothing else until he has.
class UIFieldCameraTutorial final : public UITutorialContentsBase {
public:
    UIFieldCameraTutorial();
    void Open() override;
    void FinishTutorial();

private:
    void OnDisappear() override { SaveFieldMoveConfig(true); } // also when another place cuts its drama short
    static void SaveFieldMoveConfig(bool isSwipeMove);
    void BeginRotation();
    void OnDraggedForRotation(Vec2 position);

    Field<bool> showNaviSprite{"showNaviSprite", true};
    Field<Ref<UISprite>> rotationNaviSprite{"rotationNaviSprite"};
    Field<Ref<SceneObject>> arrowBGGameObject{"arrowBGGameObject"}, arrowGameObject{"arrowGameObject"};
    Field<float> FinishDragDistancePixels{"FinishDragDistancePixels"}, arrowMoveDistance{"arrowMoveDistance"};
    Field<int> dramaCode{"dramaCode"};
    float sumDraggedDistance = 0;
    std::optional<Vec2> lastDraggedPosition;
    bool hasMovedArrows = false;
};

/// Ends when the player has walked to a place, to which a line may lead.
class UIFieldTargetTutorial : public UITutorialContentsBase {
public:
    void Open() override;

protected:
    /// None while the block hasn't that place.
    std::optional<Vec3> ShowWay();
    void OnAppear() override;
    void OnDisappear() override;
    virtual void Guide() { ShowWay(); }

private:
    Field<std::uint32_t> targetLocationID{"targetLocationID"};
    Field<bool> showLine{"showLine", true};
};
// The same, to the places that their own layouts name.
class UIFieldSecondTargetTutorial final : public UIFieldTargetTutorial {};
class UIFieldNpcTutorial final : public UIFieldTargetTutorial {};

/// It also says how to walk, except over a menu and in battles.
class UIFieldMoveTutorial final : public UIFieldTargetTutorial {
public:
    void OnUpdate() override;

private:
    void Guide() override;
    void EndGuide();
    void OnDisappear() override;

    std::optional<Vec3> locationPos; // that the finger follows
    bool wasElsewhere = false;
};

} // namespace yondel
