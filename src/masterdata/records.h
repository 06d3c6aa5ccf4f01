#pragma once
#include "masterdata/types.h"

#include <optional>

// The rows of the master data, declared from schema/*.def.
namespace masterdata {

struct RecordType;

template <class Condition> struct GuildMissionRewardData;

// clang-format off
#define ENUM(key, name) enum class name : std::int32_t;
#define SUB_ENUM(key, outer, name)
#define V(name, value)
#define END_ENUM
#define RECORD(key, name) struct name;
#define SUB_RECORD(key, outer, name)
#define RECORD_OF(key, name, condition)
#define DERIVED(name, number, base) struct name;
#define HAS_ENUM(name)
#define HAS_RECORD(name)
#define F(number, name, ...)
#define FD(number, name, value, ...)
#define END_RECORD
#include "masterdata/schema/all.def"
#include "masterdata/schema/end.def"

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
#define F(number, name, ...) __VA_ARGS__ name{};
#define FD(number, name, value, ...) __VA_ARGS__ name = value;
#define END_RECORD static const RecordType schema; };
#include "masterdata/schema/all.def"
#include "masterdata/schema/end.def"
// clang-format on

} // namespace masterdata
