#include "masterdata/helpers/yondel_table_helper.h"
#include "protocol/items.h"
#include "testworld/clock.h"
#include "testworld/items/purse.h"
#include "testworld/memory.h"
#include "testworld/social/feed_world.h"
#include "testworld/yondel/facilities_world.h"

namespace yondel {
namespace {

/// One hero at a time trains, and learns as much in an hour as the facility says.
class TrainingWorld : public WorldPiece {
public:
    explicit TrainingWorld(TestWorld& in) : WorldPiece(in)
    {
        world.On<C2A_request_active_training_facility>([this](const auto& request) {
            if (training.facility_serial == request.facility_serial) world.area.Send(training);
        });
        world.On<C2A_request_use_training_facility>([this](const auto& request) {
            Wallet().Answer(A2C_response_use_training_facility{}, [&](auto& reply) {
                if (training.characterserial != 0) return false;
                training = {request.facility_serial, request.chracterserial, request.setsecond, Now(),
                    Now() + request.setsecond * 1000ull};
                reply = {0, training.facility_serial, training.characterserial, training.setsecond, training.started_at,
                    training.expired_at};
                feed = Feeds().Add(enum_feed_type::educate_character, {.serial = training.facility_serial,
                                                                          .started_at = training.started_at,
                                                                          .expired_at = training.expired_at});
                world.Piece<FacilitiesWorld>().Occupy(training.facility_serial, training.characterserial);
                return true;
            });
        });
        world.On<C2A_request_training_shortening>([this](const auto& request) {
            Wallet().Answer(
                A2C_response_training_shortening{0, request.facility_serial, request.stackitems}, [&](auto& reply) {
                    const auto end = Wallet().Shorten(training.expired_at, request.stackitems);
                    if (!end) return false;
                    Feeds().EndAt(feed, training.expired_at = reply.endat = *end);
                    return true;
                });
        });
        world.On<C2A_request_take_training_facility>([this](const auto& request) {
            const auto trainee = Wallet().Character(training.characterserial);
            if (!trainee || training.facility_serial != request.facility_serial || Now() < training.expired_at) return;
            Wallet().Answer(
                A2C_response_take_training_facility{0, request.facility_serial, trainee->serial}, [&](auto& reply) {
                    reply.getexp = ExperienceInAnHour() * training.setsecond / 3600;
                    Wallet().Train(*trainee, reply.getexp);
                    Feeds().Remove(feed);
                    world.Piece<FacilitiesWorld>().Occupy(request.facility_serial, 0);
                    training = {};
                    return true;
                });
        });
    }

    void Keep(Memory& memory) override
    {
        memory.Keep("training", training.facility_serial, training.characterserial, training.setsecond,
            training.started_at, training.expired_at, feed);
    }

private:
    std::uint32_t ExperienceInAnHour()
    {
        const auto& facilities = Wallet().Owned().another.items;
        const auto used = std::ranges::find(facilities, training.facility_serial, &item_struct::serial);
        return used == facilities.end() ? 0 : OrEmpty(YondelFacilityTableHelper::GetItem(used->itemcode)).effectValue;
    }
    Purse& Wallet() { return world.Piece<Purse>(); }
    FeedWorld& Feeds() { return world.Piece<FeedWorld>(); }

    A2C_response_active_training_facility training;
    std::uint32_t feed = 0;
};

const WorldPiece::Joins<TrainingWorld> joins;

} // namespace
} // namespace yondel
