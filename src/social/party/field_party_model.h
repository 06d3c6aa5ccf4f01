#pragma once
#include "core/common.h"
#include "masterdata/records.h"

#include "engine/event.h"

#include <functional>
#include <memory>
#include <string>
#include <vector>

namespace yondel {

/// What a field party is formed for: one bit each.
enum class FieldPartyPurposeType : std::int32_t {
    TYPE_1 = 1,
    TYPE_2 = 2,
    TYPE_3 = 4,
    TYPE_4 = 8,
    TYPE_5 = 16,
    TYPE_6 = 32,
    ALL = 63,
};

struct FieldPartyMemberInfo {
    std::uint32_t AccountId = 0;
    Row<CharacterData> GetMemberAsCharacter() const;
};

struct FieldPartyInfo {
    std::uint32_t PartyId = 0;
    FieldPartyPurposeType PartyPurposeType = FieldPartyPurposeType::ALL;
    bool IsPublicParty = false, IsPartyFull = false;
    std::vector<FieldPartyMemberInfo> PartyMemberList;
    std::uint32_t LeaderId = 0;
};

/// Players who travel the field together.
class FieldPartyModel : public Model {
public:
    static FieldPartyModel& Get() { return GetModel<FieldPartyModel>("FieldParty"); }
    void OnSetupReceiver();
    void OnRemoveReceiver();

    std::shared_ptr<const FieldPartyInfo> fieldPartyInfo; // none outside of a party
    bool isJoiningParty() const { return fieldPartyInfo != nullptr; }
    Event<> onJoinStateChanged, onPartySearchFilterChanged;

    bool IsInSameParty(std::uint32_t accountId) const;
    /// The menus offer parties.
    bool IsPartyEnabled() const;
    /// Among those that the player looks for.
    bool IsExistPartyPurpose(FieldPartyPurposeType purpose) const;
    /// `onResponse` gets no party when there is none any more.
    void SendRequestGetOtherPartyInfo(std::uint32_t partyId, const std::function<void()>& onSend,
        std::function<void(const std::shared_ptr<const FieldPartyInfo>&)> onResponse);
    void SendRequestGetSelfPartyInfo();
    bool IsLeader() const;
    int GetFieldPartyMemberCount() const;
    int FieldPartyMaxMembersCount() const;
    /// Asks a player to join, and tells what he said. `onFailed` runs once the player has read that he won't.
    void RequestInvite(const std::string& userName, std::uint32_t accountId, std::function<void()> onFailed);
    Event<const std::shared_ptr<const FieldPartyInfo>&> ActionUpdatePartyInfoFieldMenu;
};

} // namespace yondel
