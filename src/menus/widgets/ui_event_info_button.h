#pragma once
#include "core/yondel_behaviour.h"
#include "ui/forward.h"

namespace yondel {

/// On a page about an event: leads to what the page tells of, and may say how far the player has come with it.
class UIEventInfoButton : public YondelBehaviour {
public:
    enum ButtonType : int { None, Shop, Help, Tutorial, Drama, Gacha, EventQuest, Story, WeeklyRaid };

    UIEventInfoButton();
    void Setup(std::uint32_t code);
    void OnClickMine();
    /// An id of a group stands for all of that group.
    static std::vector<std::uint64_t> ExpandCheckIds(const std::vector<std::uint64_t>& ids);

private:
    /// Back to the pages; none when the button doesn't lead back.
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
