#pragma once
#include "characters/menu_models/ui_model_loader.h"

namespace yondel {

/// A window's loader for one kind of model. The loader component is added to the window when it is first used.
class ModelLoads {
public:
    using OnLoaded = std::function<void(std::uint32_t index, SceneObject& model)>;
    ModelLoads(Component& window, std::uint32_t baseObjectId, OnLoaded onLoaded)
        : window(window), baseObjectId(baseObjectId), onLoaded(std::move(onLoaded))
    {
    }

    UIModelLoader* operator->()
    {
        if (!loader) {
            loader = &window.object.Add<UIModelLoader>();
            loader->Initialize(baseObjectId,
                [then = onLoaded](std::uint32_t index, SceneObject& model, MotionController*) { then(index, model); });
        }
        return loader.Get();
    }
    /// Does nothing while a model for this index is being loaded.
    void NeedFacility(std::uint32_t index, std::uint32_t modelId)
    {
        if (modelId != 0 && !(*this)->IsLoading(index)) loader->LoadYondelFacility(index, modelId);
    }
    void Clear()
    {
        if (loader) loader->Clear();
    }

private:
    Component& window;
    std::uint32_t baseObjectId;
    OnLoaded onLoaded;
    Ref<UIModelLoader> loader;
};

} // namespace yondel
