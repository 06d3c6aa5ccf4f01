#pragma once
#include "core/shared.h"
#include "ui/window/window_base.h"

namespace yondel {

class BattleFormation;

/// The part of the team editor for the guild's campaign.
class UIEnigmaTeamFormation : public WindowBase {
public:
    /// The editor goes on changing these teams.
    void Setup(const Shared<BattleFormation>& formation);
    void SavaFormation();
};

} // namespace yondel
