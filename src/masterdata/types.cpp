/*
 * Throws the errors for access through an empty Row and for a List index out of range.
 */
#include "masterdata/types.h"

#include "engine/error.h"

namespace masterdata {

void FailWithoutRow() { throw engine::Error(engine::ErrorKind::None, "access to a missing master-data row"); }
void FailWithoutPlace()
{
    throw engine::Error(engine::ErrorKind::OutOfRange, "index out of range in a master-data list");
}

} // namespace masterdata
