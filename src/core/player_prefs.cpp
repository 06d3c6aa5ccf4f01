/*
 * Stores values on the device under keys that are either shared or bound to the account logged in.
 * Both kinds use the same store; the account kind only lengthens the key by a suffix with the
 * display id. SetAccount therefore switches all account values at once without moving any data.
 */
#include "core/player_prefs.h"

#include "engine/numbers.h"
#include "engine/platform/platform.h"

#include <utility>

namespace yondel {
namespace {
Preferences& Store() { return Platform::Current().preferences; }

std::string& Account()
{
    static std::string& displayId = *new std::string;
    return displayId;
}

// Grows with each change of account and is what Owner returns, so code that caches values can
// notice the switch.
int accountChanges = 0;

template <bool OfAccount> std::string Stored(std::string_view key)
{
    return OfAccount ? YondelPlayerPrefs::ChangeAsSaveString(key) : std::string(key);
}
} // namespace

template <bool A> std::int32_t PlayerPrefs<A>::GetInt(std::string_view key, std::int32_t defaultValue)
{
    return Store().GetInt(Stored<A>(key), defaultValue);
}
template <bool A> float PlayerPrefs<A>::GetFloat(std::string_view key, float defaultValue)
{
    return Store().GetFloat(Stored<A>(key), defaultValue);
}
template <bool A> std::string PlayerPrefs<A>::GetString(std::string_view key, std::string defaultValue)
{
    return Store().GetText(Stored<A>(key), std::move(defaultValue));
}
// HasKey and GetString get the plain key since each adds the suffix itself. The default serves
// only a missing key.
template <bool A> std::int64_t PlayerPrefs<A>::GetLong(std::string_view key, std::int64_t defaultValue)
{
    return HasKey(key) ? Parse<std::int64_t>(GetString(key)).value_or(0) : defaultValue;
}
template <bool A> void PlayerPrefs<A>::SetInt(std::string_view key, std::int32_t value)
{
    Store().SetInt(Stored<A>(key), value);
}
template <bool A> void PlayerPrefs<A>::SetFloat(std::string_view key, float value)
{
    Store().SetFloat(Stored<A>(key), value);
}
template <bool A> void PlayerPrefs<A>::SetString(std::string_view key, std::string value)
{
    Store().SetText(Stored<A>(key), std::move(value));
}
template <bool A> void PlayerPrefs<A>::SetLong(std::string_view key, std::int64_t value)
{
    SetString(key, std::to_string(value));
}
template <bool A> bool PlayerPrefs<A>::HasKey(std::string_view key) { return Store().Has(Stored<A>(key)); }
template <bool A> void PlayerPrefs<A>::DeleteKey(std::string_view key) { Store().Erase(Stored<A>(key)); }

// This is no account id: logging out and in again with the same account gives a new number.
template <bool A> int PlayerPrefs<A>::Owner() { return A ? accountChanges : 0; }

// The templates are defined only here, so both versions must be instantiated for other files to
// link.
template struct PlayerPrefs<false>;
template struct PlayerPrefs<true>;

// Erases the values of every account too, as they share the store.
void MyPlayerPrefs::DeleteAll() { Store().EraseAll(); }
void MyPlayerPrefs::Save() { Store().Save(); }

void YondelPlayerPrefs::SetAccount(std::string displayId)
{
    // The old id is compared with the new one, so setting the same account again does not count as
    // a change.
    if (std::exchange(Account(), displayId) != displayId) ++accountChanges;
}

std::string YondelPlayerPrefs::ChangeAsSaveString(std::string_view key)
{
    // The constant in the middle is part of the keys under which settings are already stored.
    return std::string(key) + (Account().empty() ? "" : "_GameMainObject+WorldConnectionInfo_" + Account());
}

} // namespace yondel
