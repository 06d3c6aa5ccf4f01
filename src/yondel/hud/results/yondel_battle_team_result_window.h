#pragma once
#include "ui/window/window_base.h"

namespace yondel {

struct YondelBattleTeamMemberResultInfo;

/// All players of a battle, by team: during the battle and after it.
class YondelBattleTeamResultWindow final : public WindowBase {
public:
    using InfoList = std::vector<YondelBattleTeamMemberResultInfo>;
    WindowTag GetTags() const override { return WindowTag::Field; }

    /// Shows what the battle server says now.
    void RequestOpen(bool isInterval);
    void SetupAsInterval(const InfoList& infoList);
    void SetupAsResult(const InfoList& infoList);
};

} // namespace yondel
