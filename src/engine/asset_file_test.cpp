/*
 * Checks the reading of content files against a map of paths and contents in memory. The fixture's
 * Read passes itself on as the source, so files that name others are read recursively as in a real
 * store, but without a cache. The tests cover how long referenced assets live, circles and long
 * chains, a picture with an unsupported ending, and the results for good and damaged files.
 */
#include "engine/asset_file.h"
#include "engine/data_asset.h"
#include "engine/graphics/material.h"
#include "engine/graphics/sprite.h"
#include "engine/graphics/texture.h"
#include "engine/log.h"
#include "engine/scene.h"

#include <gtest/gtest.h>

namespace engine {
namespace {

class Picture final : public Component {
public:
    Field<std::shared_ptr<Texture>> texture{"texture"};
    Field<Template<SceneObject>> cell{"cell"};
};

struct Gallery : Asset, Record {
    Field<std::vector<std::string>> titles{"titles"};
    Field<std::shared_ptr<Texture>> cover{"cover"};
};

struct AssetFileTest : testing::Test {
    std::map<std::string, std::string> files;
    // Reads the file anew on each call, so nothing but the returned asset keeps what was loaded
    // alive. An unknown path gives null.
    std::shared_ptr<Asset> Read(const std::string& path)
    {
        const auto found = files.find(path);
        return found == files.end()
                   ? nullptr
                   : ReadAssetFile(path, found->second, [this](const auto& other) { return Read(other); });
    }
    AssetFileTest()
    {
        const auto png = EncodePng(Image(4, 4, {1, 0, 0, 1}), true);
        files["a.png"].assign(png.begin(), png.end());
    }
};

TEST_F(AssetFileTest, TheAssetsThatATemplateUsesStayLoaded)
{
    RegisterComponent<Picture>();
    files["inner.prefab"] = R"({ "components": [ { "type": "Picture", "texture": {"asset": "a.png"} } ] })";
    files["window.prefab"] = R"({ "children": [ { "use": "inner.prefab" } ], "components": [ { "type": "Picture",
        "cell": { "components": [ { "type": "Picture", "texture": {"asset": "a.png"} } ] } } ] })";
    const auto window = std::dynamic_pointer_cast<ObjectTemplate>(Read("window.prefab"));
    ASSERT_TRUE(window);
    // From here on no texture can be read again; the template must have kept them all.
    files.clear();

    Scene scene;
    SceneObject& made = scene.Make(*window);
    // The window's own picture comes first, then that of the used inner.prefab. The one in `cell`
    // isn't counted, since that template makes its object only when Make is called on it below.
    const auto pictures = made.Below<Picture>();
    ASSERT_EQ(pictures.size(), 2u);
    EXPECT_TRUE(std::shared_ptr<Texture>(pictures[1]->texture)) << "the texture of a used template stays loaded";
    SceneObject& cell = pictures[0]->cell.Make(nullptr);
    EXPECT_TRUE(std::shared_ptr<Texture>(cell.Get<Picture>()->texture))
        << "the texture of a nested template stays loaded";
}

TEST_F(AssetFileTest, ReadsFilesThatReferToEachOtherInACircleOrALongChain)
{
    // Reading a.prefab loads b.prefab, which loads a.prefab once more; there b.prefab is already
    // in the chain and is left out.
    files["a.prefab"] = R"({ "components": [ { "type": "Picture", "cell": {"asset": "b.prefab"} } ] })";
    files["b.prefab"] = R"({ "components": [ { "type": "Picture", "cell": {"asset": "a.prefab"} } ] })";
    EXPECT_TRUE(Read("a.prefab")->others->contains("b.prefab"));

    // A chain of files that would overflow the stack if reading the first one read them all.
    for (int i = 0; i < 20'000; ++i)
        files[std::to_string(i) + ".prefab"] = R"({ "use": ")" + std::to_string(i + 1) + R"(.prefab" })";
    // Reading 0.prefab fetches 1 to 30 and stops there, as the chain then holds 30 paths. Links
    // beyond that have to come from this source while the object is made. The last file names
    // 20000.prefab, which doesn't exist.
    SetAssetSource([this](const std::string& path) { return Read(path); });
    Scene().Make(*AssetAs<const ObjectTemplate>(Read("0.prefab")));
    // The source captures the fixture, so it must be gone before the fixture is destroyed.
    SetAssetSource({});
}

TEST_F(AssetFileTest, AMaterialNamesAPictureThatItCantShow)
{
    std::string log;
    const int listener = AddLogListener([&](LogKind, std::string_view line) { log += line; });
    // The bytes are those of a picture, but "jpeg" isn't among the known endings, so the file is
    // read as a text. The material is still made, and the log names both files.
    files["skin.jpeg"] = files["a.png"];
    files["skin.mat"] = R"({ "values": { "_MainTex": {"asset": "skin.jpeg"} } })";
    EXPECT_TRUE(Read("skin.mat"));
    RemoveLogListener(listener);
    EXPECT_NE(log.find("skin.mat: skin.jpeg"), log.npos) << log;
}

TEST_F(AssetFileTest, ReadsAtlasesMaterialsDataAndTextsAndRejectsDamagedFiles)
{
    files["icons.prefab"] = R"({"texture": {"asset": "a.png"}, "sprites": {"leaf": {"at": [0, 0, 1, 1]}}})";
    files["red.mat"] =
        R"({"shader": "Chara", "values": {"_MainTex": {"asset": "a.png"}, "_Rate": 0.5, "_Color": [1, 0, 0, 1]}})";
    files["gallery.asset"] = R"({"titles": ["one", "two"], "cover": {"asset": "a.png"}})";
    // Text that isn't JSON is fine here, because only the structured endings are parsed.
    files["map.txt"] = "{not json";
    EXPECT_TRUE(AssetAs<Atlas>(Read("icons.prefab"))->Find("leaf"));
    EXPECT_FALSE(AssetAs<ObjectTemplate>(Read("icons.prefab")));
    const auto material = AssetAs<Material>(Read("red.mat"));
    EXPECT_EQ(material->MainTexture()->width, 4);
    EXPECT_EQ(material->Get<float>(Property("_Rate")), 0.5f);
    const auto data = Read("gallery.asset");
    const auto gallery = AssetAs<const Gallery>(data);
    EXPECT_EQ(gallery->titles.at(1), "two");
    EXPECT_TRUE(std::shared_ptr<Texture>(gallery->cover));
    // Asking the same data for the same class again must give the same object, not a second one.
    EXPECT_EQ(AssetAs<const Gallery>(data), gallery);
    EXPECT_EQ(AssetAs<TextAsset>(Read("map.txt"))->text, "{not json");
    EXPECT_EQ(AssetsNamedIn("gallery.asset", files["gallery.asset"]), std::vector<std::string>{"a.png"});

    // The empty source is never called: the structured files already fail while they are parsed,
    // and the other readers don't get it.
    for (const char* broken : {"x.prefab", "x.png", "x.anim", "x.mat", "x.asset", "x.ogg", "x.mixer"})
        EXPECT_THROW(ReadAssetFile(broken, "{broken", {}), Error) << broken;
    // This JSON is valid, but its texture can't be found, so the atlas gets a null texture and
    // must refuse it.
    EXPECT_THROW(ReadAssetFile("x.prefab", R"({"texture": {"asset": "gone.png"}, "sprites": {}})",
                     [](const auto&) { return nullptr; }),
        Error);
}

} // namespace
} // namespace engine
