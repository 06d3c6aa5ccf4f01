#pragma once
#include "battle/battle_object_data.h"
#include "protocol/structs.h"

namespace yondel {

class UIColosseumCharacterName;

/// A character of the colosseum: a card of a deck, or a unit on the map. Yondels and gimmicks use the classes of other
/// battles.
class ColosseumObjectData final : public BattleObjectData {
public:
    ColosseumObjectData(); // defined where its labels' classes are complete
    void Setup(Row<CharacterData> character, const colosseum_characterinformation_struct& record,
        const colosseum_use_team_struct& slot);
    /// A character whom the player has placed is pale until the server has given them an id.
    void SetConfirm(bool confirmed);
    bool IsConfirm() const { return isConfirm; }
    /// Whether the character may be placed anywhere on the map.
    bool HasFreeArea() const;
    /// Moves the character there at once, facing `direction`.
    void Place(Vec3 position, float direction);
    Row<PersonTableData> PersonData() const override { return OrEmpty(charaData).personData; }
    void SetPlayerLayer() override;

    colosseum_characterinformation_struct ColosseumCharacterData;
    std::uint32_t CardSlotId = 0; // 0: the character comes from no card
    std::uint32_t ElixirCost = 0;
    int HandSlotNumber = 0;
    Vec3 OldPosition{0}; // where the player had placed the character

    Ref<UIColosseumCharacterName> NameObject;
    bool IsDeleteTimer = false; // the server has ended the character's wait, so its timer disappears

private:
    void SkillSetting();

    bool isConfirm = false;
};

} // namespace yondel
