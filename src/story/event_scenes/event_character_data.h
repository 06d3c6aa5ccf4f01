#pragma once
#include "field/objects/yondel_object_data.h"

namespace yondel {

/// An actor of an event scene. He has no object id: only his scene knows him, by the id that its script gives him.
class EventCharacterData final : public YondelObjectData {
public:
    void InitializePlayer(Row<CharacterData> character);
    void InitializeYondel(Row<YondelTableData> yondel, std::uint32_t level);
    void InitializeNpc(Row<FieldNpcData> npc);

    Row<PersonTableData> PersonData() const override { return person; }
    bool IsPlayer() const override { return true; }
    void SetMoveStyle(bool run) override;

private:
    void InitializeAs(Row<PersonTableData> personData, float radius, float speed);

    Row<PersonTableData> person;
    bool isNpc = false;
};

} // namespace yondel
