/*
 * Builds small binary glTF files in memory, reads them through ReadAssetFile or the readers of
 * model_file.h, and checks the resulting objects, clips, pixels and error messages. ModelFile
 * packs a JSON text and a fixed block of bytes into one file, and the tests vary the text with
 * Replace. The accessors in description overlap: the same floats serve as points, translations,
 * key times and shape weights, so changing one number affects several expectations.
 */
#include "engine/animation/animation_player.h"
#include "engine/asset_file.h"
#include "engine/base64.h"
#include "engine/camera.h"
#include "engine/graphics/display.h"
#include "engine/graphics/drawing.h"
#include "engine/model/model_file.h"
#include "engine/scene.h"
#include "engine/screen.h"
#include "engine/text.h"
#include "engine/world/light.h"
#include "engine/world/renderer.h"

#include <gtest/gtest.h>

namespace engine {
namespace {

/// One skinned triangle with a blend shape, on two bones, and a clip that moves the second bone and the shape.
constexpr const char* description = R"({ "asset": {"version": "2.0"}, "scenes": [{"nodes": [0, 2]}],
    "nodes": [{"name": "Root", "children": [1]}, {"name": "Arm", "translation": [1, 2, 3], "rotation": [0, 0.7071, 0, 0.7071]},
              {"name": "Skin", "mesh": 0, "skin": 0, "extras": {"layer": 7}}],
    "skins": [{"joints": [0, 1]}],
    "meshes": [{"extras": {"targetNames": ["eye"]}, "primitives": [{"indices": 1, "material": 0, "targets": [{"POSITION": 0}],
                "attributes": {"POSITION": 0, "JOINTS_0": 2, "WEIGHTS_0": 3}}]}],
    "materials": [{"name": "face_eye", "extras": {"shader": "Unlit"}}],
    "animations": [{"extras": {"wrap": "Loop"}, "samplers": [{"input": 4, "output": 5}, {"input": 4, "output": 4}],
        "channels": [{"sampler": 0, "target": {"node": 1, "path": "translation"}}, {"sampler": 1, "target": {"node": 2, "path": "weights"}}]}],
    "accessors": [{"bufferView": 0, "componentType": 5126, "count": 3, "type": "VEC3"},
        {"bufferView": 1, "byteOffset": 0, "componentType": 5121, "count": 3, "type": "SCALAR"},
        {"bufferView": 1, "byteOffset": 4, "componentType": 5121, "count": 3, "type": "VEC4"},
        {"bufferView": 1, "byteOffset": 4, "componentType": 5121, "count": 3, "type": "VEC4", "normalized": true},
        {"bufferView": 0, "byteOffset": 8, "componentType": 5126, "count": 2, "type": "SCALAR"},
        {"bufferView": 0, "componentType": 5126, "count": 2, "type": "VEC3"}],
    "bufferViews": [{"buffer": 0, "byteLength": 36}, {"buffer": 0, "byteOffset": 36, "byteLength": 16}],
    "buffers": [{"byteLength": 52}] })";

// Packs the text and the data as a glTF container: a header of 12 bytes, then the JSON chunk and
// the binary chunk. Their lengths are computed here, so text of any length can be passed in, but
// the finished bytes can only be changed by pieces of equal length.
std::string ModelFile(std::string text = description)
{
    // The views cut these 52 bytes at 36. Accessor 4 starts at byte 8 and so reads the third and
    // fourth float, 0 and 1, as key times and as shape weights. Accessor 5 reads the first two
    // points, (0, 0, 0) and (1, 0, 0), as translations.
    const struct {
        float points[9] = {0, 0, 0, 1, 0, 0, 0, 1, 0};
        // The bones are read twice: as joints, they name bone 1 first for each point; as
        // normalized weights, they give 1/255 to that bone and 0 to the rest.
        std::uint8_t corners[4] = {0, 1, 2, 3}, bones[12] = {1, 0, 0, 0, 1, 0, 0, 0, 1, 0, 0, 0};
    } data;
    // A glTF chunk must fill a multiple of 4 bytes, and JSON is padded with spaces: 1001
    // characters become 1004.
    text.resize((text.size() + 3) / 4 * 4, ' ');
    const auto number = [](std::size_t value) { return std::string(reinterpret_cast<const char*>(&value), 4); };
    // The length of 4 takes in the closing zero of "BIN", because a chunk's type has four bytes.
    const std::string chunks = number(text.size()) + "JSON" + text + number(sizeof data) + std::string("BIN", 4) +
                               std::string(reinterpret_cast<const char*>(&data), sizeof data);
    return "glTF" + number(2) + number(12 + chunks.size()) + chunks;
}

TEST(ModelFile, LoadsAsATemplateInTheEnginesCoordinatesAndPlaysItsClips)
{
    // The prefab's "use" is resolved through the third argument, which answers with the model for
    // the path it is asked for.
    const auto prefab =
        ReadAssetFile("hero.prefab", R"({ "use": "hero.glb", "components": [{"type": "AnimationPlayer"}] })",
            [](const std::string& path) { return ReadAssetFile(path, ModelFile(), {}); });
    RegisterComponent<AnimationPlayer>();
    RegisterComponent<SkinnedMeshRenderer>();
    Scene scene;
    SceneObject& hero = scene.Make(dynamic_cast<ObjectTemplate&>(*prefab));
    // glTF is right-handed and the engine left-handed, so x changes its sign: (1, 2, 3) arrives as
    // (-1, 2, 3). The quarter turn about y, which takes forward to +x in glTF, takes it to -x
    // here.
    const Transform& arm = *hero.transform.Find("Root/Arm");
    EXPECT_TRUE(Near(arm.Position(), {-1, 2, 3}));
    EXPECT_TRUE(Near(arm.Forward(), -rightAxis, 1e-3f));
    auto& skin = *hero.FirstBelow<SkinnedMeshRenderer>();
    EXPECT_EQ(skin.object.layer, 7);
    EXPECT_EQ(skin.bones.at(1), &arm);
    EXPECT_EQ(skin.mesh->points.at(1), -rightAxis);
    EXPECT_TRUE(Near(skin.mesh->normals.at(0), forwardAxis)) << "mirroring x must not turn the triangle around";
    EXPECT_EQ(skin.Own(0).name, "face_eye");
    EXPECT_EQ(skin.Own(0).shader, "Unlit");

    auto& player = *hero.Get<AnimationPlayer>();
    // The same bytes that gave a template as hero.glb give a clip under a path that ends in .anim.
    const auto wave = std::dynamic_pointer_cast<AnimationClip>(ReadAssetFile("wave.anim", ModelFile(), {}));
    EXPECT_EQ(wave->channels.at(0).curves.at(1).keys.size(), 1u) << "a number that never changes needs one key";
    player.Add(wave, "wave");
    player.Play("wave");
    // Five frames make 1.25 s, which the looping clip of 1 s folds to 0.25 s. So x is a quarter of
    // the way from 0 to -1, and the glTF weight 0.25 counts as 25 in the engine.
    scene.Frames(5, 0.25f);
    EXPECT_TRUE(Near(arm.Position(), {-0.25f, 0, 0}));
    EXPECT_FLOAT_EQ(skin.BlendShapeWeight(0), 25);

    // Without a camera the skin isn't seen and keeps its pose, but the player's time runs on: when
    // the camera is there, the next frame shows 1.75 s, folded to 0.75 s, and not 0.5 s.
    player.onlyWhenSeen = true;
    scene.Frame(0.25f);
    EXPECT_FLOAT_EQ(skin.BlendShapeWeight(0), 25);
    scene.Create("camera").Add<Camera>().transform.SetPosition({0, 0, -5});
    scene.Frame(0.25f);
    EXPECT_FLOAT_EQ(skin.BlendShapeWeight(0), 75);
}

TEST(ModelFile, BlendShapesWithoutNamesAreCalledByTheirNumbers)
{
    // The clip and the mesh are read separately and meet only through the shape's name, so both
    // must fall back to the same number.
    const std::string file = ModelFile(Replace(description, R"("extras": {"targetNames": ["eye"]}, )", ""));
    const auto clip = std::dynamic_pointer_cast<AnimationClip>(ReadAssetFile("wave.anim", file, {}));
    EXPECT_EQ(clip->channels.at(1).field, "blendShape.0");
    EXPECT_EQ(ReadMeshFile(file, "hero.glb")->FindBlendShape("0"), 0);
}

TEST(ModelFile, StartsWithTheShapeThatItsAuthorHasLeft)
{
    RegisterComponent<SkinnedMeshRenderer>();
    const std::string file = ModelFile(Replace(description, R"("meshes": [{)", R"("meshes": [{"weights": [0.25], )"));
    Scene scene;
    SceneObject& hero = scene.Make(*ReadModelFile(file, "hero.glb"));
    EXPECT_FLOAT_EQ(hero.FirstBelow<SkinnedMeshRenderer>()->BlendShapeWeight(0), 25);
}

TEST(ModelFile, OfSeveralAnimationsTheOneWithTheFilesNameIsRead)
{
    // The new text puts an empty animation named attack before the original one, which becomes
    // wave. The number of channels, 0 or 2, thus tells which one was read.
    const std::string file = ModelFile(Replace(description, R"("animations": [{)",
        R"("animations": [{"name": "attack", "samplers": [], "channels": []}, {"name": "wave", )"));
    EXPECT_EQ(ReadClipFile(file, "anim/wave.anim")->channels.size(), 2u);
    EXPECT_EQ(ReadClipFile(file, "anim/attack.anim")->channels.size(), 0u);
    EXPECT_EQ(ReadClipFile(file, "anim/swim.anim")->channels.size(), 0u) << "the first, if none has the name";
}

TEST(ModelFile, AMotionBeginsWithItsFirstKey)
{
    // The key times are now the bytes corners[1] and corners[2], that is 1 and 2. The length is 2
    // - 1 = 1 s, and at 0.5 s x is halfway from 0 to -1. If the time before the first key were
    // kept, the length would be 2.
    const std::string file =
        ModelFile(Replace(description, R"({"bufferView": 0, "byteOffset": 8, "componentType": 5126)",
            R"({"bufferView": 1, "byteOffset": 1, "componentType": 5121)"));
    const auto clip = ReadClipFile(file, "wave.anim"); // with keys at 1 s and 2 s
    EXPECT_FLOAT_EQ(clip->length, 1);
    EXPECT_FLOAT_EQ(clip->channels.at(0).curves.at(0).At(0.5f), -0.5f);
}

/// A triangle whose picture is red and wholly transparent on the left, and green on the right.
TEST(ModelFile, LooksAsInTheToolThatMadeIt)
{
    Image picture(2, 1, {1, 0, 0, 0});
    picture.Set(1, 0, {0, 1, 0});
    const std::vector<std::uint8_t> png = EncodePng(picture, true);
    // The first texture coordinates reuse the points, so u equals x across the triangle. The
    // second start at byte 12 and read (1, 0), (0, 0), (1, 0), so u is 1 - x, and x = 0.25 falls
    // on the green half.
    const std::string text =
        R"({ "asset": {"version": "2.0"}, "scenes": [{"nodes": [0]}], "nodes": [{"mesh": 0}], "materials": [{LOOK}],
            "meshes": [{"primitives": [{"material": 0, "attributes": {"POSITION": 0, "TEXCOORD_0": 0, "TEXCOORD_1": 1}}]}],
            "textures": [{"source": 0}], "images": [{"uri": "data:image/png;base64,)" +
        ToBase64({reinterpret_cast<const char*>(png.data()), png.size()}) + R"("}],
            "accessors": [{"bufferView": 0, "componentType": 5126, "count": 3, "type": "VEC3"},
                {"bufferView": 0, "byteOffset": 12, "componentType": 5126, "count": 3, "type": "VEC2"}],
            "bufferViews": [{"buffer": 0, "byteLength": 36}], "buffers": [{"byteLength": 52}] })";
    const std::string
        textured = R"("pbrMetallicRoughness": {"baseColorTexture": {"index": 0}, "baseColorFactor": [1, 1, 1, 0]})",
        moved = R"("pbrMetallicRoughness": {"baseColorTexture": {"index": 0, "extensions":
                                  {"KHR_texture_transform": {"offset": [0.5, 0]}}}})",
        laidOut = R"("pbrMetallicRoughness": {"baseColorTexture": {"index": 0, "texCoord": 1}})",
        black = R"("pbrMetallicRoughness": {"baseColorFactor": [0, 0, 0, 1]})",
        solid = R"("pbrMetallicRoughness": {"baseColorTexture": {"index": 0}})";
    // The last color is the camera's background, which shows where the triangle is cut out,
    // blended away or seen from its hidden side.
    constexpr Color red{1, 0, 0}, green{0, 1, 0}, nothing{0, 0, 1};
    // Here x is a place on the triangle in the model's units. In the second case the base color is
    // black, so the green can come only from the emissive texture; in the third, the offset of 0.5
    // moves u from 0.25 to 0.75.
    const struct {
        std::string look;
        bool fromBehind;
        float x;
        Color seen;
    } cases[] = {
        {textured, false, 0.25f, red}, // the alpha of an opaque material is ignored
        {R"("emissiveFactor": [1, 1, 1], "emissiveTexture": {"index": 0}, )" + black, false, 0.75f, green},
        {moved, false, 0.25f, green},
        {laidOut, false, 0.25f, green},
        {R"("alphaMode": "MASK", )" + solid, false, 0.25f, nothing},
        {R"("alphaMode": "MASK", )" + solid, false, 0.75f, green},
        {R"("alphaMode": "BLEND", )" + solid, false, 0.25f, nothing},
        {R"("alphaMode": "BLEND", )" + solid, false, 0.75f, green},
        {solid, true, 0.75f, nothing},
        {R"("doubleSided": true, )" + solid, true, 0.75f, green},
    };
    RegisterComponent<MeshRenderer>();
    const Vec2 screenBefore = ScreenSize();
    SetScreenSize({64, 64});
    const auto display = OpenPicture(64, 64);
    for (const auto& one : cases) {
        Scene scene;
        auto& drawing = scene.Service<Drawing>();
        // Drawing gets a bare pointer, so the display is declared outside the loop and outlives
        // each scene.
        drawing.SetDisplay(display.get());
        RenderSettings::Current().ambient = Color{};
        auto& camera = scene.Create("camera").Add<Camera>();
        camera.orthographic = true;
        camera.orthographicSize = 1;
        camera.background = nothing;
        // The model's front faces +z, so the camera stands at z = 5 and turns by 180 degrees to
        // see it, or at z = -5 without a turn to see the back.
        camera.transform.SetPosition({0, 0, one.fromBehind ? -5 : 5});
        camera.transform.SetAngles({0, one.fromBehind ? 0 : 180, 0});
        scene.Make(*ReadModelFile(ModelFile(Replace(text, "LOOK", one.look)), "a.glb"));
        scene.Frames(1);
        // The view spans 2 units over 64 pixels, so a unit has 32. The mirrored x grows to the
        // right from the front and to the left from behind: 0.75 is column 56 or 8. Row 36 is
        // 0.125 units above the triangle's lower edge, still inside it at x = 0.75, where it is
        // 0.25 high.
        const Color seen = drawing.Capture().At(static_cast<int>(32 + (one.fromBehind ? -32 : 32) * one.x), 36);
        EXPECT_TRUE(Near({seen.r, seen.g, seen.b}, {one.seen.r, one.seen.g, one.seen.b}, 0.05f))
            << one.look << " at " << one.x << ": " << seen.r << ", " << seen.g << ", " << seen.b;
    }
    // Both settings outlive the test, so they are put back for later ones. EXPECT doesn't leave
    // the function when it fails, so this is reached then too.
    RenderSettings::Current() = {};
    SetScreenSize(screenBefore);
}

TEST(ModelFile, ADamagedFileIsRejectedWithAnErrorThatNamesIt)
{
    // Gives the message of the Error, or "none" if reading succeeds; an exception of another type
    // fails the test. The loader answers each reference with null.
    const auto complaint = [](const std::string& path, const std::string& bytes) -> std::string {
        try {
            ReadAssetFile(path, bytes, [](const std::string&) { return nullptr; });
        } catch (const Error& error) {
            return error.what();
        }
        return "none";
    };
    // With joints [0], the points still use joint 1; without its link to Root, the Arm hangs below
    // no root of the scene. The children [1, 0] make Root its own child. Offset 1 gives the
    // corners 1, 2, 3, but the points end at 2. Four points need 48 of 36 bytes, and 36 + 17
    // exceeds 52. Output 0 has three values for two times, and offset 12 reads the times 1, 0.
    const struct {
        const char *path, *sound, *damaged, *said;
    } cases[] = {
        {"a.glb", R"("joints": [0, 1])", R"("joints": [0, 9])", "missing bone"},
        {"a.glb", R"("joints": [0, 1])", R"("joints": [0])", "missing bone"},
        {"a.glb", R"("Root", "children": [1])", R"("Root")", "missing bone"},
        {"a.glb", R"("children": [1])", R"("children": [1, 0])", "no tree"},
        {"a.glb", R"("byteOffset": 0,)", R"("byteOffset": 1,)", "out of range"},
        {"a.glb", R"("count": 3, "type": "VEC3")", R"("count": 4, "type": "VEC3")", "outside of its view"},
        {"a.glb", R"("byteLength": 16)", R"("byteLength": 17)", "outside of its buffer"},
        {"a.glb", R"("material": 0)", R"("material": 1)", "missing material"},
        {"a.glb", R"("indices": 1)", R"("indices": 77)", "out of bounds"},
        {"a.glb", R"("WEIGHTS_0": 3)", R"("WEIGHTS_0": 77)", "missing list"},
        {"a.glb", R"({"byteLength": 52})", R"({"byteLength": 52, "uri": "packages.txt"})", "not found"},
        {"a.anim", R"("node": 1)", R"("node": 9)", "missing bone"},
        {"a.anim", R"("output": 5)", R"("output": 0)", "one value for each time"},
        {"a.anim", R"("byteOffset": 8)", R"("byteOffset": 12)", "out of order"},
    };
    for (const auto& one : cases) {
        const std::string said = complaint(one.path, ModelFile(Replace(description, one.sound, one.damaged)));
        EXPECT_TRUE(said.starts_with(one.path) && said.find(one.said) != said.npos) << one.damaged << ": " << said;
    }
    // For X_shrunk the views are changed in the finished bytes: 0 and 9 are equally long, so the
    // chunk lengths still hold. The expected message shows that the extension is reported before
    // the broken view.
    const auto needing = [](std::string_view extension) {
        return ModelFile(Replace(
            description, R"("scenes")", R"("extensionsRequired": [")" + std::string(extension) + R"("], "scenes")"));
    };
    EXPECT_EQ(complaint("a.glb", needing("KHR_mesh_quantization")), "none");
    // Such an extension keeps the data where the library doesn't find them.
    EXPECT_EQ(complaint("a.glb", Replace(needing("X_shrunk"), R"("bufferView": 0)", R"("bufferView": 9)")),
        "a.glb: it needs the extension X_shrunk");
    // A small file that would fill the memory when it is read.
    std::string pieces;
    // Accessor 6 is the one appended below, without a view, which glTF reads as zeros. Its
    // 3,900,000 points take 46.8 MB, so a hundred primitives would need about 4.7 GB.
    for (int i = 0; i < 100; ++i) pieces += R"({"attributes": {"POSITION": 6}}, )";
    const std::string large = Replace(Replace(description, R"("primitives": [)", R"("primitives": [)" + pieces),
        R"("count": 2, "type": "VEC3"}])",
        R"("count": 2, "type": "VEC3"}, {"componentType": 5126, "count": 3900000, "type": "VEC3"}])");
    EXPECT_EQ(complaint("a.glb", ModelFile(large)), "a.glb: it holds too much");
    const std::string whole = ModelFile();
    // The cuts fall in the header, the text and the binary data, beginning with an empty file.
    // ASSERT stops at the first length that fails.
    for (std::size_t length = 0; length < whole.size(); length += 7)
        ASSERT_TRUE(complaint("a.glb", whole.substr(0, length)).starts_with("a.glb: it is cut short")) << length;
    EXPECT_EQ(complaint("a.prefab", R"({ "use": "a.glb" })"), "a.prefab: its model a.glb can't be read");
}

} // namespace
} // namespace engine
