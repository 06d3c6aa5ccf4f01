/*
 * Answers the game's requests about daily boosts: which boost runs and until when, whose present
 * is still open, and the present itself. The answers are tied to a day number taken from the
 * device clock. The day of the last present is the state behind them: handing out the present sets
 * it, and the list of open presents reads it.
 */
#include "masterdata/helpers/library_table_helper.h"
#include "masterdata/helpers/quest_table_helper.h"
#include "protocol/items.h"
#include "protocol/raids.h"
#include "testworld/items/purse.h"
#include "testworld/memory.h"
#include "testworld/test_world.h"

#include "engine/device_clock.h"

namespace yondel {

namespace {

/// Every day brings Linnea's boost, and one present from her.
class DailyBuffWorld : public WorldPiece {
public:
    explicit DailyBuffWorld(TestWorld& in) : WorldPiece(in)
    {
        world.On<C2A_request_dailybuff_data>([this](const auto&) {
            // The boost ends when the next day begins: on day 20'000 that is 20'001 * 86'400'000 =
            // 1'728'086'400'000 milliseconds.
            world.area.Send(A2C_response_dailybuff_data{0, {1}, std::uint64_t((Today() + 1) * day)});
        });
        world.On<C2A_request_hasntgotten_dailypresent_characters>([this](const auto&) {
            world.area.Send(A2C_response_hasntgotten_dailypresent_characters{
                0, lastPresent == Today() ? std::vector<std::uint32_t>() : std::vector{linnea}});
        });
        world.On<C2A_request_get_dailypresent>([this](const auto& request) {
            A2C_response_get_dailypresent reply{
                enum_result_state::error_injustice_param, request.characterbasecode, request.rewardcode};
            // The exchange stores today and yields the previous day in one step, so a second
            // request on the same day finds both equal and keeps the error set above. The
            // character is checked first; a request for anyone else leaves lastPresent alone.
            if (request.characterbasecode == linnea && std::exchange(lastPresent, Today()) != Today()) {
                reply.result = enum_result_state::success;
                const auto present =
                    First(DailyBuffTableHelper::DailyPresentTable(), Is(&DailyPresentData::BaseCharacter, linnea));
                for (const QuestRewardData& reward : QuestRewardTableHelper::GetRewards(OrEmpty(present).RewardCode))
                    world.Piece<Purse>().Give(reward.itemCode, reward.count);
            }
            world.area.Send(reply);
        });
    }
    void Keep(Memory& memory) override { memory.Keep("daily_present", lastPresent); }

private:
    static constexpr std::int64_t day = 86'400'000;
    static constexpr std::uint32_t linnea = 601540001;
    static std::int64_t Today() { return DeviceNow().milliseconds / day; }

    std::int64_t lastPresent = 0; // the day of Linnea's last present
};
const WorldPiece::Joins<DailyBuffWorld> joins;

} // namespace

} // namespace yondel
