#include "protocol/items.h"
#include "protocol/raids.h"
#include "testworld/test_world.h"

#include "engine/device_clock.h"

namespace yondel {

namespace {

/// Every day the boost is Linnea's, and she has one present.
class DailyBuffWorld : public WorldPiece {
public:
    explicit DailyBuffWorld(TestWorld& in) : WorldPiece(in)
    {
        world.On<C2A_request_dailybuff_data>([this](const auto&) {
            constexpr std::int64_t day = 86'400'000;
            world.area.Send(
                A2C_response_dailybuff_data{0, {1}, std::uint64_t((DeviceNow().milliseconds / day + 1) * day)});
        });
        world.On<C2A_request_hasntgotten_dailypresent_characters>(
            [this](const auto&) { world.area.Send(A2C_response_hasntgotten_dailypresent_characters{0, givers}); });
        world.On<C2A_request_get_dailypresent>([this](const auto& request) {
            const std::uint32_t result =
                std::erase(givers, request.characterbasecode) ? 0 : enum_result_state::error_injustice_param;
            world.area.Send(A2C_response_get_dailypresent{result, request.characterbasecode, request.rewardcode});
        });
    }

private:
    std::vector<std::uint32_t> givers{601540001};
};
const WorldPiece::Joins<DailyBuffWorld> joins;

} // namespace

} // namespace yondel
