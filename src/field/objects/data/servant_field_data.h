#pragma once
#include "field/objects/data/character_field_data.h"

namespace yondel {

class ServantMoveController;

/// A character that accompanies a player. It has the same object id as that player.
class ServantFieldData final : public CharacterFieldData {
public:
    void Initialize(const characterinformation_struct& info, FieldObjectData& master);
    void OnUpdateAvatar(const characterinformation_struct& info, std::uint64_t itemcode) override;

    Ref<FieldObjectData> TrackingTarget;
    Ref<ServantMoveController> MoveCtrl;
};

} // namespace yondel
