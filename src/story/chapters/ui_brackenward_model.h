#pragma once
#include "core/common.h"

namespace yondel {

/// The diaries and pictures of Brackenward.
class UIBrackenwardModel : public Model {
public:
    static UIBrackenwardModel& Get() { return GetModel<UIBrackenwardModel>(); }
    bool ExistNewDairy() const;
    void LoadGalleryBundle();
};

} // namespace yondel
