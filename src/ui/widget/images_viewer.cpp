/*
 * Fills a container with one page for each picture of a bundle that loads in the background.
 * Initialize removes the old pages at once; Show builds the new ones when the bundle arrives,
 * hands them to the page controller and scrolls to the wanted page.
 */
#include "ui/widget/images_viewer.h"

#include "core/object_helpers.h"
#include "core/ui_utility.h"

#include "engine/data_asset.h"
#include "engine/ui/ui_panel.h"

namespace yondel {

void UIImagesViewer::Initialize(const std::string& bundlePath, int index)
{
    UIUtility::DeleteObjects(pages);
    // Replacing the wish ends the one that an earlier request was tied to, so a bundle that
    // arrives late can't overwrite a newer choice.
    LoadAssetAsync(bundlePath, WhileAlive(wish.emplace(), [this, index](const std::shared_ptr<Asset>& asset) {
        Show(AssetAs<UIImagesViewerBundle>(asset).get(), index);
    }));
}

void UIImagesViewer::Show(const UIImagesViewerBundle* bundle, int index)
{
    if (!bundle || !containerRoot || !cellPrefab || !scrollPageController) return;
    UIUtility::DeleteObjects(pages);
    UIUtility::SetActive(cellPrefab.Pattern(), false);
    const auto* view = containerRoot->Above<UIPanel>();
    const Rect seen = view ? view->FinalRegion() : Rect();
    Vec3 middle((seen.left + seen.right) / 2, (seen.bottom + seen.top) / 2, 0);
    for (const Template<SceneObject>& picture : bundle->Images) {
        SceneObject& page = cellPrefab.Make(&containerRoot->transform);
        page.SetActive(true);
        pages.emplace_back(&page);
        if (view) page.transform.SetPosition(view->object.transform.WorldPoint(middle));
        // Pages stand one view width apart until the grid arranges them in the next frame.
        middle.x += seen.Width();
        if (picture) UIUtility::Instantiate(&page, picture);
    }
    scrollPageController->Initialize(pages);
    scrollPageController->ScrollToIndex(index);
    DelayNextFrame(*this, [this] {
        if (auto* grid = containerRoot ? containerRoot->Get<UIGrid>() : nullptr) grid->Reposition();
    });
}

} // namespace yondel
