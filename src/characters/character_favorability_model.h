#pragma once
#include "core/shared.h"
#include "net/hearing.h"
#include "protocol/forward.h"

#include <optional>
#include <vector>

namespace yondel {

class CharacterInventoryInfo;

/// How much all monsters of one base code like the player.
struct CharacterFavorabilityInfo {
    std::uint64_t CharacterBaseCode = 0;
    std::uint32_t Favorability = 0;
    std::uint64_t LastTapAt = 0;
};

/// The liking of the monsters, which grows when the player taps them on the beast floor.
class CharacterFavorabilityModel : public ListeningModel {
public:
    static CharacterFavorabilityModel& Get() { return GetModel<CharacterFavorabilityModel>(); }

    /// None while it is being asked for.
    std::optional<std::vector<CharacterFavorabilityInfo>> BeastFloorData;
    void SendRequestMonsterFavorability();
    static void SendRequestMonsterFavorabilityUp(std::uint32_t serial);

    std::uint32_t GetFavorablityFromInBeastFloor(std::uint64_t baseCode) const;
    /// The player's monsters, the fondest first.
    static std::vector<Shared<CharacterInventoryInfo>> GetBeastByFavorabilitySorted(
        const std::vector<std::uint64_t>& excludeBaseCodes, std::size_t outCount);
    static std::uint32_t GetEffectIDByFavorability(std::uint32_t favorability);
    /// So many stars.
    static std::uint32_t GetDisplayCountByFavorability(std::uint32_t favorability);
    // In seconds.
    static float TapintervalTime();
    static float GetRandonNextEffectTime();

private:
    void Listen() override;
    void OnList(const A2C_response_monster_favorability& reply);
    void OnUp(const A2C_response_monster_favorability_up& reply);
};

} // namespace yondel
