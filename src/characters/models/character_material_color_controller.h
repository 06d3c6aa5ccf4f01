#pragma once
#include "core/yondel_behaviour.h"

namespace yondel {

/// What a character's colours mark.
enum class CharacterMaterialColorID {
    FieldFocusedCharacter = 10,
    AvatarSetupCreatedCharacter = 18,
    AvatarSetupCanNotSelectCharacter = 25
};

class CharacterMaterialColorController final : public YondelBehaviour {
public:
    /// Until it is deleted.
    void Add(CharacterMaterialColorID code);
    void Delete(CharacterMaterialColorID code);
};

} // namespace yondel
