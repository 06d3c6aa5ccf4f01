#include "masterdata/types.h"

#include "engine/error.h"

namespace masterdata {

void FailWithoutRow() { throw engine::Error(engine::ErrorKind::None, "use of a master-data row that is none"); }
void FailWithoutPlace()
{
    throw engine::Error(engine::ErrorKind::OutOfRange, "a list of the master data has no such place");
}

} // namespace masterdata
