#pragma once
#include "core/common.h"
#include "engine/event.h"

namespace yondel {

class CharacterInventoryInfo;

/// Marks on the menus where there is something new.
class BadgeManager : public ManagerBase<BadgeManager> {
public:
    void InitializeManager();
    void FinalizeManager();
    /// The whole inventory has come after a login.
    void OnResponseInventoryFromInitializeData();
    /// The player has seen this one; without a manager nothing is marked.
    static void CheckYondelPart(std::uint32_t serial);
    static void CheckYondelFacility(std::uint32_t serial);
    bool ContainsCheckedYondelPart(std::uint32_t serial) const;
    Event<std::uint32_t /*serial; 0: any*/> OnUpdateNewYondelParts;
    int ConvertAnimaToCharacterCount() const;
    bool CanLimitBreak(const CharacterInventoryInfo& character) const;
    /// Whether the player has something better for this slot than what the character wears.
    bool HasUpperRankEquipment(const CharacterInventoryInfo& character, int slot) const;
    // Whether a button of the menus has a mark.
    bool CheckGameMenu() const;
    bool CheckCharacterMenu() const;
    bool CheckGuildMenu() const;
    bool ExistsAchievementMenuBadge() const;
    bool CheckOthersMenu() const;
    bool ExistsUnconfirmedFlagGacha() const;
    Event<> OnUpdateNewCharacters;
    Event<> OnUpdateCharacters;
    Event<> OnUpdateEquipments;
    Event<> OnUpdateGuildInfo;
    Event<> OnUpdateUnReceipt;
    Event<> OnUpdateFlagGacha;
    void RequestGuildLog();
    void RequestGuildRequestData();
    std::uint32_t ReceivablePresentCount() const;
    Event<> ReceivablePresentCountUpdate;
    bool IsEvolvableCharacter(const CharacterInventoryInfo& character) const;
    bool IsCharacterCampaignTarget(std::uint64_t libraryCode) const;
    /// By the number of the character window's tab.
    void UpdateCampaignTarget(int tab);
    bool HasCharacterStoryReward(std::uint64_t baseCharacterCode) const;
    bool HasNewCrossStory(std::uint64_t baseCharacterCode) const;
    // Characters that the player has seen.
    bool ContainsCheckedCharacter(std::uint64_t baseCharacterCode) const;
    void CheckCharacter(std::uint64_t baseCharacterCode);
    void CheckAllCharacter();
    void CheckUnnecessaryNewBadgeCharacter();
    int NewCharactersCount() const;
    int EvolvableCharacteCount() const;
    int LimitBreakableCharacterCount() const;
    bool HavingUpperEquipmentCharacter() const;
    /// Another player's characters are shown, which have no badges.
    bool IsReplay = false;
};

} // namespace yondel
