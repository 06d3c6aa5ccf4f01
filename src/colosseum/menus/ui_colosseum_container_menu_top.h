#pragma once
#include "colosseum/menus/menu_type.h"
#include "core/game_time.h"
#include "core/yondel_behaviour.h"
#include "masterdata/records.h"
#include "modes/shared/phase_timer.h"
#include "protocol/enums.h"
#include "ui/forward.h"

#include "engine/event.h"

namespace yondel {

class UICampaignBand;

/// The head of the colosseum's menu: the season, the duels' hours, the rules of an event, the map and a campaign.
class UIColosseumContainerMenuTop : public YondelBehaviour {
public:
    UIColosseumContainerMenuTop(); // defined where its widgets' classes are complete
    void UpdateSeasonDate(ColosseumMenuType type);
    /// The season that runs, or else the last one; null before the first.
    Row<NewDuelSeasonData> Season() const { return season; }
    Row<ColosseumMapData> MapData() const;
    /// A season or the duels' opening hours have begun or ended.
    Event<> OnPhaseOver;
    /// Returns true once when the shown campaign has ended, and informs the player.
    bool IsCampaignTimeLimitOver();
    void OnClickMapButton();

private:
    void CountDown(PhaseTimer& timer, const Ref<UILabel>& label, DateTime end);
    void UpdateSeasonLabels(DateTime now, enum_colosseum_type::type type, bool isOpenSeason);
    void ShowEvent(bool isEvent);
    void ShowMap();
    /// Returns whether the duels are open.
    bool ShowOpenHours(DateTime now, enum_colosseum_type::type type, bool isCampaign);

    Field<Ref<UILabel>> seasonLabel{"seasonLabel"}, seasonendLabel{"seasonendLabel"}, openTimeLabel{"openTimeLabel"},
        openCloseLabel{"openCloseLabel"}, eventNameLabel{"eventNameLabel"}, eventInSessionLabel{"eventInSessionLabel"},
        regulationLabel{"regulationLabel"}, mapBtnMapNameLabel{"mapBtnMapNameLabel"};
    Field<Ref<SceneObject>> seasonOnSprite{"seasonOnSprite"}, seasonOffSprite{"seasonOffSprite"},
        openCloseInfoBox{"openCloseInfoBox"}, duelOpenLabel{"duelOpenLabel"}, duelCloseLabel{"duelCloseLabel"},
        openLabel{"openLabel"}, closeLabel{"closeLabel"}, eventRoot{"eventRoot"}, mapBtnRootObj{"mapBtnRootObj"},
        mapBtnTemplateRootObj{"mapBtnTemplateRootObj"};
    Field<Ref<UIScrollView>> eventRegulationScrollView{"eventRegulationScrollView"};
    Field<Ref<UICampaignBand>> campaignBand{"campaignBand"};
    Handlers<&UIColosseumContainerMenuTop::OnClickMapButton> handlers;

    Row<NewDuelSeasonData> season;
    bool isCampaign = false;
    PhaseTimer seasonTimer, hoursTimer;
};

} // namespace yondel
