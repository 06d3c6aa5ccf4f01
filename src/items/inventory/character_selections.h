#pragma once
#include "items/inventory/character_inventory.h"

#include <optional>
#include <vector>

namespace yondel {

/// Characters that the player chooses in a list, for the server: monsters that he lets go, and heroes that he likes to
/// meet at his yondel. A part of ItemInventoryModel.
class CharacterSelections {
public:
    /// Asks the player first, and once more when one of them is worth something. Only monsters can go.
    void RequestDischarge(const CharacterInfos& monsters, const Tracked& asker);
    /// Once the player has read how it went.
    Event<bool /*success*/, const std::vector<std::uint32_t>& /*serials*/> OnRecvResponceDischargeCustmer;

    // Heroes at the yondel, by base code. None before the server has told.
    using BaseCodes = std::optional<std::vector<std::uint32_t>>;
    BaseCodes HeroTapFavoriteBasecodes;
    // Those who are there now, favourites and others.
    BaseCodes HeroTapAvailableFavoriteBasecodes, HeroTapAvailableBasecodes;
    bool IsReceivedHeroTapAvailables() const { return HeroTapAvailableFavoriteBasecodes && HeroTapAvailableBasecodes; }
    static void SendRequestGetHeroTapFavorite();
    static void SendRequestGetHeroTapAvailable();
    /// In the place of the former ones, after the player has agreed.
    void RequestHeroTapRegistFavorite(const CharacterInfos& heroes, const Tracked& asker);

protected:
    ~CharacterSelections() = default;
    void OnRecvResponceDischarge(const A2C_response_discharge& reply);
    void OnRecvGetHeroTapFavorite(const A2C_response_get_herotap_favorite& reply);
    void OnRecvHeroTapRegistFavorite(const A2C_response_herotap_regist_favorite& reply);
    void OnRecvGetHeroTapAvailable(const A2C_response_get_herotap_available& reply);

private:
    std::vector<std::uint32_t> registering; // favourites that the server has been told of
};

} // namespace yondel
