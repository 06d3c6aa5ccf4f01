#pragma once
#include "items/inventory/character_inventory.h"
#include "protocol/items_forward.h"

#include <optional>
#include <vector>

namespace yondel {

/// Requests for characters that the player has selected in a list: monsters to release, and heroes to meet at the
/// yondel. A base of ItemInventoryModel.
class CharacterSelections {
public:
    /// Asks the player first, and a second time if one of the monsters is valuable. Does nothing if a hero is among
    /// them.
    void RequestDischarge(const CharacterInfos& monsters, const Tracked& asker);
    /// Raised when the player has closed the dialog with the result.
    Event<bool /*success*/, const std::vector<std::uint32_t>& /*serials*/> OnRecvResponceDischargeCustmer;

    // Heroes at the yondel, by base code. None until the server has sent them.
    using BaseCodes = std::optional<std::vector<std::uint32_t>>;
    BaseCodes HeroTapFavoriteBasecodes;
    // The heroes who are at the yondel now: favourites, and others.
    BaseCodes HeroTapAvailableFavoriteBasecodes, HeroTapAvailableBasecodes;
    bool IsReceivedHeroTapAvailables() const { return HeroTapAvailableFavoriteBasecodes && HeroTapAvailableBasecodes; }
    static void SendRequestGetHeroTapFavorite();
    static void SendRequestGetHeroTapAvailable();
    /// Replaces the current favourites, after the player has confirmed it.
    void RequestHeroTapRegistFavorite(const CharacterInfos& heroes, const Tracked& asker);

protected:
    ~CharacterSelections() = default;
    void OnRecvResponceDischarge(const A2C_response_discharge& reply);
    void OnRecvGetHeroTapFavorite(const A2C_response_get_herotap_favorite& reply);
    void OnRecvHeroTapRegistFavorite(const A2C_response_herotap_regist_favorite& reply);
    void OnRecvGetHeroTapAvailable(const A2C_response_get_herotap_available& reply);

private:
    std::vector<std::uint32_t> registering; // the favourites that the player chose last
};

} // namespace yondel
