#pragma once
#include "core/yondel_behaviour.h"
#include "story/quests/quest_info.h"
#include "ui/forward.h"

#include "engine/event.h"

namespace yondel {

/// Lets the player choose the order of quests. Of each pair it offers the direction that is not in effect.
class QuestSortButton : public YondelBehaviour {
public:
    enum class QuestSortKey { None, Default, Bp, BpDesc, Expiration, ExpirationDesc };
    static void Sort(QuestInfos& quests, QuestSortKey key, std::uint32_t activeCode);

    void Initialize() { SetSortList(QuestSortKey::Default); }
    QuestSortKey SortKey() const { return sortKey; }
    /// Without it, a list that is ordered so goes back to the default.
    void OfferExpiration(bool offer);
    /// The player has chosen.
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
