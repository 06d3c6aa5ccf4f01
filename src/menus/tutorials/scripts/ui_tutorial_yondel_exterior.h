#pragma once
#include "menus/tutorials/ui_tutorial_script.h"

namespace yondel {

/// Leads the player through buying and placing a first part.
class UITutorialYondelExterior final : public UITutorialScript {
public:
    /// Called when the part is in the editor, ready to be placed.
    void OnSetItemStart() { hasPart = true; }

private:
    Routine Script() override;
    Routine BuyPart();

    Field<std::uint64_t> shopItemCode{"shopItemCode"};
    Field<Vec3> settingPosition{"settingPosition", Vec3(50, 50, 0)}; // in interface units, over the yondel
    bool hasPart = false;
};

} // namespace yondel
