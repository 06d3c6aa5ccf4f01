#pragma once
#include "core/yondel_behaviour.h"

// Fades out map objects between the camera and the player, and fades them in again.
namespace yondel {

/// Added to a map object when the camera's capsule first touches it.
class MapCamFadeAnimation final : public Component {
public:
    void FadeOut();
    void FadeIn();
    float Alpha() const { return alpha; }
    void OnUpdate() override;

private:
    float alpha = 1;
    bool isFadingOut = false;
};

/// On the object with the camera's capsule: fades out the map objects that the capsule touches.
class MapCamFadeCall final : public Component {
public:
    static void FadeOut(SceneObject& scenery) { scenery.Need<MapCamFadeAnimation>().FadeOut(); }
    static void FadeIn(SceneObject& scenery) { scenery.Need<MapCamFadeAnimation>().FadeIn(); }
    void OnContactEnter(Collider& other) override;
    void OnContactExit(Collider& other) override;

private:
    std::vector<Ref<SceneObject>> touched; // one entry for each contact, because the camera also has a sphere collider
};

/// In maps with objects that fade: adds the capsule to the camera.
class MapCamFadeBegin final : public Component {
public:
    void OnStart() override;
};

} // namespace yondel
