#pragma once

namespace yondel {

// Windows in which the player chooses, from the library of characters, who represents and follows them in the field.

/// Chooses the player's avatar: a hero, a monster if the player has an item for that, or always the team's leader.
struct FieldAvatarSelecter {
    static void Open();
};
/// Chooses a monster that follows the player, or none.
struct FieldServantSelecter {
    static void Open();
};

} // namespace yondel
