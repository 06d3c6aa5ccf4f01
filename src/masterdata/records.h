/*
 * Expands one schema list three times with different macro bodies: first to declare the
 * enumerations and records, then to define them, then to make the enumerations comparable with
 * numbers. Declaring the names first lets records point to each other regardless of order. The
 * macros are redefined without #undef here, so all.def has to undefine them.
 */
#pragma once
#include "masterdata/types.h"

#include <glm/fwd.hpp>

#include <optional>
#include <string>
#include <vector>

// The rows of the master data, declared from schema/*.def.
namespace engine {
struct Color;
struct DateTime;
}

namespace masterdata {

struct RecordType;

template <class Condition> struct GuildMissionRewardData;

// clang-format off
#define ENUM(key, name) enum class name : std::int32_t;
#define RECORD(key, name) struct name;
#define DERIVED(name, number, base) struct name;
#include "masterdata/schema/all.def"

#define ENUM(key, name) enum class name : std::int32_t {
#define SUB_ENUM(key, outer, name) enum class outer::name : std::int32_t {
#define V(name, value) name = value,
#define END_ENUM };
#define RECORD(key, name) struct name {
#define SUB_RECORD(key, outer, name) struct outer::name {
#define RECORD_OF(key, name, condition) template <> struct name<condition> {
#define DERIVED(name, number, base) struct name : base {
#define HAS_ENUM(name) enum class name : std::int32_t;
#define HAS_RECORD(name) struct name;
// The type comes last as __VA_ARGS__ so that one with commas, such as Table<std::string_view,
// float>, stays whole.
#define F(number, name, ...) __VA_ARGS__ name{};
#define FD(number, name, value, ...) __VA_ARGS__ name = value;
#define ALSO(...) __VA_ARGS__;
// The schema is only declared here, so the forward declaration of RecordType is enough.
#define END_RECORD static const RecordType schema; };
#include "masterdata/schema/all.def"

// Many rows hold enumeration values as plain numbers.
#define ENUM(key, name) \
    constexpr bool operator==(std::int64_t number, name value) { return number == static_cast<std::int64_t>(value); }
#define SUB_ENUM(key, outer, name) ENUM(key, outer::name)
#include "masterdata/schema/all.def"
// clang-format on

} // namespace masterdata
