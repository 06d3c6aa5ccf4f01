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

} // namespace yondel
