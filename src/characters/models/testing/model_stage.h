/*
 * Gives tests of character models a scene, with assets and tables from a test world. Asset
 * requests go through Load, which prefers the files a test has put in place. Loads with a callback
 * can be held back by `slowPath` and completed by Arrive, so that a test can look at the state in
 * between. Pass moves the scene forward in fixed frames.
 */
#pragma once
#include "characters/models/actions/action_controller.h"
#include "characters/models/actions/motion_controller.h"
#include "characters/models/register.h"
#include "core/game_shaders.h"
#include "core/player_prefs.h"
#include "core/settings/game_config.h"
#include "core/yondel_behaviour.h"
#include "field/effects/register.h"
#include "masterdata/testing/test_master.h"
#include "resources/resource_store.h"

#include "engine/animation/clip.h"
#include "engine/log.h"
#include "engine/ui/ui_stage.h"

#include <gtest/gtest.h>

namespace yondel {

/// A scene with the models of the test world. Tests can replace any file.
class ModelStage : public testing::Test {
protected:
    static constexpr float frame = 0.05f;
    static constexpr std::uint64_t traveller = 60102000203;
    static constexpr std::uint64_t shortHair = 40'000'000'001, longHair = 40'000'000'002, sternFace = 40'000'000'003;

    ModelStage()
    {
        // Preferences and config outlive a single test, so what an earlier one left behind is
        // cleared first.
        MyPlayerPrefs::DeleteAll();
        Config::Renew();
        RegisterUI();
        RegisterCoreComponents();
        RegisterGameShaders();
        RegisterEffectComponents();
        RegisterCharacterModels();
        builtIn.Serve("content");
        world.Serve("testworld/content");
        // This first function loads at once and ignores `slowPath`. Only the second one, which
        // delivers through a callback, can be held back.
        SetAssetSource([this](const std::string& path) { return Load(path); },
            [this](const std::string& path, auto loaded) {
                if (path.find(slowPath) == path.npos) return loaded(Load(path));
                // Load runs on arrival, not now, so a file that is replaced in the meantime
                // arrives in its new form.
                held.push_back([this, path, loaded] { loaded(Load(path)); });
            });
        // The traveller's person has model 0 and is therefore an avatar, which can wear the hair
        // and face items below.
        master.Set(&YondelDatabase::CharacterTable, {{traveller, {.code = traveller,
                                                                     .gender = GENDER::FEMALE,
                                                                     .species = 1,
                                                                     .radiusPhysique = 0.4f,
                                                                     .personCode = 1020002,
                                                                     .personData = master.One(Person(1020002, 0))}}});
        master.Set(&YondelDatabase::AvatarItemTable, {{shortHair, {.part = AVATAR_PART::HAIRSTYLE, .partModelId = 2}},
                                                         {longHair, {.part = AVATAR_PART::HAIRSTYLE, .partModelId = 4}},
                                                         {sternFace, {.part = AVATAR_PART::FACE, .partModelId = 3}}});
    }
    ~ModelStage() override
    {
        // The listener and the asset source refer to this fixture, so both are withdrawn before
        // its members are destroyed.
        RemoveLogListener(listener);
        SetAssetSource({});
        Database::GetInstance().DeleteModelAll();
    }

    /// Makes a row of the PersonTable. If `model` is 0, it describes an avatar.
    static PersonTableData Person(std::uint32_t code, std::uint32_t model)
    {
        return {.code = code,
            .defaultBodyModel = 1000100,
            .defaultAllModel = model,
            .height = 1.6f,
            .colliderHeight = 1.6f,
            .modelScale = 1,
            .fxScale = 1};
    }
    void Text(const std::string& name, std::string text)
    {
        const auto file = std::make_shared<TextAsset>();
        file->text = std::move(text);
        // `name` comes without its extension. An entry that Load has stored under this path is
        // replaced.
        files[name + ".txt"] = file;
    }
    void Prefab(const std::string& path, std::string_view json)
    {
        files[path] = std::make_shared<ObjectTemplate>(Json::Parse(json), path);
    }
    // Rounds to whole frames, but runs at least one: 0.12 seconds become 2 frames, and 0 seconds
    // become 1.
    void Pass(float seconds) { scene.Frames(std::max(1, static_cast<int>(std::lround(seconds / frame))), frame); }
    /// Completes the loads that `slowPath` has held back.
    void Arrive()
    {
        slowPath = "none";
        // The list is swapped out first, because a callback may start loads that are held in turn;
        // adding to the list during the loop would break the loop.
        for (const auto& load : std::exchange(held, {})) load();
        Pass(4 * frame);
    }
    static int CountBelow(const SceneObject& root, std::string_view namePart)
    {
        // The root counts too, and a match anywhere in the name is enough.
        int count = root.name.find(namePart) != std::string::npos;
        for (const Transform* child : root.transform.Children()) count += CountBelow(child->object, namePart);
        return count;
    }

    std::map<std::string, std::shared_ptr<Asset>> files; // a null asset makes the file missing
    std::string slowPath = "none";                       // loads with this in their path wait for Arrive
    std::vector<std::string> warnings;
    TestMaster master;

private:
    std::shared_ptr<Asset> Load(const std::string& path)
    {
        // A null entry is returned as it is, without asking the stores.
        if (const auto file = files.find(path); file != files.end()) return file->second;
        const auto asset = builtIn.LoadBuiltIn(path);
        // The built-in files go before the test world. The result is kept even if it is null, so a
        // path is searched for only once.
        return files[path] = asset ? asset : world.LoadBuiltIn(path);
    }

    ResourceStore builtIn, world;
    std::vector<std::function<void()>> held;
    const int listener = AddLogListener([this](LogKind kind, std::string_view text) {
        // Warnings are collected for the test to inspect. An error marks the test as failed but
        // lets it run on.
        if (kind == LogKind::Warning) warnings.emplace_back(text);
        if (kind == LogKind::Error) ADD_FAILURE() << text;
    });

protected:
    // Declared last and so destroyed first, while the files and stores that its objects may use
    // still exist.
    Scene scene;
};

} // namespace yondel
