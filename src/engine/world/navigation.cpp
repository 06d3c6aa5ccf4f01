#include "engine/world/navigation.h"

#include "engine/log.h"

namespace engine {

void NavAgent::SetDestination(Vec3) { NOT_BUILT_YET(); }
Vec3 NavAgent::NextCorner() const { NOT_BUILT_YET(transform.Position()); }
float NavAgent::Remaining() const { NOT_BUILT_YET(std::numeric_limits<float>::infinity()); }
void NavAgent::Warp(Vec3) { NOT_BUILT_YET(); }

} // namespace engine
