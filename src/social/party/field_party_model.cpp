#include "social/party/field_party_model.h"

#include "engine/log.h"

#include <algorithm>

namespace yondel {

void FieldPartyModel::OnSetupReceiver() { NOT_BUILT_YET(); }
void FieldPartyModel::OnRemoveReceiver() { NOT_BUILT_YET(); }

bool FieldPartyModel::IsInSameParty(std::uint32_t accountId) const
{
    return fieldPartyInfo && std::ranges::find(fieldPartyInfo->PartyMemberList, accountId,
                                 &FieldPartyMemberInfo::AccountId) != fieldPartyInfo->PartyMemberList.end();
}
bool FieldPartyModel::IsPartyEnabled() const { NOT_BUILT_YET(true); }
bool FieldPartyModel::IsExistPartyPurpose(FieldPartyPurposeType) const { NOT_BUILT_YET(true); }

void FieldPartyModel::SendRequestGetOtherPartyInfo(
    std::uint32_t, const std::function<void()>&, std::function<void(const std::shared_ptr<const FieldPartyInfo>&)>)
{
    NOT_BUILT_YET();
}
void FieldPartyModel::SendRequestGetSelfPartyInfo() { NOT_BUILT_YET(); }
bool FieldPartyModel::IsLeader() const { NOT_BUILT_YET(false); }
int FieldPartyModel::GetFieldPartyMemberCount() const
{
    return fieldPartyInfo ? static_cast<int>(fieldPartyInfo->PartyMemberList.size()) : 0;
}
int FieldPartyModel::FieldPartyMaxMembersCount() const { NOT_BUILT_YET(0); }
void FieldPartyModel::RequestInvite(const std::string&, std::uint32_t, std::function<void()>) { NOT_BUILT_YET(); }
Row<CharacterData> FieldPartyMemberInfo::GetMemberAsCharacter() const { NOT_BUILT_YET({}); }

} // namespace yondel
