#include "protocol/yondel_battle.h"
#include "testworld/items/purse.h"
#include "testworld/yondel/battle_rooms_world.h"

namespace yondel {

namespace {

enum Owned : std::uint32_t { gun = 4901, mortar, needle, twinGun, oakFender, tinFender, weathercock, mill };

const Purse::Stock stock([](Purse& purse) {
    constexpr std::uint64_t weapons = 21'000'491'100, accessories = 21'000'491'200;
    for (const std::uint32_t weapon : {gun, mortar, needle, twinGun})
        purse.Put(yondel_parts_struct{.serial = weapon, .code = weapons + weapon - gun + 1});
    for (const std::uint32_t accessory : {oakFender, tinFender, weathercock})
        purse.Put(yondel_parts_struct{.serial = accessory, .code = accessories + accessory - oakFender + 1});
    purse.Put(item_struct{.serial = mill, .itemcode = 20'000'491'301, .count = 1});
});

/// Keeps what the player saves of his loadouts. The first one has a gun and a fender from the start.
class LoadoutWorld final : public WorldPiece {
public:
    explicit LoadoutWorld(TestWorld& in) : WorldPiece(in)
    {
        world.On<C2A_request_yondelbattle_preset>(
            [this](const auto&) { world.area.Send(A2C_response_yondelbattle_preset{Presets()}); });
        world.On<C2A_request_yondelbattle_preset_save>([this](const auto& request) {
            Presets().at(request.preset.presetslotno) = request.preset;
            world.area.Send(A2C_response_yondelbattle_preset_save{.preset = request.preset});
        });
    }
    void Describe(A2C_area_initialize&) override
    {
        yondelbattle_equipment_preset_struct& first = Presets().at(0);
        if (!first.parts.empty()) return;
        first.bodycode = 20'000'000'001;
        first.parts = {{.slotid = 1, .serial = gun},
            {.slotid = 4, .serial = oakFender, .position = {0, 0.1f, 0}, .bone = "X_F_Weapon_D_R"}};
    }

private:
    std::vector<yondelbattle_equipment_preset_struct>& Presets() { return world.Piece<BattleRoomsWorld>().presets; }
};

const WorldPiece::Joins<LoadoutWorld> joins;

} // namespace

} // namespace yondel
