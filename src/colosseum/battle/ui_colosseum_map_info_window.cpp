/*
 * Shows a map's name at once and its picture as soon as the template has loaded, and removes the
 * picture when the window disappears.
 */
#include "colosseum/battle/ui_colosseum_map_info_window.h"

#include "core/platform/ui_web_view.h"
#include "core/ui_utility.h"
#include "core/widget_utility.h"
#include "menus/web_windows.h"
#include "resources/resources_manager.h"
#include "ui/widgets.h"

namespace yondel {

void UIColosseumMapInfoWindow::SetUp(Row<ColosseumMapData> data)
{
    UIUtility::SetLabelText(mapNameLabel, std::string(OrEmpty(data).mapName));
    if (!data) return;
    // The callback uses this window, so it is tied to the window being open.
    ResourcesManager::GetInstance().LoadColosseumMapInfoPrafab(
        data->prefabNo, WhileAlive(WhileOpen(), [this](const TemplatePtr& picture) {
            // An earlier SetUp may have left a picture, which would stay beneath the new one.
            UIUtility::DeleteObject(mapInfoObject);
            mapInfoObject = UIUtility::Instantiate(templateRoot, Template<SceneObject>(picture));
        }));
}

void UIColosseumMapInfoWindow::OnDisappear() { UIUtility::DeleteObject(std::exchange(mapInfoObject, nullptr)); }

void UIColosseumMapInfoWindow::OnClickHelp()
{
    UIWebViewWindow::OpenWindow(UIWebView::GetUrl(UIWebView::UrlType::ColosseumMap, "", true));
}

} // namespace yondel
