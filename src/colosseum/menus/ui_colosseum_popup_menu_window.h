#pragma once
#include "colosseum/menus/menu_type.h"
#include "masterdata/records.h"
#include "protocol/colosseum_forward.h"
#include "protocol/enums.h"
#include "ui/forward.h"
#include "ui/window/field_window.h"

namespace yondel {

class UICampaignBand;

/// The menu that leads to the colosseum, the duels, the war, the arena and the yondel battles.
class UIColosseumPopupMenuWindow final : public FieldWindow {
public:
    UIColosseumPopupMenuWindow(); // defined where its widgets' classes are complete
    // These functions also work while the window is closed.
    void SetupWarReward(bool isGetReward) { SetBadge(DisplayType::War, isGetReward); }
    void SetupArenaReward(bool isGetReward) { SetBadge(DisplayType::Arena, isGetReward); }
    UIButton* GetDuelButton() const { return duelButton.Get(); }
    /// Fires once, with the colosseum's menu, when the player has opened it from this window.
    Event<WindowBase&> OnWindowTransition;

    void OnClickColosseum() { OpenColoseummenu(ColosseumMenuType::Colosseum); }
    void OnClickEventColosseum() { OpenColoseummenu(ColosseumMenuType::ColosseumEvent); }
    void OnClickDuel() { OpenColoseummenu(ColosseumMenuType::Duel); }
    void OnClickEventDuel() { OpenColoseummenu(ColosseumMenuType::DuelEvent); }
    void OnClickWar();
    void OnClickArena();
    void OnClickYondelBattle();

private:
    using Self = UIColosseumPopupMenuWindow;
    using DisplayType = ColosseumPopMessageData::DisplayType;

    void OnAppear() override;
    void ShowBalloons();
    void SetBadge(DisplayType type, bool visible);
    void RcvGetRewardSeasonInfo(const A2C_response_new_colosseum_reward_season_info& reply);
    void OpenColoseummenu(ColosseumMenuType menuType);

    Field<Ref<UIButton>> duelButton{"duelButton"};
    // One entry for each DisplayType, beginning with number 1.
    Field<std::vector<Ref<UILabel>>> balloonMessages{"balloonMessages"};
    Field<std::vector<Ref<UINotificationBadgeController>>> rewardBadges{"rewardBadges"};
    Field<Ref<UICampaignBand>> duelBand{"duelBand"}, carnivalBand{"carnivalBand"}, colosseumBand{"colosseumBand"};
    Field<Ref<SceneObject>> duelOpenLabel{"duelOpenLabel"}, duelCloseLabel{"duelCloseLabel"},
        carnivalOpenLabel{"carnivalOpenLabel"}, carnivalCloseLabel{"carnivalCloseLabel"},
        carnivalSeasonOffLabel{"carnivalSeasonOffLabel"};
    Handlers<&Self::OnClickColosseum, &Self::OnClickEventColosseum, &Self::OnClickDuel, &Self::OnClickEventDuel,
        &Self::OnClickWar, &Self::OnClickArena, &Self::OnClickYondelBattle>
        handlers;
};

} // namespace yondel
