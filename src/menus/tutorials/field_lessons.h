#pragma once
#include "menus/tutorials/ui_tutorial_contents_base.h"

namespace yondel {

/// After a drama, blocks everything in the field but turning the camera, until the player has turned it.
class UIFieldCameraTutorial final : public UITutorialContentsBase {
public:
    UIFieldCameraTutorial();
    void Open() override;
    void FinishTutorial() { Close(); }

private:
    void OnUpdate() override;
    // Allows moving by swipes again, also when the player leaves the place during the tutorial's drama.
    void OnDisappear() override { SaveFieldMoveConfig(true); }
    static void SaveFieldMoveConfig(bool isSwipeMove);
    void BeginRotation();
    void ShowHints(bool isShown);
    void OnDraggedForRotation(Vec2 position);

    Field<bool> showNaviSprite{"showNaviSprite", true};
    Field<Ref<UISprite>> rotationNaviSprite{"rotationNaviSprite"};
    Field<Ref<SceneObject>> arrowBGGameObject{"arrowBGGameObject"}, arrowGameObject{"arrowGameObject"};
    Field<float> FinishDragDistancePixels{"FinishDragDistancePixels"}, arrowMoveDistance{"arrowMoveDistance"};
    Field<int> dramaCode{"dramaCode"};
    float sumDraggedDistance = 0;
    std::optional<Vec2> lastDraggedPosition;
    bool isTurning = false, showsHints = false, hasMovedArrows = false;
};

/// Ends when the player has walked to a place. A line may show the way.
class UIFieldTargetTutorial : public UITutorialContentsBase {
public:
    void Open() override;

protected:
    /// None if the block doesn't have the place.
    std::optional<Vec3> ShowWay();
    void OnAppear() override;
    void OnDisappear() override;
    virtual void Guide() { ShowWay(); }

private:
    Field<std::uint32_t> targetLocationID{"targetLocationID"};
    Field<bool> showLine{"showLine", true};
};
// Subclasses without changes, so that their templates can name other places.
class UIFieldSecondTargetTutorial final : public UIFieldTargetTutorial {};
class UIFieldNpcTutorial final : public UIFieldTargetTutorial {};

/// Also explains how to walk, except over a menu and in battles.
class UIFieldMoveTutorial final : public UIFieldTargetTutorial {
public:
    void OnUpdate() override;

private:
    void Guide() override;
    void EndGuide();
    void OnDisappear() override;

    std::optional<Vec3> locationPos; // the place that the finger points at
    bool wasElsewhere = false;
};

} // namespace yondel
