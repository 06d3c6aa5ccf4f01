/*
 * Holds the invitation tab's selected source and the handlers that change it. The source buttons
 * don't force a refill, so clicking the selected one again does nothing. The update button and
 * each appearance of the tab do force one, for the source selected at that time.
 */
#pragma once
#include "social/party/ui_field_party_member_info.h"
#include "ui/ui_view.h"
#include "ui/widget/carousel_list.h"

namespace yondel {

/// The tab in which the party's leader invites players.
class UIFieldPartyPartIvite final : public UIView {
public:
    enum class SearcType { NearBy, Guild, Friend };
    void ChangeSlectedType(SearcType type, bool refreshForce);
    void OnClickNearby() { ChangeSlectedType(SearcType::NearBy, false); }
    void OnClickGuild() { ChangeSlectedType(SearcType::Guild, false); }
    void OnClickFirend() { ChangeSlectedType(SearcType::Friend, false); }
    void OnClickUpdate() { ChangeSlectedType(selecttingType, true); }

private:
    // Has to force the refill: the selection already equals the current type, so an unforced call
    // would return with an empty list.
    void OnAppear() override { OnClickUpdate(); }
    // Drops the cells but keeps selecttingType, so the tab comes back with the same source.
    void OnDisappear() override { cellList.Clear(); }
    void ActionRequestInvite(const FieldPartyMemberInfo& member);

    Field<Template<UIFieldPartyMemberInfo>> otherPlayerCellTemplate{"otherPlayerCellTemplate"};
    Field<Ref<CarouselTableView>> uITable{"uITable"};
    Field<Ref<SceneObject>> nearByBtnObj{"nearByBtnObj"}, guildBtnObj{"guildBtnObj"}, friendBtnObj{"friendBtnObj"};
    using Part = UIFieldPartyPartIvite;
    Handlers<&Part::OnClickNearby, &Part::OnClickGuild, &Part::OnClickFirend, &Part::OnClickUpdate> handlers;
    CarouselList<UIFieldPartyMemberInfo, FieldPartyMemberInfo> cellList;
    SearcType selecttingType = SearcType::NearBy;
};

} // namespace yondel
