#pragma once
#include "core/common.h"
#include "core/shared.h"
#include "protocol/forward.h"

namespace yondel {

class BattleObjectData;

class CharacterInventoryInfo;

/// The present battle of the colosseum.
class ColosseumManager : public ManagerBase<ColosseumManager> {
public:
    /// Forgets what was noted about the last battle.
    static void RefreshIDAndFlag();
    void InitializeManager();
    void OnUpdate();
    void FinalizeManager();
    static bool IsMyTeammate(std::uint32_t teamId);
    bool NeedsToReturnMenu() const;
    void ReopenColosseumMenu();
    /// When the battle began whose replay the player wants to share; 0: none.
    static inline std::uint64_t KeepColosseumStartDate = 0;
    /// For this access point, world and account.
    static std::string GetOwnReplayFileName(std::uint64_t startDate);
    /// Of its RootInventoryController; none for one that has not been made.
    static BattleObjectData* GetCreatedObjectData(std::uint32_t objectId);
    static colosseum_characterinformation_struct CharacterInformationOf(const BattleObjectData& objectData);
    bool IsReplay() const;
    /// Whom the player has chosen so far for a duel with lent characters.
    static std::vector<Shared<CharacterInventoryInfo>> GetSelectDuelTeamInventoryList(std::uint64_t regulationId);
    enum class MenuType { Colosseum, Duel, ColosseumEvent = 4, DuelEvent };
    /// The player is told when that mode is closed.
    static void RequestOpenMenu(MenuType type);
};

} // namespace yondel
