#pragma once
#include "core/yondel_behaviour.h"

// Map objects that come between the camera and the player fade out, and come back.
namespace yondel {

/// Added to a map object when the camera first touches it.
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

/// On the camera's capsule.
class MapCamFadeCall final : public Component {
public:
    static void FadeOut(SceneObject& scenery) { scenery.Need<MapCamFadeAnimation>().FadeOut(); }
    static void FadeIn(SceneObject& scenery) { scenery.Need<MapCamFadeAnimation>().FadeIn(); }
    void OnContactEnter(Collider& other) override;
    void OnContactExit(Collider& other) override;

private:
    std::vector<Ref<SceneObject>> touched; // once for each contact: the camera has a ball beside its capsule
};

/// In a map that has such objects: gives the camera its capsule.
class MapCamFadeBegin final : public Component {
public:
    void OnStart() override;
};

} // namespace yondel
