/*
 * Lets heroes train at drill yards and pays them in experience. A training is kept by the serial
 * of its yard from its start until its reward is taken, and may be shortened in between. The same
 * training also appears as a feed entry and as the yard's occupant, so each request that changes
 * it must update all the places it concerns. Times are in milliseconds, the chosen duration in
 * seconds.
 */
#include "masterdata/helpers/yondel_table_helper.h"
#include "protocol/items.h"
#include "testworld/clock.h"
#include "testworld/items/purse.h"
#include "testworld/memory.h"
#include "testworld/social/feed_world.h"
#include "testworld/yondel/facilities_world.h"

namespace yondel {
namespace {

/// At each drill yard one hero can train, and learns as much in an hour as the yard says.
class TrainingWorld : public WorldPiece {
public:
    explicit TrainingWorld(TestWorld& in) : WorldPiece(in)
    {
        world.On<C2A_request_active_training_facility>([this](const auto& request) {
            // A yard without a training gets no reply.
            if (const auto found = trainings.find(request.facility_serial); found != trainings.end())
                world.area.Send(As<A2C_response_active_training_facility>(found->second));
        });
        world.On<C2A_request_use_training_facility>([this](const auto& request) {
            Wallet().Answer(A2C_response_use_training_facility{}, [&](auto& reply) {
                // Refuses a yard that is in use as well as a hero who trains elsewhere, which
                // keeps both unique in the map.
                const auto isBusy = [&](const auto& entry) {
                    return entry.first == request.facility_serial || entry.second.code == request.chracterserial;
                };
                if (std::ranges::any_of(trainings, isBusy)) return false;
                // The duration becomes milliseconds, 3600 seconds being 3'600'000. The factor is
                // 64 bits wide, so a long training can't overflow.
                feed_struct training{.serial = request.facility_serial,
                    .started_at = Now(),
                    .expired_at = Now() + request.setsecond * 1000ull};
                // The id is kept because shortening and taking the reward need it to find the
                // entry again.
                training.feed_base.id = Feeds().Add(enum_feed_type::educate_character, training);
                training.code = request.chracterserial;
                training.option1 = request.setsecond;
                trainings[request.facility_serial] = training;
                reply = As<A2C_response_use_training_facility>(training);
                world.Piece<FacilitiesWorld>().Occupy(request.facility_serial, request.chracterserial);
                return true;
            });
        });
        world.On<C2A_request_training_shortening>([this](const auto& request) {
            Wallet().Answer(
                A2C_response_training_shortening{0, request.facility_serial, request.stackitems}, [&](auto& reply) {
                    const auto found = trainings.find(request.facility_serial);
                    if (found == trainings.end()) return false;
                    feed_struct& training = found->second;
                    const auto end = Wallet().Shorten(training.expired_at, request.stackitems);
                    // Without a new end nothing has been changed yet, so the request can simply be
                    // refused.
                    if (!end) return false;
                    // The assignments run from right to left and give the reply, the training and
                    // its feed entry the same end.
                    Feeds().EndAt(training.feed_base.id, training.expired_at = reply.endat = *end);
                    return true;
                });
        });
        world.On<C2A_request_take_training_facility>([this](const auto& request) {
            const auto found = trainings.find(request.facility_serial);
            // Gives no reply if the yard has no training or the time isn't over.
            if (found == trainings.end() || Now() < found->second.expired_at) return;
            // Copied, because the answer erases the entry from the map.
            const feed_struct training = found->second;
            const auto trainee = Wallet().Character(static_cast<std::uint32_t>(training.code));
            if (!trainee) return;
            Wallet().Answer(
                A2C_response_take_training_facility{0, request.facility_serial, trainee->serial}, [&](auto& reply) {
                    // Multiplies before it divides: 500 an hour for 5400 seconds gives 750,
                    // whereas 5400 / 3600 alone would be rounded down to 1 and give 500.
                    reply.getexp = ExperienceInAnHour(training.serial) * training.option1 / 3600;
                    Wallet().Train(*trainee, reply.getexp);
                    Feeds().Remove(training.feed_base.id);
                    // An occupant of 0 frees the yard for the next hero.
                    world.Piece<FacilitiesWorld>().Occupy(request.facility_serial, 0);
                    trainings.erase(request.facility_serial);
                    return true;
                });
        });
    }

    void Keep(Memory& memory) override { memory.Keep("trainings", trainings); }

private:
    // Both messages have the same field names, so one template fills either from the stored
    // training.
    template <class Message> static Message As(const feed_struct& training)
    {
        Message message;
        message.facility_serial = training.serial;
        message.characterserial = static_cast<std::uint32_t>(training.code);
        message.setsecond = training.option1;
        message.started_at = training.started_at;
        message.expired_at = training.expired_at;
        return message;
    }
    std::uint32_t ExperienceInAnHour(std::uint32_t facilitySerial)
    {
        const auto& facilities = Wallet().Owned().another.items;
        const auto used = std::ranges::find(facilities, facilitySerial, &item_struct::serial);
        // A yard that the player doesn't own teaches nothing, instead of reading past the end of
        // the list.
        return used == facilities.end() ? 0 : OrEmpty(YondelFacilityTableHelper::GetItem(used->itemcode)).effectValue;
    }
    Purse& Wallet() { return world.Piece<Purse>(); }
    FeedWorld& Feeds() { return world.Piece<FeedWorld>(); }

    /// By facility. `code` is the hero's serial, and `option1` the seconds that the player has chosen.
    std::map<std::uint32_t, feed_struct> trainings;
};

const WorldPiece::Joins<TrainingWorld> joins;

} // namespace
} // namespace yondel
