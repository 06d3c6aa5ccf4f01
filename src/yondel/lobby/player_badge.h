#pragma once
#include "core/yondel_behaviour.h"
#include "masterdata/records.h"
#include "ui/forward.h"

namespace yondel {

/// The badge that a player wears.
class UIYondelBattlePlayerBadge final : public YondelBehaviour {
public:
    using OnTap = std::function<void(UIYondelBattlePlayerBadge&)>;
    /// Without a badge, an empty place is shown, which can still be tapped.
    void Setup(Row<YondelBattleBadgeData> badgeData, OnTap onClick = {});
    void Setup(std::uint64_t badgeCode, OnTap onClick = {});
    std::uint64_t Code() const { return code; }
    void OnClickBadge() { SafeInvoke(onClickThis, *this); }

private:
    Field<Ref<UISprite>> badgeBGSprite{"badgeBGSprite"};
    Field<Ref<UIIcon>> badgeIcon{"badgeIcon"};
    Handlers<&UIYondelBattlePlayerBadge::OnClickBadge> handlers;
    OnTap onClickThis;
    std::uint64_t code = 0;
};

/// Base of the cells that show a player of a battle or a room.
class YondelBattlePlayerCell : public YondelBehaviour {
public:
    /// Shows the name without parsing markup, since it comes from another player.
    static void ShowName(const Ref<UILabel>& label, std::string_view name);
    /// Shows the comment of a room or team, in which the server may use text commands for names.
    static void ShowRoomComment(const Ref<UILabel>& label, std::string_view comment);

protected:
    void ShowPlayer(std::uint32_t worldId, std::string_view name, std::uint64_t badgeCode);
    void ShowWorld(std::uint32_t worldId);

    Field<Ref<UILabel>> nameLabel{"nameLabel"}, worldNameLabel{"worldNameLabel"};
    Field<Ref<UIYondelBattlePlayerBadge>> playerBadge{"playerBadge"};
};

} // namespace yondel
