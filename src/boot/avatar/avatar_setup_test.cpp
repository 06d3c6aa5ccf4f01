/*
 * Checks avatar setup and the field selecters against made-up master data, with a test stage for
 * windows and frames and a test server for requests. The first test writes progress flags, runs a
 * new setup manager for a few frames, and compares each preset's selection result and the order in
 * which focus moves. The second opens the library through the selecters, taps cells, answers
 * dialogs and then checks which requests reached the server. Windows and coroutines need frames to
 * pass, and requests need an exchange, before their results can be checked.
 */
#include "boot/avatar/avatar_setup_block_manager.h"
#include "boot/avatar/field_selecters.h"
#include "items/inventory/item_inventory_model.h"
#include "items/libraries/character_library_model.h"
#include "items/libraries/ui_character_library_window.h"
#include "masterdata/testing/test_master.h"
#include "net/test_server.h"
#include "player/user_flag_model.h"
#include "player/user_info_model.h"
#include "protocol/items.h"
#include "protocol/structs.h"
#include "resources/resources_manager.h"
#include "ui/window_stage.h"

#include <gtest/gtest.h>

namespace yondel {
namespace {

class AvatarSetupTest : public testing::Test {
protected:
    // A destructor's body runs before the members are destroyed, so the models are deleted while
    // stage and master still exist.
    ~AvatarSetupTest() override { Database::GetInstance().DeleteModelAll(); }
    TestMaster master;
    WindowStage stage;
};

TEST_F(AvatarSetupTest, OnlyAvailableAvatarsCanBeFocusedAndChosen)
{
    // An empty component, needed only because a scene object must run the manager's coroutine.
    struct Runner : Component {};
    master.Settings({{"FLAG_CATEGORY_SINARIO", "1"}, {"FLAG_AVATAR_CREATED", "1"}, {"FLAG_SINARIO_LIZARDMAN", "2"},
        {"FLAG_SINARIO_GESSY", "3"}});
    // Preset 3 alone has no areaCode, which is why its result stays 1 in all three expectations
    // below.
    master.Set(&YondelDatabase::NewAccountSettingTable,
        {{1, {.index = 1, .species = 1, .areaCode = 1}}, {2, {.index = 2, .species = 2, .areaCode = 1}},
            {3, {.index = 3, .species = 3}}, {4, {.index = 4, .species = 4, .areaCode = 1}},
            {5, {.index = 5, .species = 5, .areaCode = 1}}, {6, {.index = 6, .species = 6, .areaCode = 1}}});
    // Returns one number per preset, each followed by a space, so the expected strings end with a
    // space too. Every call makes its own manager, but the flags are in a shared model, so both
    // are written before the manager reads them.
    const auto results = [&](std::int64_t created, std::int64_t lizardman, bool isFirst) {
        UserFlagCategory& progress = UserFlagModel::GetCategory(UserFlagKey::CategorySnario);
        progress.Update(1, created);
        progress.Update(2, lizardman);
        AvatarSetupBlockManager manager;
        manager.InitializeManager(AvatarSelectMode::Initial);
        stage.scene.Create("runner").Add<Runner>().StartRoutine(manager.InitializeAvatarSetupBlockCharacter());
        stage.Frames(3);
        EXPECT_EQ(manager.IsFirstCreate, isFirst);
        std::string text;
        for (const auto& [index, avatar] : manager.AvatarList)
            text += std::to_string(static_cast<int>(manager.GetAvatarSelectionResult(*avatar))) + " ";
        // Goes on to each avatar that can be chosen, and back to the first.
        if (isFirst) {
            for (const std::uint32_t expected : {1u, 2u, 4u, 1u}) {
                const auto& focused = manager.CurrentFocusedCharacter();
                // Without a focus the search starts from 6, the last index, and wraps to 1. From 2
                // it skips preset 3 (result 1) and reaches 4; from 4 it skips 5 and 6 (result 10)
                // and wraps to 1.
                manager.SetFocusNextIndexAvatar(focused ? focused->Setting.index : 6);
                EXPECT_EQ(manager.CurrentFocusedCharacter()->Setting.index, expected);
            }
            manager.SetFocusPreviousIndexAvatar(1);
            EXPECT_EQ(manager.CurrentFocusedCharacter()->Setting.index, 4u);
        }
        manager.FinalizeManager();
        return text;
    };
    EXPECT_EQ(results(0, 0, true), "0 0 1 0 10 10 ")
        << "one preset has no starting area, two become available in the story";
    // Bits 1 and 2 are set, and presets 1 and 2 change from 0 to 2, while preset 4 can still be
    // chosen.
    EXPECT_EQ(results(0b00110, 0, false), "2 2 1 0 10 10 ");
    EXPECT_EQ(results(0b11110, 1, false), "2 2 1 2 2 0 ");
}

TEST_F(AvatarSetupTest, ThePlayerChoosesTheirFieldAvatarAndServantFromTheLibrary)
{
    RegisterFor<UICharacterLibraryWindow>(WindowIndex::CharacterLibraryWindow);
    master.Set(&YondelDatabase::CharacterTable,
        {{60101000203, {.code = 60101000203, .baseCharacterCode = 7, .name = "Hero", .rarity = 3}},
            {60101000303, {.code = 60101000303,
                              .baseCharacterCode = 8,
                              .name = "Beast",
                              .rarity = 3,
                              .selectableServant = true}}});
    ItemInventoryModel::Get().OnUpdateInventory(
        {.flag = 4, .character = {.characters = {{.serial = 5, .code = 60101000203, .name = "Hero"}}}}, {});
    // Any serial other than 0 will do: with 0, tapping "no servant" would send no request and the
    // last check would fail.
    UserInfoModel::Get().FieldDisplayServantSerial = 3;
    TestServer server;
    server.Connect();
    std::string asked;
    server.On<C2A_request_change_fieldavatar>(
        [&](const auto& request) { asked += "avatar " + std::to_string(request.serial); });
    server.On<C2A_request_change_fieldservant>(
        [&](const auto& request) { asked += "servant " + std::to_string(request.serial); });
    // Lets frames pass before it looks the window up, so each use sees the effects of the tap or
    // answer before it.
    const auto library = [&]() -> UICharacterLibraryWindow& {
        stage.Frames(3);
        return *WindowManager::GetWindow<UICharacterLibraryWindow>();
    };

    FieldAvatarSelecter::Open();
    const masterdata::LibraryData hero{.code = 7, .category = 1}, beast{.code = 8, .category = 2};
    EXPECT_FALSE(library().isClosed({.LibraryData = &hero}));
    EXPECT_TRUE(library().isClosed({.LibraryData = &beast}));
    library().OnTapCell({.LibraryData = &hero});
    stage.Answer(CommonDialog::ButtonType::OK);
    server.Exchange();
    EXPECT_EQ(asked, "avatar 5");
    EXPECT_FALSE(library().IsOpen());

    asked.clear();
    FieldServantSelecter::Open();
    library().OnTapCell({.LibraryData = &beast});
    EXPECT_FALSE(stage.DialogText().empty()) << "the player doesn't have this monster";
    stage.Answer(CommonDialog::ButtonType::OK);
    // Unlike the choice of a hero, this asks no question, so no dialog is answered before the
    // exchange.
    library().OnTapNonUseServant();
    server.Exchange();
    EXPECT_EQ(asked, "servant 0");
}

} // namespace
} // namespace yondel
