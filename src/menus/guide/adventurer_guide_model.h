#pragma once
#include "core/shared.h"
#include "masterdata/records.h"
#include "net/hearing.h"
#include "protocol/forward.h"

namespace yondel {

/// A goal of the adventurers' guide, and how the player stands with it.
class AdventurerGuideInfo {
public:
    enum class TabType { Other, Character, Travel };
    explicit AdventurerGuideInfo(Row<AdventurerGuideData> data);

    Row<AdventurerGuideData> Data;
    bool IsClear = false;
    /// Not an open goal of a hero whom he doesn't have.
    bool IsVisible = false;
    bool IsRewardRecived() const;
    bool IsAlreadyLooked() const;

    bool CanRewardRecived() const { return IsClear && !IsRewardRecived(); }
    bool IsShowNewBadge() const { return IsVisible && !IsClear && !IsAlreadyLooked() && !IsRewardRecived(); }
    TabType GetTabType() const { return Data->characterCode != 0 ? TabType::Character : TabType(Data->tabCategory); }
    std::vector<Row<QuestRewardData>> GetRewardsData() const;

    /// Looks anew at what the player has, and answers IsClear.
    bool UpdateCleared();
    void SetAlreadyLookedFlag();
};

/// Small goals with a bounty each. The client sees whether one is met; the server pays.
class AdventurerGuideModel : public ListeningModel {
public:
    static AdventurerGuideModel& Get() { return GetModel<AdventurerGuideModel>(); }
    using Goals = std::vector<Shared<AdventurerGuideInfo>>;

    void InitializeData() { RefreshAdventurerGuideInfos(); }
    /// All are looked at anew; records from before are stale then.
    void RefreshAdventurerGuideInfos();
    /// In the order of the master data; none before the first refresh.
    const Goals& Infos() const { return goals; }
    Goals Where(const std::function<bool(const AdventurerGuideInfo&)>& test) const;
    Goals OfHero(std::uint64_t baseCharacterCode) const;

    /// One can be claimed, or is new.
    bool ClearedBadgeFlag() const;
    bool IsRewardRecived(std::uint64_t code) const;
    bool CanRewardRecived(std::uint64_t code) const;
    /// He has helped somebody since he logged in.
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
