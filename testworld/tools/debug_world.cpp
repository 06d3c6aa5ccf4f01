#include "protocol/session.h"
#include "testworld/items/purse.h"

#include "engine/numbers.h"
#include "engine/text.h"

namespace yondel {

namespace {

/// Does what developers tell it: "item get CODE COUNT", "character alllevel LEVEL".
class DebugWorld : public WorldPiece {
public:
    explicit DebugWorld(TestWorld& world) : WorldPiece(world)
    {
        world.On<debugcommand>([this](const debugcommand& command) {
            const auto words = Split(command.commnad, " ");
            const auto number = [&](std::size_t index) {
                return index < words.size() ? Parse<std::uint64_t>(words[index]).value_or(0) : 0;
            };
            if (command.commnad.starts_with("item get ")) Give(number(2), static_cast<std::uint32_t>(number(3)));
            if (command.commnad.starts_with("character alllevel ")) Raise(static_cast<std::uint32_t>(number(2)));
        });
    }

private:
    void Give(std::uint64_t code, std::uint32_t count)
    {
        Purse& purse = world.Piece<Purse>();
        if (DataUtility::ToCodeToken(code) == enum_item_code_token::yondel_facilities)
            purse.Put(item_struct{.serial = purse.NewSerial(), .itemcode = code, .count = 1});
        else
            purse.Give(code, count);
    }
    void Raise(std::uint32_t level)
    {
        Purse& purse = world.Piece<Purse>();
        for (characterinformation_struct character : std::vector(purse.Owned().character.characters)) {
            character.level.level = level;
            purse.Put(character);
        }
    }
};

const WorldPiece::Joins<DebugWorld> joins;

} // namespace

} // namespace yondel
