#pragma once
#include "core/shared.h"
#include "core/yondel_behaviour.h"
#include "ui/forward.h"

namespace yondel {

class CharacterInventoryInfo;

/// The skills of a character.
class UISkillInfo : public YondelBehaviour {
public:
    /// One row of the panel.
    struct SkillContainer {
        std::uint64_t code = 0;
        bool normalSkill = false, activeSkill = false;
    };

    void SetUp(
        const Shared<CharacterInventoryInfo>& characterInfo, bool canUpgrade, bool isLibrary, bool isOperability);
    Event<> OnSetUpComplete;
    /// Of all its cells.
    void DisableUpgradeButtons();
    /// The panel's own.
    void ShowUpgradeButton(bool show);
};

} // namespace yondel
