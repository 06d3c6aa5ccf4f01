#pragma once
#include "protocol/structs.h"
#include "ui/window/window_base.h"

namespace yondel {

/// How a battle ended: the outcome, what the player has done and won, and the awards. It leads back to the room by
/// itself.
class YondelBattleResultWindow final : public WindowBase {
public:
    WindowTag GetTags() const override { return WindowTag::Field; }

    void Setup(std::uint32_t gamecode, std::uint32_t selfId, std::uint32_t before_exp, std::uint32_t reward_exp,
        const std::vector<yondelbattle_award_struct>& awards,
        const std::vector<yondelbattle_team_member_result_struct>& memberscores,
        const std::vector<stack_item_struct>& rewards);
    /// After the tutorial.
    void SetupSimple();
};

} // namespace yondel
