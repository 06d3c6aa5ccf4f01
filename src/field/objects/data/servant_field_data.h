#pragma once
#include "field/objects/data/character_field_data.h"

namespace yondel {

class ServantMoveController;

/// A character that walks beside a player, and is known by that player's object id.
class ServantFieldData final : public CharacterFieldData {
public:
    void Initialize(const characterinformation_struct& info, FieldObjectData& master);
    void OnUpdateAvatar(const characterinformation_struct& info, std::uint64_t itemcode) override;

    Ref<FieldObjectData> TrackingTarget;
    Ref<ServantMoveController> MoveCtrl;
};

} // namespace yondel
