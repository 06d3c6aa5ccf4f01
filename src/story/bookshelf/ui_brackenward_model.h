#pragma once
#include "core/common.h"

namespace yondel {

/// The pictures of the gallery, in their order.
struct UIBrackenwardGalleryBundle {
    std::uint32_t iconType = 0;
    std::vector<std::uint32_t> textureIDs;

    void Fields(auto& f)
    {
        f("iconType", iconType);
        f("textureIDs", textureIDs);
    }
};

/// Brackenward's diary and pictures.
class UIBrackenwardModel : public Model {
public:
    static UIBrackenwardModel& Get() { return GetModel<UIBrackenwardModel>(); }
    void Reset() override { GalleryBundle.reset(); }

    /// `OnEndLoading` is also called if the bundle can't be loaded.
    void LoadGalleryBundle(std::function<void()> OnEndLoading = {});
    std::optional<UIBrackenwardGalleryBundle> GalleryBundle;
    static bool IsNewPicture(std::uint32_t id);
    bool ExistNewGallery() const
    {
        return GalleryBundle && std::ranges::any_of(GalleryBundle->textureIDs, IsNewPicture);
    }
    bool ExistNewDairy() const;
};

} // namespace yondel
