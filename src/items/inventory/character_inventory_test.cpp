/*
 * Tests the character part of ItemInventoryModel from the outside: lookups, evolution, hero
 * styles, sorting and filters, and the requests for selected characters. A test first fills the
 * master tables, then lets characters arrive as if from the server, and then queries the model,
 * because names, rarities and base codes come from the rows that a character's item code points
 * to. The tests of requests also register replies on a fake server and press the buttons of the
 * dialogs. Most expectations compare lists of serials, so they check the order as well as the
 * content.
 */
#include "core/player_prefs.h"
#include "items/testing/inventory_test.h"

namespace yondel {
namespace {

// The start of each kind's code range. Tests add a small number to get an item code, and the kind
// in the code alone tells a hero from a monster, even without a row in CharacterTable.
constexpr std::uint64_t hero = Code(enum_item_code_token::character, 0),
                        monster = Code(enum_item_code_token::monster, 0);

// Both overloads reduce a result to its serials in the order of the list, so that a failed
// comparison prints plain numbers.
class CharacterInventoryTest : public InventoryTest {
protected:
    static std::vector<std::uint32_t> SerialsOf(const CharacterInfos& characters)
    {
        std::vector<std::uint32_t> serials;
        for (const auto& character : characters) serials.push_back(character->Serial);
        return serials;
    }
    // This list holds pairs of serial and character, so the serial comes from the key and the
    // character isn't read.
    static std::vector<std::uint32_t> SerialsOf(const CharacterList& characters)
    {
        std::vector<std::uint32_t> serials;
        for (const auto& [serial, character] : characters) serials.push_back(serial);
        return serials;
    }
};
using Serials = std::vector<std::uint32_t>;

TEST_F(CharacterInventoryTest, FindsCharactersByCodeBaseCodeRarityAndSeries)
{
    const auto person = [&](std::uint32_t series, std::uint32_t model) {
        return master.One(PersonTableData{.defaultAllModel = model, .series = series});
    };
    // The first two heroes share base code 70 but have rarities 2 and 4. There is no row for hero
    // + 9, which serial 5 gets below, to cover a character that the master data doesn't know.
    master.Set(&YondelDatabase::CharacterTable,
        {{hero + 1, {.code = hero + 1, .baseCharacterCode = 70, .rarity = 2, .personData = person(5, 8)}},
            {hero + 2, {.code = hero + 2, .baseCharacterCode = 70, .rarity = 4, .personData = person(5, 8)}},
            {hero + 3, {.code = hero + 3, .baseCharacterCode = 80, .species = 2, .personData = person(6, 0)}},
            {monster + 1, {.code = monster + 1, .baseCharacterCode = 90, .name = "Wolf", .rarity = 1}}});
    // The costume has a model but no person data, which the story checks at the end of this test
    // need.
    master.Set(&YondelDatabase::CostumeTable, {{41'000'000'001, {.modelId = 33}}});
    SetCharacters({{.serial = 1, .code = hero + 1}, {.serial = 2, .code = monster + 1},
        {.serial = 3, .code = hero + 3, .name = "Ada"}, {.serial = 4, .code = hero + 2},
        {.serial = 5, .code = hero + 9}});
    const ItemInventoryModel& inventory = Inventory();
    EXPECT_EQ(inventory.CharacterCount(), 5u);
    // Serial 5 counts as a hero although it has no row; only the wolf is left out of the 5.
    EXPECT_EQ(inventory.HeroCount(), 4u);
    EXPECT_EQ(SerialsOf(inventory.GetMonsters()), Serials{2});
    // The server sent no name for serial 2, so the name comes from the master data.
    EXPECT_EQ(inventory.GetCharacterFromSerial(2)->Name, "Wolf");
    EXPECT_EQ(SerialsOf(inventory.FindCharacterByBaseCode(70)), (Serials{1, 4}));
    // Of the two with base code 70, serial 1 has rarity 2 and fails the minimum of 3; serial 4 has
    // rarity 4.
    EXPECT_EQ(SerialsOf(inventory.FindCharactersByRarity(70, 3)), Serials{4});
    // The minimum here is the rarity of hero + 1 itself, which is 2, so serials 1 and 4 both
    // count.
    EXPECT_EQ(inventory.GetPossessionCountByRarity(hero + 1), 2u);
    EXPECT_FALSE(inventory.HasCharacterByBaseCode(0)); // unknown characters have base code 0
    EXPECT_EQ(inventory.GetAvatar()->Serial, 3u);
    // The avatar found above has species 2, so asking for species 1 gives null.
    EXPECT_FALSE(inventory.GetAvatar(1));

    // An evolution changes the item code; the indexes must follow.
    SetCharacters({{.serial = 1, .code = hero + 2}});
    // Serial 1 keeps its place before serial 4. The update named only serial 1, and the others
    // stayed.
    EXPECT_EQ(SerialsOf(inventory.FindCharacters(hero + 2)), (Serials{1, 4}));
    EXPECT_FALSE(inventory.HasItem(hero + 1));

    // The indexes must also follow when an avatar changes its gender, which gives it another row of person data.
    master.Set(&YondelDatabase::CharacterGenderTable,
        {{hero + 3, master.Entries<std::uint32_t, CharacterGenderData>(
                        {{2, {.gender = GENDER::FEMALE, .personData = person(9, 0)}}})}});
    SetCharacters({{.serial = 3, .code = hero + 3, .avatar = {2}}});
    // The avatar's first value, 2, picks the gender entry whose person has series 9, so the old
    // series 6 must no longer find anyone.
    EXPECT_FALSE(inventory.GetCharacterFromSeries(6));
    EXPECT_EQ(inventory.GetCharacterFromSeries(9)->Serial, 3u);

    // In a story the player's own character replaces the scripted person, in the costume that the character wears.
    const Row<PersonTableData> scripted = person(5, 1);
    // Dresses serial 1 in the given uniform, the sixth avatar value, and returns the person's
    // model and the separate model override. It starts from a fresh copy of the scripted person,
    // whose model is 1, so a result of 1 means that the person wasn't replaced.
    const auto shown = [&](std::uint64_t uniform) {
        SetCharacters({{.serial = 1, .code = hero + 1, .avatar = {0, 0, 0, 0, 0, uniform}}});
        Row<PersonTableData> shownPerson = scripted;
        std::optional<std::uint32_t> model;
        inventory.ReplaceWithInventoryPerson(5, shownPerson, model);
        return std::pair(shownPerson->defaultAllModel, model);
    };
    // Without a uniform the character's own person data is used, with model 8.
    EXPECT_EQ(shown(0), std::pair(8u, std::optional<std::uint32_t>()));
    // A uniform may also be a character's code. The person then comes from that character, whose
    // model is 0.
    EXPECT_EQ(shown(hero + 3), std::pair(0u, std::optional<std::uint32_t>()));
    EXPECT_EQ(shown(41'000'000'001), std::pair(1u, std::optional(33u)));
    // This costume has no row, so both the person and the model stay as the story set them.
    EXPECT_EQ(shown(41'000'000'002), std::pair(1u, std::optional<std::uint32_t>()));
}

TEST_F(CharacterInventoryTest, EvolutionNeedsALevelAndMaterials)
{
    const std::uint64_t ore = Code(enum_item_code_token::material, 1);
    // The evolution needs level 20 and the materials of cost entry 7, which the next table sets to
    // 3 ores.
    master.Set(&YondelDatabase::CharacterTable,
        {{hero + 1, {.code = hero + 1,
                        .evolution = master.One(CharacterData::Evolution{
                            .characterCode = hero + 2, .releaseLevel = 20, .evolutionCostCode = 7})}}});
    master.Set(
        &YondelDatabase::EvolutionCostTable, {{7, master.Rows<EvolutionCostData>({{.itemCode = ore, .count = 3}})}});
    // Sets the level and the stack of ore afresh on each call, so the cases below don't depend on
    // each other.
    const auto evolvable = [&](std::uint32_t level, std::uint32_t ores) {
        SetCharacters({{.serial = 1, .code = hero + 1, .level = {.level = level}}});
        SetStacks({{ore, ores}});
        return Inventory().IsEvolvableCharacter(1);
    };
    // Exactly the required level and number suffice. The next two cases each miss one of them by
    // one.
    EXPECT_TRUE(evolvable(20, 3));
    EXPECT_FALSE(evolvable(19, 3));
    EXPECT_FALSE(evolvable(20, 2));
    // The player has no character with serial 2, and the answer is false rather than an error.
    EXPECT_FALSE(Inventory().IsEvolvableCharacter(2));
}

TEST_F(CharacterInventoryTest, ExactlyOneStyleOfAHeroIsTheCurrentOne)
{
    // The choice of a style outlives the models, so one left from an earlier run would change
    // which style is current.
    for (const char* serial : {"1", "2", "3"}) MyPlayerPrefs::DeleteKey(std::string("SAVE_STYLE_STATUS_") + serial);
    // Each style has its own base code; only the shared original base code, hero + 1, ties the
    // three together.
    const auto style = [](std::uint64_t code) {
        return masterdata::Entry<std::uint64_t, CharacterData>{
            code, {.code = code, .baseCharacterCode = code, .originalBaseCode = hero + 1}};
    };
    master.Set(&YondelDatabase::CharacterTable, {style(hero + 1), style(hero + 2), style(hero + 3)});
    // Builds an inventory response that keeps the given order. Serial n gets the code hero + n, so
    // serial 1 is the original and the others are its styles.
    const auto styles = [](std::initializer_list<std::uint32_t> serials) {
        std::vector<characterinformation_struct> characters;
        for (const std::uint32_t serial : serials) characters.push_back({.serial = serial, .code = hero + serial});
        return A2C_response_inventory{{.flag = 4, .character = {.characters = characters}}};
    };
    const auto current = [] { return Inventory().GetCurrentStyleCharacterSerial(hero + 1); };

    Send(styles({2, 1}));
    EXPECT_EQ(current(), 2u); // the first in the server's list
    EXPECT_TRUE(Inventory().IsShowSelectStyleButton(hero + 1));
    EXPECT_TRUE(Inventory().HaveNotOriginalCharacter(hero + 1));
    EXPECT_FALSE(Inventory().HaveNotOriginalCharacter(0));

    Inventory().ChangeCurrentStyle(1);
    // The player has no character 99, so this call must leave the choice of serial 1 alone.
    Inventory().ChangeCurrentStyle(99);
    EXPECT_EQ(current(), 1u);
    // Neither the repeated serial 2 nor the new serial 3 may displace the chosen style.
    SetCharacters({{.serial = 2, .code = hero + 2}, {.serial = 3, .code = hero + 3}});
    EXPECT_EQ(current(), 1u);

    // Resets the models but not the stored preferences, so the choice can only come back from the
    // device.
    Inventory().OnRemoveReceiver();
    Database::GetInstance().ResetModelAll(); // as at the next login
    Inventory().OnSetupReceiver();
    // Serial 2 is alone for a moment and can't be allowed to stay current once the chosen serial 1
    // arrives.
    SetCharacters({{.serial = 2, .code = hero + 2}}); // arrives before the full list
    Send(styles({3, 2, 1}));                          // the third style is new since the choice
    EXPECT_EQ(current(), 1u);

    Update({}, {{hero + 1, 1}});
    // With the chosen style gone, serial 3 follows because it was first in the last full list.
    EXPECT_EQ(current(), 3u); // another style takes the place of the removed one
}

TEST_F(CharacterInventoryTest, SortsCharactersByKeyAndByThePurposeOfTheList)
{
    using Key = ItemInventoryModel::InventorySortKey;
    using Type = ItemInventoryModel::InventorySortType;
    const std::uint64_t wolf = monster + 9;
    master.Set(&YondelDatabase::CharacterTable,
        {{hero + 5, {.code = hero + 5, .species = 2, .rarity = 2, .limitBreakTableCode = 1, .colosseumCost = 10}},
            {hero + 7, {.code = hero + 7, .species = 1, .rarity = 3, .limitBreakTableCode = 1, .colosseumCost = 20}},
            {wolf, {.code = wolf, .species = 25, .rarity = 2, .limitBreakTableCode = 1, .colosseumCost = 10}}});
    // The highest level is 50, so the wolf with serial 3 is the only character that has reached
    // it.
    master.Set(&YondelDatabase::LimitBreakTable,
        {{1, master.Entries<std::uint32_t, LimitBreakData>({{0, {.maxLevel = 50}}})}});
    SetCharacters({{.serial = 1, .code = hero + 7, .name = "bob", .level = {.level = 30}},
        {.serial = 2, .code = hero + 5, .name = "Ada", .level = {.level = 30}},
        {.serial = 3, .code = wolf, .name = "Bob", .level = {.level = 50}},
        {.serial = 4, .code = hero + 5, .name = "\u30AB\u30BF", .level = {.level = 10}, .statusflag = 4}});

    // The plain keys for level, rarity and cost put the highest value first, and their Desc forms
    // the lowest. Desc doesn't reverse ties: serials 2 and 1, both at level 30, stay in that order
    // either way. Equal rarities go by level, highest first, so 3, 2, 4 have levels 50, 30, 10.
    // Bob and bob also keep their order in both directions, so names are compared without regard
    // to case.
    const struct {
        Key key;
        Type type;
        Serials order;
    } cases[] = {
        {Key::Level, Type::Default, {3, 2, 1, 4}},
        {Key::LevelDesc, Type::Default, {4, 2, 1, 3}},
        {Key::Rarity, Type::Default, {1, 3, 2, 4}},
        {Key::RarityDesc, Type::Default, {3, 2, 4, 1}},
        {Key::Name, Type::Default, {2, 3, 1, 4}},
        {Key::NameDesc, Type::Default, {4, 3, 1, 2}},
        {Key::Cost, Type::Default, {1, 2, 4, 3}},
        {Key::CostDesc, Type::Default, {2, 4, 3, 1}},
        {Key::Level, Type::Training, {2, 1, 4, 3}},   // characters at their highest level come last
        {Key::ItemCode, Type::Default, {1, 2, 3, 4}}, // not a key for characters
        {Key::Default, Type::Default, {2, 4, 1, 3}},
        {Key::Default, Type::MonsterDischarge, {2, 3, 1, 4}},
        {Key::Default, Type::ArenaDefense, {1, 2, 4, 3}},
        {Key::Default, Type::RegulationBattle, {2, 4, 1, 3}},
    };
    for (const auto& [key, type, order] : cases) {
        EXPECT_EQ(SerialsOf(Inventory().SortedCharacterInventoryInfoDic(key, false, type)), order)
            << static_cast<int>(key) << " for " << static_cast<int>(type);
    }
    // The same characters go in as a plain list with the last argument false, and the default key
    // no longer gives 2, 4, 1, 3 as it did above.
    const auto& dic = Inventory().CharacterInventoryInfoDic();
    EXPECT_EQ(SerialsOf(Inventory().GetSortedCharacters({dic.begin(), dic.end()}, Key::Default, nullptr, false)),
        (Serials{1, 2, 3, 4})); // characters that aren't the player's own keep their order

    // The filter model is shared, so a value set here stays in force for later calls until it is
    // cleared.
    auto& filter = InventoryFilterModel::Get().Character;
    const auto named = [&](const char* part) {
        filter.NameFilter = part;
        return SerialsOf(Inventory().SortedCharacterInventoryInfoDic(Key::Level, true));
    };
    // Unlike sorting, the name filter respects case: "Bo" finds Bob but not bob.
    EXPECT_EQ(named("Bo"), Serials{3});
    EXPECT_EQ(named("\u304B\u30BF"), Serials{4}); // a name matches in hiragana and in katakana
    filter.ClearFilter();
    filter.RaceFilter = 1 << 7;
    // Only the wolf, of species 25, passes this race filter. The empty name filters nothing.
    EXPECT_EQ(named(""), Serials{3});
    Inventory().TemporaryTutorialCharacterSpeciesSortKey.Set(*this, 1);
    // The tutorial key puts species 1 first, here serial 1; the rest follow by level. It also
    // drops the race filter, or only serial 3 would be listed.
    EXPECT_EQ(named(""), (Serials{1, 3, 2, 4}));
    EXPECT_EQ(filter.RaceFilter, 0);
}

TEST_F(CharacterInventoryTest, ReleasesMonstersOnlyAfterThePlayersConfirmation)
{
    using Button = CommonDialog::ButtonType;
    // Rarity 1 is released without a second question, while rarity 3 counts as valuable and brings
    // up the warning.
    master.Set(&YondelDatabase::CharacterTable, {{monster + 1, {.rarity = 1}}, {monster + 3, {.rarity = 3}}});
    SetCharacters({{.serial = 1, .code = monster + 1}, {.serial = 2, .code = monster + 1},
        {.serial = 3, .code = monster + 3}, {.serial = 4, .code = hero}});
    Serials asked;
    // Refuses requests for three monsters and accepts others. It only answers and deletes nothing,
    // so serials 1 and 2 can be used again in the second request.
    server.On<C2A_request_discharge>([&](const auto& request) {
        asked = request.serial;
        server.Send(A2C_response_discharge{request.serial.size() == 3 ? 5u : 0u, request.serial});
    });
    std::string told;
    Inventory().OnRecvResponceDischargeCustmer.Add(*this, [&](bool success, const auto& serials) {
        told = Format("{0} of {1}", success ? "all" : "none", serials.size());
    });
    // Presses OK until no dialog is left and returns the last part of each text's key, which shows
    // which dialogs came and in which order. The exchange delivers the request and its reply,
    // since the result dialog opens only after the reply.
    const auto discharge = [&](std::initializer_list<std::uint32_t> serials) {
        CharacterInfos chosen;
        for (const std::uint32_t serial : serials) chosen.push_back(Inventory().GetCharacterFromSerial(serial));
        Inventory().RequestDischarge(chosen, *this);
        std::string dialogs;
        while (!stage.DialogText().empty()) {
            dialogs += std::string(stage.DialogText()).substr(stage.DialogText().rfind('_')) + " ";
            stage.Answer(Button::OK);
            server.Exchange();
            stage.Frames(10);
        }
        return dialogs;
    };
    EXPECT_EQ(discharge({2, 1}), "_CONFIRM _OK ");
    // The request keeps the order of the selection and isn't sorted by serial.
    EXPECT_EQ(asked, (Serials{2, 1}));
    EXPECT_EQ(told, "all of 2");
    EXPECT_EQ(discharge({1, 2, 3}), "_CONFIRM _WARNING _NG ");
    EXPECT_EQ(told, "none of 3");
    EXPECT_EQ(discharge({1, 4}), ""); // heroes can't be released
}

TEST_F(CharacterInventoryTest, OnlyHeroesCanBeFavouritesAtTheYondel)
{
    // The base code is wider than 32 bits on purpose. Requests carry 32-bit codes, so
    // 0x1'0000'0007 is sent as 7.
    master.Set(&YondelDatabase::CharacterTable, {{hero + 1, {.baseCharacterCode = 0x1'0000'0007}}});
    SetCharacters({{.serial = 1, .code = hero + 1}, {.serial = 2, .code = monster}});
    server.On<C2A_request_herotap_regist_favorite>(
        [&](const auto&) { server.Send(A2C_response_herotap_regist_favorite{}); });
    server.On<C2A_request_get_herotap_available>(
        [&](const auto&) { server.Send(A2C_response_get_herotap_available{}); });
    // One monster in the list is enough for a refusal, before any confirmation or request.
    Inventory().RequestHeroTapRegistFavorite(Inventory().GetMonsters(), *this);
    EXPECT_NE(stage.DialogText().find("DIC_MAIL_TEXT_SEND_RESULT_FAILED"), std::string::npos);
    stage.Answer(CommonDialog::ButtonType::OK);
    Inventory().RequestHeroTapRegistFavorite(Inventory().FindCharacters(hero + 1), *this);
    stage.Answer(CommonDialog::ButtonType::OK);
    server.Exchange();
    // The reply above carries no codes; the favourites are those that were sent.
    EXPECT_EQ(Inventory().HeroTapFavoriteBasecodes, Serials{7});
    EXPECT_FALSE(Inventory().IsReceivedHeroTapAvailables());
    ItemInventoryModel::SendRequestGetHeroTapAvailable();
    server.Exchange();
    // An empty reply counts as received, which differs from no reply yet.
    EXPECT_TRUE(Inventory().IsReceivedHeroTapAvailables());
}

} // namespace
} // namespace yondel
