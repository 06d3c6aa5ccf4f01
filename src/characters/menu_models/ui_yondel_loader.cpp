/*
 * Has a UIModelLoader build or repair a single yondel. Everything goes into slot 0, so a new build
 * replaces one that is still running.
 */
#include "characters/menu_models/ui_yondel_loader.h"

#include "characters/menu_models/ui_avatar_model_loader.h"

#include "engine/scene_object.h"

namespace yondel {

UIModelLoader& UIYondelLoader::NeedLoader()
{
    if (!Loader) Loader = &object.Need<UIModelLoader>();
    return *Loader;
}

void UIYondelLoader::BuildYondel(std::uint64_t yondelCode, std::uint64_t coverCode,
    const UIModelLoader::YondelParts& partsStructs, UIModelLoader::OnLoaded onLoaded)
{
    UIModelLoader& loader = NeedLoader();
    // A loader that was already initialized, here or elsewhere, keeps its callback, and `onLoaded`
    // is dropped.
    if (!loader.IsInitialized()) loader.Initialize(UIAvatarModelLoader::YondelObjectID, std::move(onLoaded));
    loader.LoadYondel(0, yondelCode, coverCode, partsStructs);
}

void UIYondelLoader::RepairYondel(UIModelView& yondelView, const UIModelLoader::YondelParts& partsStructs)
{
    NeedLoader().RepairYondel(yondelView, 0, partsStructs);
}

} // namespace yondel
