#pragma once
#include "core/yondel_behaviour.h"
#include "masterdata/records.h"
#include "modes/shared/countdown_label.h"
#include "modes/shared/reward_ladder.h"
#include "ui/forward.h"

namespace yondel {

// Widgets that several windows of the raids share.

/// How often the player may join raids of one enum_raid_join_counter_type today.
struct RaidJoins {
    static RaidJoins Of(std::uint32_t counterType);
    std::uint32_t limit = 0, joined = 0;
    std::string_view titleKey{}; // empty for raids that cost tickets
    std::uint32_t Left() const { return limit - std::min(joined, limit); }
};

/// The joins that are left today. Doom and event raids are listed only while the feed announces one.
class UIRaidJoinCounts : public YondelBehaviour {
public:
    /// `ticketCode`: a ticket whose number is shown instead of the joins in event raids; 0 for none.
    void Show(std::uint64_t ticketCode = 0);

private:
    Field<std::vector<Ref<UILabel>>> countLabels{"countLabels"}; // indexed by enum_raid_join_counter_type
    Field<Ref<SceneObject>> lastLabelDoomObj{"lastLabelDoomObj"}, lastLabelEventObj{"lastLabelEventObj"},
        lastLabelTicketObj{"lastLabelTicketObj"};
    Field<Ref<UIItemDataIcon>> ticketIcon{"ticketIcon"};
    Field<Ref<UILabel>> labelNowTicketCount{"labelNowTicketCount"};
};

namespace RaidLook {
inline constexpr RankBandTexts rankBands{"DIC_RAID_HISTORY_RANKING_NOMBER", "DIC_RAID_HISTORY_RANKING_RANGE"};
CountdownLabel::Style TimeLeft();
/// The text with this key, which contains the rank. For rank 0 a text that says that there is none.
std::string RankText(std::string_view key, std::uint32_t rank);
std::string PeriodText(const RaidEventScheduleData& schedule);
void ShowPortrait(const Ref<UIIcon>& icon, std::uint32_t fieldNpcCode);
inline float Share(std::uint32_t hp, std::uint32_t maxHp) { return maxHp == 0 ? 0 : float(hp) / float(maxHp); }
/// Converts a raid's number for an attribute to the usual one. 0 stands for the monster's own attribute.
int ConvertViewAttributeToAttribute(std::uint32_t mobCode, std::uint32_t raidAttribute);
} // namespace RaidLook

} // namespace yondel
