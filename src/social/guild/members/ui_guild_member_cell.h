#pragma once
#include "core/shared.h"
#include "core/yondel_behaviour.h"
#include "social/guild/guild_records.h"
#include "ui/forward.h"

namespace yondel {

class UIRarityStarsGrid;

/// A member or a possible member, with buttons for what the player can do.
class UIGuildMemberCell : public YondelBehaviour {
public:
    /// The first four types show a member.
    enum class CellType {
        Member,
        MemberMaintenance,
        MasterChange,
        OtherGuildMember,
        Apply,
        Invite,
        InviteSearch,
        InviteConfirm
    };
    void SetUp(const Shared<GuildMemberInfo>& member, CellType type);
    void SetUp(const Shared<GuildRequestInfo>& candidate, CellType type);
    /// Works even if the giver has left the guild since.
    void SetUpGift(const GuildItemRequestHistoryInfo& gift);

    void OnClickDetail();
    void OnClickExpulsion();
    void OnClickAuthLevelUpdate();
    void OnClickMasterChange();
    void OnClickInviteCnacel();
    void OnClickRequestApply();
    void OnClickRequestDeny();
    void OnClickInvite();

private:
    void ShowMember(const GuildMemberInfo* member);
    void ShowButtons(std::optional<CellType> type);

    Field<Ref<UIItemDataIcon>> leaderIcon{"memberLeaderIcon"}, giftIcon{"giftIcon"};
    Field<Ref<UISprite>> rankIcon{"memberRankIcon"};
    Field<Ref<UILabel>> nameLabel{"memberNameLabel"}, rankLabel{"memberRankLabel"},
        lastLoginLabel{"memberLastLoginLabel"}, helpLabel{"memberTotalHelpLabel"},
        duelLabel{"memberTotalGuildDuelLabel"}, presentLabel{"memberTotalPresentLabel"},
        contributeLabel{"memberTotalContributeLabel"}, guildLabel{"outsiderBelongGuildLabel"},
        messageLabel{"outsiderMessageLabel"};
    Field<Ref<SceneObject>> memberInfoContainer{"memberInfoContainer"}, outsiderInfoContainer{"outsiderInfoContainer"};
    // The buttons for each type of cell. UIGuildMemberSmallCell has none of them.
    Field<Ref<SceneObject>> maintenanceButtons{"memberMaintenanceButtonContainer"},
        masterChangeButtons{"masterChangeButtonContainer"}, applyButtons{"applyRequestButtonContainer"},
        inviteButtons{"inviteRequestButtonContainer"}, giftContainer{"itemSupportResultContainer"};
    Field<Ref<UIButton>> detailButton{"detailButton"}, InviteButton{"InviteButton"};
    Field<Ref<UIRarityStarsGrid>> rarityStars{"rarityStars"};
    Handlers<&UIGuildMemberCell::OnClickDetail, &UIGuildMemberCell::OnClickExpulsion,
        &UIGuildMemberCell::OnClickAuthLevelUpdate, &UIGuildMemberCell::OnClickMasterChange,
        &UIGuildMemberCell::OnClickInviteCnacel, &UIGuildMemberCell::OnClickRequestApply,
        &UIGuildMemberCell::OnClickRequestDeny, &UIGuildMemberCell::OnClickInvite>
        handlers;

    std::uint32_t accountId = 0;
    Shared<GuildRequestInfo> requestInfo;
};

/// A cell without buttons, for dialogs about one member.
class UIGuildMemberSmallCell : public UIGuildMemberCell {};

} // namespace yondel
