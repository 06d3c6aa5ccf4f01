#pragma once
#include "core/common.h"

#include <cstdint>
#include <string>

namespace yondel {

/// What is remembered on this device, by key: in MyPlayerPrefs for all who play here, in YondelPlayerPrefs for the
/// account that is logged in (for all while nobody is).
template <bool OfAccount> struct PlayerPrefs {
    static std::int32_t GetInt(std::string_view key, std::int32_t defaultValue = 0);
    static float GetFloat(std::string_view key, float defaultValue = 0);
    static std::string GetString(std::string_view key, std::string defaultValue = {});
    /// Kept as decimal text. One that is no number reads as 0.
    static std::int64_t GetLong(std::string_view key, std::int64_t defaultValue = 0);
    static void SetInt(std::string_view key, std::int32_t value);
    static void SetFloat(std::string_view key, float value);
    static void SetString(std::string_view key, std::string value);
    static void SetLong(std::string_view key, std::int64_t value);
    static bool HasKey(std::string_view key);
    static void DeleteKey(std::string_view key);
    /// Another number as soon as the same keys lead to another account's values.
    static int Owner();
};
extern template struct PlayerPrefs<false>;
extern template struct PlayerPrefs<true>;

struct MyPlayerPrefs : PlayerPrefs<false> {
    static void DeleteAll();
    /// Brings all changes to the disk.
    static void Save();
};

struct YondelPlayerPrefs : PlayerPrefs<true> {
    /// By its display id. The login sets it, the title clears it.
    static void SetAccount(std::string displayId);
    /// Under which a key of the present account is stored.
    static std::string ChangeAsSaveString(std::string_view key);
};

} // namespace yondel
