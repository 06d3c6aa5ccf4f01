/*
 * Declares a list of war members and its cell, which builds on the cell of the field effect list
 * and so shares its tap handler and effect panel.
 */
#pragma once
#include "modes/arena/arena_widgets.h"
#include "modes/war/ui_field_war_banner.h"
#include "modes/war/ui_war_field_effect_list_cell.h"
#include "protocol/structs.h"
#include "ui/widget/carousel_list.h"
#include "ui/window/field_window.h"

namespace yondel {

class UIWarPlayerListCell : public UIWarFieldEffectListCell {
public:
    void Set(const war_group_member_struct& member, bool isEnemy);

private:
    Field<Ref<UIItemDataIcon>> playerIcon{"playerIcon"};
    Field<Ref<SceneObject>> guildObject{"guildObject"};
    Field<Ref<UISimplePlayerGuildInfo>> guildInfo{"guildInfo"};
    Field<Ref<UISprite>> guildRankIcon{"guildRankIcon"};
    // aliveCharacterCountLabel is active only in lists of the enemy's side, although its text is
    // set for both sides.
    Field<Ref<UILabel>> playerNameLabel{"playerNameLabel"}, guildRankLabel{"guildRankLabel"},
        recordLabel{"recordLabel"}, rankingPointLabel{"rankingPointLabel"}, bpLabel{"bpLabel"},
        aliveCharacterCountLabel{"aliveCharacterCountLabel"};
};

/// The members of one side. For the enemy's side, also shows their surviving characters and their effects on the field.
class UIWarPlayerListWindow : public FieldWindow {
public:
    void ShowPlayerList(const WarGroupInfo& group, std::vector<war_group_member_struct> members);

private:
    // The battle confirmation window is hidden as long as the list is open.
    void OnAppear() override { HideWhileOpen({WindowIndex::WarBattleConfirmationWindow}); }

    Field<Ref<WarGroupBanner>> banner{"banner"};
    Field<Ref<CarouselTableView>> playerListTableView{"playerListTableView"};
    Field<Template<UIWarPlayerListCell>> playerListCell{"playerListCell"};
    // ShowPlayerList moves its vector of members into this list.
    CarouselList<UIWarPlayerListCell, war_group_member_struct> rows;
};

} // namespace yondel
