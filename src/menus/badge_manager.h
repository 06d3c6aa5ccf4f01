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
};

} // namespace yondel
