#pragma once
#include "ui/widget/paged_view.h"

namespace yondel {

/// Explanatory pictures, one for each page.
struct UIImagesViewerBundle : Asset, Record {
    Field<std::vector<Template<SceneObject>>> Images{"Images"};
};

class UIImagesViewer : public Component {
public:
    /// Replaces the pages by those of the bundle once it has loaded. Only the latest call counts.
    void Initialize(const std::string& bundlePath, int index = 0);

private:
    void Show(const UIImagesViewerBundle* bundle, int index);
    Field<Ref<ScrollPageController>> scrollPageController{"scrollPageController"};
    Field<Ref<SceneObject>> containerRoot{"containerRoot"};
    Field<Template<SceneObject>> cellPrefab{"cellPrefab"};
    std::vector<Ref<SceneObject>> pages;
    struct Wish : Tracked {};
    std::optional<Wish> wish;
};

} // namespace yondel
