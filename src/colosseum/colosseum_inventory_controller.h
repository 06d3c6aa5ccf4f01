#pragma once
#include "colosseum/battle/colosseum_object_data.h"

#include "engine/routine.h"

#include <deque>

namespace yondel {

class CharacterObjectRootController;
class ColosseumBattle;
class YondelPartsBattleData;

enum class WeakType;

/// The cards of a colosseum battle, all units on its map, and the elixir that pays for the cards.
class ColosseumInventoryController {
public:
    explicit ColosseumInventoryController(ColosseumBattle& battle);
    ~ColosseumInventoryController();

    // Other parts of the game use the static functions. Outside of a battle these functions do nothing.
    /// Makes a new character from the card whose data the object carries, for the player to place.
    static SceneObject* CreateCharacter(const SceneObject& card);
    /// The units of both teams.
    static std::vector<BattleObjectData*> CreatedCharacters();
    static void RemoveCreatedCharacter(YondelObjectData& character);
    static void MakeDamage(int damage, WeakType weakType, Vec3 point, BattleObjectData& target);
    static void MakeRecovery(int recovery, Vec3 point, BattleObjectData& target);

    // The entry into a battle calls these functions, one after the other.
    Routine CreateAll(
        std::vector<colosseum_characterinformation_struct> characters, std::vector<colosseum_use_team_struct> slots);
    Routine CreateAllEnemy(std::vector<colosseum_characterinformation_struct> characters);
    Routine CreateYundel(std::vector<battle_yondel_struct> yondels);

    /// The card in a slot of a team's deck; null for an empty slot.
    ColosseumObjectData* GetCharacterInfo(std::uint32_t teamId, std::uint32_t slotId) const;
    std::vector<BattleObjectData*> GetAllColosseumObjectData(std::uint32_t teamId) const;

    std::uint32_t MaxElixir = 0;
    std::uint32_t Elixir(std::uint32_t teamId) const { return elixir[teamId != 1]; }
    void SetElixir(std::uint32_t team1, std::uint32_t team2)
    {
        elixir = {std::min(team1, MaxElixir), std::min(team2, MaxElixir)};
    }
    void UseElixir(std::uint32_t teamId, std::uint32_t cost) { elixir[teamId != 1] -= std::min(cost, Elixir(teamId)); }

    /// Makes a character of the player's team without an id. AddCreatedCharacter then puts them on the map.
    ColosseumObjectData& CreateNonObjectIDCharacter(const ColosseumObjectData& card);
    void AddCreatedCharacter(BattleObjectData& character);
    BattleObjectData* GetRemoteCharacter(std::uint32_t objectId) const;
    /// The unit or part of a yondel with this id; null if there is none.
    BattleObjectData* GetActor(std::uint32_t objectId) const;
    BattleObjectData* GetYondel(std::uint32_t teamId) const;

    // These functions handle the server's messages about units.
    void SetObjectIDMatchingCardSlotNumber(const colosseum_create_character_struct& entry);
    void PopBattleCharacter(const battle_characterinformation_struct& entry);
    void PopBattleGimmick(const battle_gimmick_struct& entry, bool isSpecial);
    /// Ends the wait of a character who has been placed.
    void StartCharacter(std::uint32_t objectId);

    // The last message of each kind for units that haven't been created yet.
    std::map<std::uint32_t, battle_move_struct> moveDictionary;
    std::map<std::uint32_t, battle_move_cancel_struct> cancelDictionary;

private:
    bool IsFull() const;
    Routine CreateCard(
        colosseum_characterinformation_struct character, colosseum_use_team_struct slot, std::uint32_t teamId);
    void BindPlaced(const colosseum_create_character_struct& entry);
    void CreateNamed(const colosseum_create_character_struct& entry);
    void Confirm(ColosseumObjectData& character);
    Routine RunPops();
    Routine Pop(Ref<ColosseumObjectData> character, battle_characterinformation_struct entry);
    Routine MakeGimmick(battle_gimmick_struct entry, bool isSpecial);
    void PutOnMap(BattleObjectData& unit, const battle_baseinformation_struct& information);

    ColosseumBattle& battle;
    Ref<CharacterObjectRootController> root; // also runs the routines that create units
    std::vector<Ref<ColosseumObjectData>> cards;
    std::vector<Ref<BattleObjectData>> CreatedCharacterInventory;
    std::array<std::uint32_t, 2> elixir{};
    std::deque<Routine> CreatePopCharacterFunctions;
    Running runningPopCharacterFunction;
};

} // namespace yondel
