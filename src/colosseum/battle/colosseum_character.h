#pragma once
#include "characters/models/player/player_character.h"
#include "protocol/structs.h"

namespace yondel {

class ColosseumObjectData;

/// Builds a character of the colosseum.
class ColosseumCharacter final : public PlayerCharacter {
public:
    explicit ColosseumCharacter(const colosseum_characterinformation_struct& info);
    /// Builds a character who is summoned or belongs to the map.
    explicit ColosseumCharacter(const battle_characterinformation_struct& info);

    /// False if the master data lack the character. Then none of the functions below may be called.
    bool CanMake() const { return charaData != nullptr; }
    Routine PreloadAsync();
    /// Makes an object that can receive the server's messages before the character is loaded.
    static ColosseumObjectData& MakeRoot(std::uint32_t objectId, std::uint32_t teamId);
    /// Sets the character's data and actions, which is all that a card needs.
    void Initialize(ColosseumObjectData& data, const colosseum_use_team_struct& slot = {});
    /// Adds the body and the states; the model follows a little later.
    void Embody(ColosseumObjectData& data);

    std::shared_ptr<ActionBase> CreateCharacterAction() override;

private:
    colosseum_characterinformation_struct record;
    Row<CharacterData> charaData;
    bool isSummon = false;
};

/// The master data for the code and gender of a server's record.
Row<CharacterData> CharacterDataOf(const colosseum_characterinformation_struct& record);

} // namespace yondel
