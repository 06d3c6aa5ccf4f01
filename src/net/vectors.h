#pragma once
#include "engine/math.h"
#include "protocol/structs.h"

// Conversions of positions and rotations from the protocol to the engine (s3c, s4c) and back (c3s, c4s).
namespace yondel {

inline engine::Vec3 s3cVector(const protocol::vector3_struct& v) { return {v.x, v.y, v.z}; }
inline engine::Vec3 s3cVector(const protocol::vector3_direction_struct& v) { return {v.x, v.y, v.z}; }
inline engine::Vec3 s4cVector3(const protocol::vector4_struct& v) { return {v.x, v.y, v.z}; }
inline engine::Quat s4cQuaternion(const protocol::vector4_struct& v) { return {v.w, v.x, v.y, v.z}; }

inline protocol::vector3_struct c3sVector(engine::Vec3 v) { return {v.x, v.y, v.z}; }
inline protocol::vector4_struct c3sVector4(engine::Vec3 v) { return {v.x, v.y, v.z, 0}; }
inline protocol::vector4_struct c4sVector(engine::Quat q) { return {q.x, q.y, q.z, q.w}; }
/// The servers use whole degrees from 0 to 359.
inline protocol::vector3_direction_struct c3sVectorDirection(engine::Vec3 v, int rotation)
{
    return {v.x, v.y, v.z, static_cast<std::uint32_t>(rotation < 0 ? rotation + 360 : rotation)};
}

} // namespace yondel
