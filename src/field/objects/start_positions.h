#pragma once
#include "core/common.h"
#include "protocol/structs.h"

namespace yondel {

class ServantFieldData;
class YondelFieldData;
class YondelObjectData;

/// Puts what has been made, or moved into another block, on the ground where it starts.
namespace StartPositions {

void SetUpStartPosition(YondelObjectData& obj, const vector3_direction_struct& position);
/// Behind whom it follows.
void SetUpYondelPosition(YondelFieldData& yondelFieldData);
void SetUpServantPosition(ServantFieldData& servantFieldData);

} // namespace StartPositions
} // namespace yondel
