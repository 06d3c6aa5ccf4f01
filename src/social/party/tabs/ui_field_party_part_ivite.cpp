/*
 * Fills the invitation list with nearby players, guild members or friends, all converted by the
 * model to the same member type so that one cell template serves them. Choosing a source and
 * refreshing it share one path, ChangeSlectedType. An invitation goes from the cell to the model,
 * whose callback refreshes the current source.
 */
#include "social/party/tabs/ui_field_party_part_ivite.h"

#include "items/icons/ui_item_data_icon.h"
#include "social/party/field_party_model.h"
#include "ui/widgets.h"

namespace yondel {

void UIFieldPartyPartIvite::ChangeSlectedType(SearcType type, bool refreshForce)
{
    // Stores the new type and compares the old one. From NearBy, a click on Guild gives true; a
    // second click gives false and, unless forced, ends at the next line.
    const bool isOther = std::exchange(selecttingType, type) != type;
    if (!isOther && !refreshForce) return;
    // Only a change of source empties the list beforehand; a refresh goes straight to Refill.
    if (isOther) cellList.Clear();
    UIUtility::SetActive(nearByBtnObj, type == SearcType::NearBy);
    UIUtility::SetActive(guildBtnObj, type == SearcType::Guild);
    UIUtility::SetActive(friendBtnObj, type == SearcType::Friend);
    const FieldPartyModel& model = FieldPartyModel::Get();
    cellList.Refill(uITable, otherPlayerCellTemplate,
        type == SearcType::NearBy  ? model.GetAreaPlayerInfoAsPartyMemberInfo()
        : type == SearcType::Guild ? model.GetPalyerFromGuildAsPartyMemberInfo()
                                   : model.GetPalyerFromFriendAsPartyMemberInfo(),
        [this](UIFieldPartyMemberInfo& cell, const FieldPartyMemberInfo& candidate) {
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
