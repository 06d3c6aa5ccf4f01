#pragma once

namespace yondel {

// Let the player choose from the library of characters whom others see in the field.

/// A hero, or a monster if he has an item for that; or always the leader of his team.
struct FieldAvatarSelecter {
    static void Open();
};
/// A monster that follows him, or none.
struct FieldServantSelecter {
    static void Open();
};

} // namespace yondel
