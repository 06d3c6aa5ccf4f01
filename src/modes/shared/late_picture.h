#pragma once
#include "resources/resources_manager.h"
#include "ui/forward.h"

namespace yondel {

/// A picture that must be downloaded. Its widget is hidden until then; after several requests only the last picture is
/// shown.
///     title.Show(titleTexture,
///         [&](auto& resources, auto onLoaded) { resources.LoadTowerTitleTexture(name, onLoaded); });
class LatePicture {
public:
    void Show(Ref<UITexture> widget, const std::function<void(ResourcesManager&, TextureAction)>& load);
    void Clear(const Ref<UITexture>& widget);

private:
    struct Wish : Tracked {};
    std::optional<Wish> wish;
};

} // namespace yondel
