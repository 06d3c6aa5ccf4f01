#pragma once
#include "core/common.h"

#include <cstdint>
#include <string>

namespace yondel {

/// Values stored on this device, by key. MyPlayerPrefs are shared by all accounts; YondelPlayerPrefs belong to the
/// account that is logged in, or are shared while none is.
template <bool OfAccount> struct PlayerPrefs {
    static std::int32_t GetInt(std::string_view key, std::int32_t defaultValue = 0);
    static float GetFloat(std::string_view key, float defaultValue = 0);
    static std::string GetString(std::string_view key, std::string defaultValue = {});
    /// Stored as decimal text. A text that is no number reads as 0.
    static std::int64_t GetLong(std::string_view key, std::int64_t defaultValue = 0);
    static void SetInt(std::string_view key, std::int32_t value);
    static void SetFloat(std::string_view key, float value);
    static void SetString(std::string_view key, std::string value);
    static void SetLong(std::string_view key, std::int64_t value);
    static bool HasKey(std::string_view key);
    static void DeleteKey(std::string_view key);
    /// A number that changes when the same keys lead to the values of another account.
    static int Owner();
};
extern template struct PlayerPrefs<false>;
extern template struct PlayerPrefs<true>;

struct MyPlayerPrefs : PlayerPrefs<false> {
    static void DeleteAll();
    /// Writes all changes to the disk.
    static void Save();
};

struct YondelPlayerPrefs : PlayerPrefs<true> {
    /// The account's display id. The login sets it, the title clears it.
    static void SetAccount(std::string displayId);
    /// The name under which the current account stores this key.
    static std::string ChangeAsSaveString(std::string_view key);
};

} // namespace yondel
