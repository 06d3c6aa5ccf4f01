#pragma once
#include "core/yondel_behaviour.h"
#include "story/quests/quest_info.h"
#include "ui/forward.h"

#include "engine/event.h"

namespace yondel {

/// Lets the player choose the order of the quests. Each sort key is offered in the direction that isn't active.
class QuestSortButton : public YondelBehaviour {
public:
    enum class QuestSortKey { None, Default, Bp, BpDesc, Expiration, ExpirationDesc };
    static void Sort(QuestInfos& quests, QuestSortKey key, std::uint32_t activeCode);

    void Initialize() { SetSortList(QuestSortKey::Default); }
    QuestSortKey SortKey() const { return sortKey; }
    /// Whether the player can sort by expiration. If not, a list sorted that way returns to the default order.
    void OfferExpiration(bool offer);
    /// Raised when the player has chosen an order.
    Event<> OnChange;

private:
    void OnCreate() override;
    void SetSortList(QuestSortKey key);

    Field<Ref<UIPopupList>> popupList{"popupList"};
    Field<Ref<UILabel>> buttonLabel{"buttonLabel"};
    QuestSortKey sortKey = QuestSortKey::Default;
    bool offersExpiration = true;
};

} // namespace yondel
