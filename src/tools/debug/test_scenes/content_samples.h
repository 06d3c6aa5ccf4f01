#pragma once
#include "engine/component.h"
#include "engine/object_template.h"
#include "engine/ui/ui_texture.h"

namespace yondel {
using namespace engine;

/// Plays effects one after the other at random places on the stage, for recording them at an even frame rate.
class VFXTest final : public Component {
private:
    void OnCreate() override;
    void OnUpdate() override;
    Field<int> FrameRate{"FrameRate", 60};
    Field<float> IntervalTime{"IntervalTime", 1}; // seconds between two effects
    Field<std::vector<Template<SceneObject>>> VFX{"VFX"};
    float CurrentTime = 0;
    std::size_t Index = 0;
};

/// Plays an effect of VFXTest, and removes it after a while.
class VFXTestInstance final : public Component {
private:
    void OnStart() override { StartRoutine(Play()); }
    Routine Play();
};

/// Loads and shows a picture from each possible source of content.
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
