#pragma once
#include "field/objects/yondel_object_data.h"

namespace yondel {

/// An actor of an event scene, identified only by the id that the scene's script defines. It has no object id.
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
