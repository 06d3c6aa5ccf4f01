#pragma once
#include "core/common.h"
#include "core/lent.h"
#include "net/hearing.h"

namespace yondel {

class CharacterInventoryInfo;

/// Decides where the menus mark something as new. Each answer is computed when asked for; the events tell when to ask
/// again. What the player has seen is stored on this device, for each account.
class BadgeManager : public ManagerBase<BadgeManager>, public Listening {
public:
    void InitializeManager() { OnSetupReceiver(); }
    void FinalizeManager();

    // Marks on the buttons of the field menu.
    bool CheckGameMenu() const;
    bool CheckCharacterMenu() const;
    bool CheckGuildMenu() const;
    bool CheckFriendMenu() const;
    bool CheckOthersMenu() const { return CheckFriendMenu(); }

    // Marks for new and improvable characters.
    Event<> OnUpdateNewCharacters, OnUpdateEquipments, OnUpdateCharacters;
    /// True while the characters of a replay are shown. The questions about better equipment and about stories, and the
    /// counts of new, evolvable and limit-breakable characters, then find nothing; all others ignore it.
    Lent<bool> IsReplay;
    int NewCharactersCount() const;
    bool HasNewCharacter() const;
    bool ContainsCheckedCharacter(std::uint64_t baseCharacterCode) const;
    void CheckCharacter(std::uint64_t baseCharacterCode);
    void CheckAllCharacter();
    /// Marks characters that the player has already developed, perhaps on another device, as seen.
    void CheckUnnecessaryNewBadgeCharacter();
    /// Whether the player has something rarer for this slot than what the character wears.
    bool HasUpperRankEquipment(const CharacterInventoryInfo& character, int slot) const;
    bool HasUpperEquipmentCharacter() const;
    bool HavingUpperEquipmentCharacter() const { return HasUpperEquipmentCharacter(); }
    bool IsEvolvableCharacter(const CharacterInventoryInfo& character) const;
    bool HasEvolvableCharacter() const;
    int EvolvableCharacteCount() const;
    bool CanLimitBreak(const CharacterInventoryInfo& character) const;
    bool HasLimitBreakableCharacter() const;
    int LimitBreakableCharacterCount() const;
    int ConvertAnimaToCharacterCount() const;
    bool HasCharacterStoryReward(std::uint64_t baseCharacterCode) const;
    bool HasNewCrossStory(std::uint64_t baseCharacterCode) const;

    /// Looks up the campaigns for this tab of the character window, unless it is already the current tab.
    void UpdateCampaignTarget(int tab);
    bool IsCharacterCampaignTarget(std::uint64_t baseCharacterCode) const;
    const std::vector<std::uint64_t>& CurrentTabCampaignTargetList() const { return currentTabCampaignTargetList; }

    // Marks for new yondel parts and facilities. The static methods do nothing without a manager.
    Event<> OnUpdateNewYondelFacilities, OnUpdateNewYondelFacilityShopData;
    Event<std::uint32_t /*serial; 0: any*/> OnUpdateNewYondelParts;
    int NewYondelPartsCount() const;
    bool ContainsCheckedYondelPart(std::uint32_t serial) const;
    bool ContainsCheckedYondelFacility(std::uint32_t serial) const;
    bool ContainsCheckedYondelFacilityShopData(std::uint64_t itemCode) const;
    static void CheckYondelPart(std::uint32_t serial);
    static void CheckYondelFacility(std::uint32_t serial);
    static void CheckYondelFacilityShopData(std::uint64_t itemCode);
    /// Call when the whole inventory has arrived. What this device's first inventory contains counts as seen.
    void OnResponseInventoryFromInitializeData();

    // Marks for news of the guild.
    Event<> OnUpdateGuildInfo;
    std::uint64_t GuildLogLastUpdatedAt = 0; // seconds
    bool CheckCanGuildLogin() const;
    bool CheckGuildLogUnread() const;
    bool CheckSupportFeedExists() const;
    int CheckNewGuildRequest() const;
    int CheckNewGuildInviteRequest() const;
    void RequestGuildLog() const;
    void RequestGuildRequestData() const;

    // Marks for achievements, presents and lotteries.
    Event<> OnUpdateUnReceipt, ReceivablePresentCountUpdate, OnUpdateFlagGacha;
    std::uint32_t UnReceiptCount() const;
    /// The same as UnReceiptCount for every category, since AchievementModel keeps only one count.
    std::uint32_t UnReceiptCountCategory(int /*category*/) const { return UnReceiptCount(); }
    bool ExistsAchievementMenuBadge() const { return UnReceiptCount() != 0; }
    void RequestUnReceipt() const { OnUpdateUnReceipt(); }
    int ReceivablePresentCount() const;
    bool ExistsUnconfirmedFlagGacha() const { return hasUnconfirmedFlagGacha; }

private:
    void Listen() override;
    template <class Test> void CheckCharacters(Test isSeen);

    std::optional<int> currentTab;
    std::vector<std::uint64_t> currentTabCampaignTargetList;
    bool hasUnconfirmedFlagGacha = false;
};

} // namespace yondel
