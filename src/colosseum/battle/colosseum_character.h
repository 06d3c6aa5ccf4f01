#pragma once
#include "characters/models/player/player_character.h"
#include "protocol/structs.h"

namespace yondel {

class ColosseumObjectData;

/// Builds a character of the colosseum.
class ColosseumCharacter final : public PlayerCharacter {
public:
    explicit ColosseumCharacter(const colosseum_characterinformation_struct& info);
    /// One who is summoned, or whom the map brings.
    explicit ColosseumCharacter(const battle_characterinformation_struct& info);

    /// False for one whom the master data don't know. The steps below are only for the others.
    bool CanMake() const { return charaData != nullptr; }
    Routine PreloadAsync();
    /// What can take the server's notices before the rest of him is there.
    static ColosseumObjectData& MakeRoot(std::uint32_t objectId, std::uint32_t teamId);
    /// His data and actions. A card needs no more.
    void Initialize(ColosseumObjectData& data, const colosseum_use_team_struct& slot = {});
    /// His body and states; the model comes a little later.
    void Embody(ColosseumObjectData& data);

    std::shared_ptr<ActionBase> CreateCharacterAction() override;

private:
    colosseum_characterinformation_struct record;
    Row<CharacterData> charaData;
    bool isSummon = false;
};

/// The row for a record's code and gender.
Row<CharacterData> CharacterDataOf(const colosseum_characterinformation_struct& record);

} // namespace yondel
