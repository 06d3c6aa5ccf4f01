#pragma once
#include "engine/component.h"
#include "engine/object_template.h"
#include "engine/ui/ui_texture.h"

namespace yondel {
using namespace engine;

/// Plays effects one after the other, anywhere on the stage, for recording them at an even rate.
class VFXTest final : public Component {
private:
    void OnCreate() override;
    void OnUpdate() override;
    Field<int> FrameRate{"FrameRate", 60};
    Field<float> IntervalTime{"IntervalTime", 1}; // seconds between two
    Field<std::vector<Template<SceneObject>>> VFX{"VFX"};
    float CurrentTime = 0;
    std::size_t Index = 0;
};

/// Ends such an effect after a while.
class VFXTestInstance final : public Component {
private:
    void OnStart() override { StartRoutine(Play()); }
    Routine Play();
};

/// Loads a picture in each of the ways in which content can come, and shows it.
class AssetBundleSample final : public Component {
private:
    void OnStart() override { StartRoutine(Begin()); }
    Routine Begin();
    static Routine LoadAndSetSprite(std::string path, Ref<UITexture> image);
    Field<Ref<UITexture>> common{"common"}, tw{"tw"}, notExistVariant{"notExistVariant"},
        fromResoureces{"fromResoureces"}, fromExternalResoureces{"fromExternalResoureces"};
    Field<Ref<SceneObject>> loadRoot{"loadRoot"};
};

} // namespace yondel
