#pragma once
#include "core/common.h"

#include "engine/component.h"

namespace engine {
class Camera;
class Texture;
} // namespace engine

namespace yondel {

/// How long an effect object plays, and whether a particle system or the effects runtime plays it.
class skTime final : public Component {
public:
    enum Type { BuiltinParticle, EffectRuntime };
    Field<float> time{"time", 3}; // seconds
    Field<Type> type{"type", EffectRuntime};
};

/// Values that an author has attached to an object. No code reads them.
class PrefabArgs final : public Component {
public:
    Field<bool> flag{"flag"};
    Field<int> number{"number"};
    Field<std::string> text{"text"};
};

/// Keeps the aspect of a picture that fills the screen of a camera.
class TextureScaleResizer final : public Component {
public:
    void OnStart() override;
    void OnUpdate() override;

private:
    Field<std::string> cameraName{"cameraName", "Main Camera"};
    Ref<Camera> camera3D;
    Vec2 lastPixels{0};
};

/// Lets a camera draw into a texture.
class ChangeTargetTexture final : public Component {
public:
    void OnStart() override;

private:
    Field<std::string> cameraName{"cameraName", "Main Camera"};
    Field<std::shared_ptr<Texture>> targetTexture{"targetTexture"};
};

} // namespace yondel
