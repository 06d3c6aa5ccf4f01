#include "social/party/tabs/ui_field_party_part_ivite.h"

#include "items/icons/ui_item_data_icon.h"
#include "social/party/field_party_model.h"
#include "ui/widgets.h"

namespace yondel {

void UIFieldPartyPartIvite::ChangeSlectedType(SearcType type, bool refreshForce)
{
    if (std::exchange(selecttingType, type) == type && !refreshForce) return;
    UIUtility::SetActive(nearByBtnObj, type == SearcType::NearBy);
    UIUtility::SetActive(guildBtnObj, type == SearcType::Guild);
    UIUtility::SetActive(friendBtnObj, type == SearcType::Friend);
    const FieldPartyModel& model = FieldPartyModel::Get();
    const auto candidates = type == SearcType::NearBy  ? model.GetAreaPlayerInfoAsPartyMemberInfo()
                            : type == SearcType::Guild ? model.GetPalyerFromGuildAsPartyMemberInfo()
                                                       : model.GetPalyerFromFriendAsPartyMemberInfo();
    cellList.Fill(uITable, otherPlayerCellTemplate, candidates, [this](auto& cell, const auto& candidate) {
        cell.ShowCandidate(candidate);
        cell.RequestActionInvite = [this](const FieldPartyMemberInfo& member) { ActionRequestInvite(member); };
    });
}

void UIFieldPartyPartIvite::ActionRequestInvite(const FieldPartyMemberInfo& member)
{
    FieldPartyModel::Get().RequestInvite(
        member.Name, member.AccountId, WhileAlive(WhileHearing(), [this] { OnClickUpdate(); }));
}

} // namespace yondel
