#pragma once
#include "core/shared.h"
#include "masterdata/records.h"
#include "net/hearing.h"
#include "protocol/quests_forward.h"

namespace yondel {

/// A goal of the adventurers' guide, and the player's progress with it.
class AdventurerGuideInfo {
public:
    enum class TabType { Other, Character, Travel };
    explicit AdventurerGuideInfo(Row<AdventurerGuideData> data);

    Row<AdventurerGuideData> Data;
    bool IsClear = false;
    /// False for an open goal of a hero whom the player doesn't have. Not updated once the reward has been received.
    bool IsVisible = false;
    bool IsRewardRecived() const;
    bool IsAlreadyLooked() const;

    bool CanRewardRecived() const { return IsClear && !IsRewardRecived(); }
    bool IsShowNewBadge() const { return IsVisible && !IsClear && !IsAlreadyLooked() && !IsRewardRecived(); }
    TabType GetTabType() const { return Data->characterCode != 0 ? TabType::Character : TabType(Data->tabCategory); }
    std::vector<Row<QuestRewardData>> GetRewardsData() const;

    /// Checks the goal against what the player has now, and returns IsClear.
    bool UpdateCleared();
    void SetAlreadyLookedFlag();
};

/// The goals of the adventurers' guide. The client checks whether a goal is met; the server gives its reward.
class AdventurerGuideModel : public ListeningModel {
public:
    static AdventurerGuideModel& Get() { return GetModel<AdventurerGuideModel>(); }
    using Goals = std::vector<Shared<AdventurerGuideInfo>>;

    void InitializeData() { RefreshAdventurerGuideInfos(); }
    /// Rebuilds and checks all goals. Records that were fetched before aren't updated any more.
    void RefreshAdventurerGuideInfos();
    /// In the order of the master data. Empty before the first refresh.
    const Goals& Infos() const { return goals; }
    Goals Where(const std::function<bool(const AdventurerGuideInfo&)>& test) const;
    Goals OfHero(std::uint64_t baseCharacterCode) const;

    /// Whether any goal can be claimed or is new.
    bool ClearedBadgeFlag() const;
    bool IsRewardRecived(std::uint64_t code) const;
    bool CanRewardRecived(std::uint64_t code) const;
    /// Whether the player has helped another player since the login.
    bool IsHelpSupported = false;

    void RequestAdventurerGuideBounty(std::uint64_t code);
    static std::string GetShortTitleText(const AdventurerGuideData& data);
    static std::string GetTitleText(const AdventurerGuideData& data);

    Event<const AdventurerGuideInfo&> OnUpdateAdventurerInfo;
    Event<> OnRefreshAdventureGuideInfoList, OnRewardWindowClose;

private:
    void Listen() override;
    void OnBounty(const A2C_response_adventurer_guide_bounty& reply);
    Shared<AdventurerGuideInfo> FindGoal(std::uint64_t code) const;

    Goals goals;
};

} // namespace yondel
