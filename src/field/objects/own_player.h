#pragma once

namespace yondel {

class SelfPlayerFieldData;

/// The player's own figure in the field; none before it is there.
SelfPlayerFieldData* OwnPlayer();

} // namespace yondel
