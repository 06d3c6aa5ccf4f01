#pragma once
#include "resources/resources_manager.h"
#include "ui/forward.h"

namespace yondel {

/// A picture that has to be downloaded. Its widget is unseen until it has come; only the latest that was asked for
/// counts.
///     title.Show(titleTexture, [&](auto& resources, auto onLoaded) { resources.LoadTowerTitleTexture(name, onLoaded);
///     });
class LatePicture {
public:
    void Show(Ref<UITexture> widget, const std::function<void(ResourcesManager&, TextureAction)>& load);
    void Clear(const Ref<UITexture>& widget);

private:
    struct Wish : Tracked {};
    std::optional<Wish> wish;
};

} // namespace yondel
