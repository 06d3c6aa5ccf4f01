#pragma once
#include "battle/formations/battle_formation.h"
#include "core/yondel_behaviour.h"
#include "masterdata/records.h"

namespace yondel {

class UITeamFormationCharacterList;

/// Where the player puts a team together.
class UITeamFormation : public YondelBehaviour {
public:
    enum class EditMode {
        Normal,
        DailyBoss,
        LegendaryBoss,
        Tower,
        ElementTower,
        Regulation,
        InstanceDungeon,
        InstanceDungeonField,
        WarDefense,
        WarAtk,
        ArenaAtk,
        ArenaDefense,
        EnemyView,
        Enigma,
        Raid
    };
    enum class EntoryStatus { None, Host, Guest, Memories, Raid };
    struct RegulationBattle {
        std::uint64_t regulationId = 0;
        EntoryStatus entoryStatus = EntoryStatus::None;
        std::uint32_t accountId = 0, battleId = 0;
        std::string monsterInfoTitle;
    };
    struct RaidBattle {
        Row<RaidData> raidData;
        std::uint32_t objectId = 0;
        bool canBattle = false;
    };
    /// What is edited; each mode fills what it needs.
    struct Editing {
        EditMode mode = EditMode::Normal;
        std::optional<BattleFormation> formation; // none: the player's ordinary one
        std::vector<FormationCharacterHpData> hpList;
        bool isLocal = false; // kept on the device
        std::optional<int> teamIndex;
        std::string deckName;
        std::function<void()> showEnemyInfo;
        RegulationBattle regulation;
        RaidBattle raid;
    };
    void SetUp(const Ref<UITeamFormationCharacterList>& list, const Editing& editing);
    void EndEdit();
    std::uint32_t DefaultSelectCharacter = 0;
    /// 0 when none is.
    std::uint32_t SelectedCharacterSerial() const;
    std::optional<std::uint32_t> RegularTeamFormationBattleId() const;
};

/// The characters from whom he chooses.
class UITeamFormationCharacterList : public YondelBehaviour {
public:
    void SetUp(UITeamFormation& view);
    /// As the character filter says.
    void UpdateCellsShowStatus();
};

} // namespace yondel
