#pragma once
#include "characters/menu_models/ui_model_loader.h"

namespace yondel {

/// On the view of the yondel's menus: has the one yondel built that they show.
class UIYondelLoader final : public YondelBehaviour {
public:
    /// The callback of the first call stays.
    void BuildYondel(std::uint64_t yondelCode, std::uint64_t coverCode, const UIModelLoader::YondelParts& partsStructs,
        UIModelLoader::OnLoaded onLoaded);
    void RepairYondel(UIModelView& yondelView, const UIModelLoader::YondelParts& partsStructs);

private:
    UIModelLoader& NeedLoader();

    Field<Ref<UIModelLoader>> Loader{"Loader"};
};

} // namespace yondel
