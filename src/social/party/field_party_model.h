#pragma once
#include "net/hearing.h"
#include "protocol/battle_forward.h"
#include "protocol/social_forward.h"
#include "protocol/structs_forward.h"
#include "social/party/field_party_info.h"

#include "engine/event.h"
#include "engine/routine.h"

#include <functional>
#include <memory>

namespace yondel {

/// Parties of players who travel the field together: the player's own, those that the player can join, and invitations.
class FieldPartyModel final : public ListeningModel {
public:
    /// Each update makes a new record, so a stored one never changes.
    using Party = std::shared_ptr<const FieldPartyInfo>;
    using Members = std::vector<FieldPartyMemberInfo>;
    /// Called once with whether the request has succeeded; false also after a timeout.
    using Outcome = std::function<void(bool success)>;
    enum class ModelProcess {
        Inviting,
        Kicking,
        ParamChanging,
        LeaderChanging,
        Requesting,
        Creating,
        Joining,
        Searching,
        Viewing
    };
    enum class InviteState { TimeOut, Cancel, StatusError, Failed, Inviting, Successed, Noth };
    static constexpr std::uint64_t party_request_count = 10;

    static FieldPartyModel& Get() { return GetModel<FieldPartyModel>("FieldParty"); }
    FieldPartyModel();

    // The player's party.
    Party fieldPartyInfo; // none outside of a party
    bool isJoiningParty() const { return fieldPartyInfo != nullptr; }
    bool IsLeader() const;
    bool IsInSameParty(std::uint32_t accountId) const;
    const FieldPartyMemberInfo* GetSelfInfo() const;
    int GetFieldPartyMemberCount() const;
    int FieldPartyMaxMembersCount() const { return static_cast<int>(FieldPartyInfo::Places()); }
    bool ExistAllPartyMembersInSameArea() const;
    /// Whether the player has unlocked parties in the menus.
    bool IsPartyEnabled() const;
    Event<> onJoinStateChanged;
    /// The first is also raised for changes by the player, such as leaving; the second only for updates from the
    /// server.
    Event<const Party&> ActionUpdatePartyInfo, ActionUpdatePartyInfoFieldMenu;
    /// Values of the field map's MapIconType.
    static constexpr int otherPlayerIcon = 3, partyMemberIcon = 4;
    Event<std::uint32_t /*account*/, int /*icon*/> OnChangeFieldIcon;

    // Requests about the player's own party. Without a connection they return false and don't call `then`.
    bool SendRequestGetSelfPartyInfo(Outcome then = {});
    bool SendRequestCreateParty(
        const std::string& name, std::uint32_t optionFlag, FieldPartyPurposeType purpose, Outcome then = {});
    bool SendRequestChangeParam(
        const std::string& name, std::uint32_t optionFlag, FieldPartyPurposeType purpose, Outcome then = {});
    bool SendRequestRemoveMember(std::uint32_t accountId, Outcome then = {});
    /// `fieldPartyInfo` has the new leader at once, but no event is raised. A refusal undoes the change.
    bool SendRequestChangeLeader(std::uint32_t accountId, Outcome then = {});
    /// Drops the party at once, without waiting for a reply.
    bool SendRequestLeaveParty();
    /// The kind of the latest request that has no reply yet.
    std::optional<ModelProcess> runingProcess() const;
    bool IsRunning(ModelProcess process) const;
    /// Drops the callbacks of requests for the party's data, for new settings and for removing a member. Other requests
    /// stay open.
    void ClearProcess();

    // Parties that the player could join.
    std::vector<Party> fieldPartyInfoList; // from the last search, largest first
    bool SendRequestGetPartyList(std::uint64_t count, Outcome then = {});
    /// `onResponse` gets none if the party no longer exists or if the request times out.
    void SendRequestGetOtherPartyInfo(std::uint32_t partyId, std::function<void(const Party&)> onResponse);
    /// Shows the indicator until the reply.
    bool SendRequestWantToJoint(std::uint32_t partyId, Outcome then);
    /// Asks the player whether to join the party, and then requests it.
    static void RequestJoinToParty(const Party& party, Outcome then);

    // Invitations to and from the player.
    InviteState inviteState = InviteState::Noth;
    Party pushInvitePartyInfo; // the party of the latest invitation to the player
    /// Invites a player, shows that the game waits for the answer, and then shows the answer.
    void RequestInvite(const std::string& userName, std::uint32_t accountId, std::function<void()> onFailed);
    bool SendRequestInviteAnswer(bool accepts);
    // These methods return players who could be invited. They also tell the player if nobody near or in the guild can
    // be invited, or if the player has no friends.
    Members GetAreaPlayerInfoAsPartyMemberInfo() const;
    Members GetPalyerFromGuildAsPartyMemberInfo() const;
    Members GetPalyerFromFriendAsPartyMemberInfo() const;

    // The player's answer to whether they join the battle that another member has run into.
    void RequestEncountPartyMember(std::uint32_t accountId, std::uint32_t battleId, bool accepted, std::uint32_t team);
    void SendPopEncountRegulationBattlePartyMember(
        std::uint32_t accountId, std::uint32_t battleId, bool join, const battleformation_struct& team);

    // The purposes, and which of them the player searches for.
    static constexpr FieldPartyPurposeType purposes[] = {FieldPartyPurposeType::TYPE_1, FieldPartyPurposeType::TYPE_2,
        FieldPartyPurposeType::TYPE_3, FieldPartyPurposeType::TYPE_4, FieldPartyPurposeType::TYPE_5,
        FieldPartyPurposeType::TYPE_6};
    static std::string GetPurposeStringFromType(FieldPartyPurposeType purpose);
    static FieldPartyPurposeType GetPurposeTypeFromString(std::string_view text);
    std::vector<FieldPartyPurposeType> SelectingTypeList;
    bool IsExistPartyPurpose(FieldPartyPurposeType purpose) const;
    void UpdateList(std::vector<FieldPartyPurposeType> selection);
    void SetPartyPurposeAll();
    bool IsFilterEnable() const;
    Event<> onPartySearchFilterChanged;

    // The automatic search. Levels 1 to 3 set its interval; 0 and 4 turn it off.
    static int GetPartyAnounceTimeSetting();
    static bool SetPartyAnounceTimeSetting(int level);
    /// Seconds since the last automatic search.
    std::int64_t GetNextAnouncedTimePassed() const;
    /// `onResult` gets whether there is a party with a purpose that the player searches for.
    void RequestPartyListByAuto(std::function<void(bool)> onResult);

    /// Leaving the field drops all open requests without calling their callbacks.
    void OnRemoveReceiver() override;

private:
    struct Pending;
    template <class Request> bool Send(const Request& request, Pending wait);
    static Routine GiveUpLater(Ref<FieldPartyModel> model, std::weak_ptr<Pending> wait, float seconds);
    void Finish(const std::function<bool(const Pending&)>& which, bool success);
    void Finish(ModelProcess process, bool success);

    void Listen() override;
    void RecvUpdateParty(const field_party_struct& party);
    void RecvResposeGetPartyList(const A2C_response_party_list& reply);
    void RecvResponseCreateParty(const A2C_response_create_party& reply);
    void RecvResponseWantToJoinParty(const A2C_response_join_party& reply);
    void RecvPushInviteParty(const A2C_push_invite_party& push);
    void RecvpushPartyInviteResponse(const A2C_push_party_invite_response& push);
    void RecvResponseEncountPartyMember(const A2C_push_encount_party_member& push);
    void OnRecvEncountRegulationBattlePartyMember(const A2C_push_encount_regulation_battle_party_member& push);
    void UpdateModel(Party party);
    void ChangeFieldIcon();
    void FailInvitation(InviteState why);
    void EndInvitation(const std::string& userName, bool hasJoined, const std::function<void()>& onFailed);

    std::vector<std::shared_ptr<Pending>> pending;
    Party otherParty;                          // the last party that was requested by its id
    std::vector<std::uint32_t> memberListPrev; // accounts marked as members on the map
    bool isToldAsJoined = false;               // the state last reported by onJoinStateChanged
    bool confirmingWantToJoinParty = false;
    std::uint64_t LastAnouncedTime = 0; // seconds
};

} // namespace yondel
