#pragma once
#include "core/yondel_behaviour.h"
#include "ui/forward.h"

namespace yondel {

/// A button on an event's page: leads to what the page describes, and may show the player's progress there.
class UIEventInfoButton : public YondelBehaviour {
public:
    enum ButtonType : int { None, Shop, Help, Tutorial, Drama, Gacha, EventQuest, Story, WeeklyRaid };

    UIEventInfoButton();
    void Setup(std::uint32_t code);
    void OnClickMine();
    /// The id of a group is replaced by the ids of all its members.
    static std::vector<std::uint64_t> ExpandCheckIds(const std::vector<std::uint64_t>& ids);

private:
    /// Opens the event's pages again; empty if the button doesn't lead back.
    std::function<void()> GetMoveCloseAction() const;
    std::int64_t CountCleared(const std::vector<std::uint64_t>& ids) const;

    Field<int> buttonType{"buttonType"};
    Field<std::string> param1{"param1"}, param2{"param2"};
    Field<bool> isReturn{"isReturn"};
    Field<Ref<UILabel>> labelCount{"labelCount"};
    Field<std::vector<std::uint64_t>> checkIds{"checkIds"};
    Handlers<&UIEventInfoButton::OnClickMine> handlers;
    std::uint32_t eventCode = 0;
};

} // namespace yondel
