#pragma once
#include "core/shared.h"
#include "net/hearing.h"
#include "protocol/items_forward.h"

#include <optional>
#include <vector>

namespace yondel {

class CharacterInventoryInfo;

/// The favorability of all monsters with one base code.
struct CharacterFavorabilityInfo {
    std::uint64_t CharacterBaseCode = 0;
    std::uint32_t Favorability = 0;
    std::uint64_t LastTapAt = 0;
};

/// The monsters' favorability, which grows when the player taps them on the beast floor.
class CharacterFavorabilityModel : public ListeningModel {
public:
    static CharacterFavorabilityModel& Get() { return GetModel<CharacterFavorabilityModel>(); }

    /// None until the server has answered.
    std::optional<std::vector<CharacterFavorabilityInfo>> BeastFloorData;
    void SendRequestMonsterFavorability();
    static void SendRequestMonsterFavorabilityUp(std::uint32_t serial);

    std::uint32_t GetFavorablityFromInBeastFloor(std::uint64_t baseCode) const;
    /// The player's monsters, highest favorability first.
    static std::vector<Shared<CharacterInventoryInfo>> GetBeastByFavorabilitySorted(
        const std::vector<std::uint64_t>& excludeBaseCodes, std::size_t outCount);
    static std::uint32_t GetEffectIDByFavorability(std::uint32_t favorability);
    /// The number of stars to show.
    static std::uint32_t GetDisplayCountByFavorability(std::uint32_t favorability);
    // Seconds between two taps of a monster, and until its next effect.
    static float TapintervalTime();
    static float GetRandonNextEffectTime();

private:
    void Listen() override;
    void OnList(const A2C_response_monster_favorability& reply);
    void OnUp(const A2C_response_monster_favorability_up& reply);
};

} // namespace yondel
