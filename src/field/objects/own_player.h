#pragma once

namespace yondel {

class SelfPlayerFieldData;

/// The player's own character in the field; null if there is none.
SelfPlayerFieldData* OwnPlayer();

} // namespace yondel
