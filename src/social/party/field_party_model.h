#pragma once
#include "net/hearing.h"
#include "protocol/forward.h"
#include "social/party/field_party_info.h"

#include "engine/event.h"
#include "engine/routine.h"

#include <functional>
#include <memory>

namespace yondel {

/// Players who travel the field together: the player's own party, those that he could join, and invitations.
class FieldPartyModel final : public ListeningModel {
public:
    /// Each message makes a new record: one that is kept doesn't change.
    using Party = std::shared_ptr<const FieldPartyInfo>;
    using Members = std::vector<FieldPartyMemberInfo>;
    /// Told once whether a request has done what was asked; also when the server keeps silent.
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
    /// The menus offer parties.
    bool IsPartyEnabled() const;
    Event<> onJoinStateChanged;
    /// The first with every change, the second only with what the server tells.
    Event<const Party&> ActionUpdatePartyInfo, ActionUpdatePartyInfoFieldMenu;
    /// Of the field map's IconType.
    static constexpr int otherPlayerIcon = 3, partyMemberIcon = 4;
    Event<std::uint32_t /*account*/, int /*icon*/> OnChangeFieldIcon;

    // Requests. Without a connection they answer false, and nobody is told anything.
    bool SendRequestGetSelfPartyInfo(Outcome then = {});
    bool SendRequestCreateParty(
        const std::string& name, std::uint32_t optionFlag, FieldPartyPurposeType purpose, Outcome then = {});
    bool SendRequestChangeParam(
        const std::string& name, std::uint32_t optionFlag, FieldPartyPurposeType purpose, Outcome then = {});
    bool SendRequestRemoveMember(std::uint32_t accountId, Outcome then = {});
    /// The other one counts as the leader at once, until that is refused.
    bool SendRequestChangeLeader(std::uint32_t accountId, Outcome then = {});
    /// The party is dropped at once.
    bool SendRequestLeaveParty();
    /// Of the latest request that is not answered yet.
    std::optional<ModelProcess> runingProcess() const;
    bool IsRunning(ModelProcess process) const;
    /// Nobody waits for the requests about the own party any more. An invitation goes on.
    void ClearProcess();

    // Other parties.
    std::vector<Party> fieldPartyInfoList; // of the last search, the largest first
    bool SendRequestGetPartyList(std::uint64_t count, Outcome then = {});
    /// `onResponse` gets no party when there is none any more.
    void SendRequestGetOtherPartyInfo(std::uint32_t partyId, std::function<void(const Party&)> onResponse);
    /// The game shows that it waits.
    bool SendRequestWantToJoint(std::uint32_t partyId, Outcome then);
    /// The same once the player has confirmed it.
    static void RequestJoinToParty(const Party& party, Outcome then);

    // Invitations.
    InviteState inviteState = InviteState::Noth;
    Party pushInvitePartyInfo; // of the latest one that has come
    /// Asks a player to join, shows that it waits, and tells what he has said.
    void RequestInvite(const std::string& userName, std::uint32_t accountId, std::function<void()> onFailed);
    bool SendRequestInviteAnswer(bool accepts);
    // Who could be invited. When there is nobody the player is told so.
    Members GetAreaPlayerInfoAsPartyMemberInfo() const;
    Members GetPalyerFromGuildAsPartyMemberInfo() const;
    Members GetPalyerFromFriendAsPartyMemberInfo() const;

    // The answer to a battle that a member has met.
    void RequestEncountPartyMember(std::uint32_t accountId, std::uint32_t battleId, bool accepted, std::uint32_t team);
    void SendPopEncountRegulationBattlePartyMember(
        std::uint32_t accountId, std::uint32_t battleId, bool join, const battleformation_struct& team);

    // The purposes, and those of them that the player looks for.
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

    // The search that the game makes by itself. Level 0 is never.
    static int GetPartyAnounceTimeSetting();
    static bool SetPartyAnounceTimeSetting(int level);
    /// Seconds since the last one.
    std::int64_t GetNextAnouncedTimePassed() const;
    /// `onResult` is told whether there is a party of the kind that the player looks for.
    void RequestPartyListByAuto(std::function<void(bool)> onResult);

    /// What has been asked in the field ends with it, untold.
    void OnRemoveReceiver() override;

private:
    static constexpr float patience = 10; // seconds

    /// A request until its handler, the party's new state or the clock ends it.
    struct Pending {
        ModelProcess process;
        Outcome then;
        std::function<bool(const FieldPartyInfo&)> isShownBy{};
        float limit = patience;
    };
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
    Party otherParty;                          // the last one that was asked about
    std::vector<std::uint32_t> memberListPrev; // whom the map shows as members
    bool isToldAsJoined = false;               // by onJoinStateChanged
    bool confirmingWantToJoinParty = false;
    std::uint64_t LastAnouncedTime = 0; // seconds
};

} // namespace yondel
