/*
 * Declares the window that shows the gifts received for a request. It takes no data from its
 * opener, since `Setup` reads the gifts from `GuildModel`.
 */
#pragma once
#include "social/guild/members/ui_guild_member_cell.h"
#include "ui/widget/carousel_list.h"
#include "ui/window/field_window.h"

namespace yondel {

/// Lists what the members have given for the player's request.
class UIGuildItemSupportResultWindow final : public FieldWindow {
public:
    // Closes the window at once if there are no gifts.
    void Setup();

private:
    Field<Ref<UIItemDataIcon>> uiIcon{"uiIcon"};
    Field<Ref<UIRarityStarsGrid>> rarityStars{"rarityStars"};
    Field<Ref<UILabel>> messageLabel{"messageLabel"};
    Field<Ref<CarouselTableView>> uiTable{"uiTable"};
    Field<Template<UIGuildMemberCell>> giverCell{"giverCell"};
    CarouselList<UIGuildMemberCell, GuildItemRequestHistoryInfo> cells;
};

} // namespace yondel
