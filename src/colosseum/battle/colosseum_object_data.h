#pragma once
#include "battle/battle_object_data.h"
#include "protocol/structs.h"

namespace yondel {

class UIColosseumCharacterName;

/// A character of the colosseum: a card of a deck, or one who stands on the map. Yondels and gimmicks are those of any
/// battle.
class ColosseumObjectData final : public BattleObjectData {
public:
    ColosseumObjectData(); // where the classes of its labels are known
    void Setup(Row<CharacterData> character, const colosseum_characterinformation_struct& record,
        const colosseum_use_team_struct& slot);
    /// One whom the player has put down is pale until the server has named him.
    void SetConfirm(bool confirmed);
    bool IsConfirm() const { return isConfirm; }
    /// He may be put down anywhere.
    bool HasFreeArea() const;
    /// Puts him there at once, turned so.
    void Place(Vec3 position, float direction);
    Row<PersonTableData> PersonData() const override { return OrEmpty(charaData).personData; }
    void SetPlayerLayer() override;

    colosseum_characterinformation_struct ColosseumCharacterData;
    std::uint32_t CardSlotId = 0; // 0: he comes from no card
    std::uint32_t ElixirCost = 0;
    int HandSlotNumber = 0;
    Vec3 OldPosition{0}; // from where the player has picked him up

    Ref<UIColosseumCharacterName> NameObject;
    bool IsDeleteTimer = false; // the server has started him

private:
    void SkillSetting();

    bool isConfirm = false;
};

} // namespace yondel
