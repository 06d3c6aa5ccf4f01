/*
 * Checks the naming of bundles, the paths of region variants, the paths built from ids, and the
 * spread of window and widget templates over bundles. The first and last tests go through
 * BundleOf, which puts the root before a path and asks the naming rules. The test of variants
 * changes static state that the whole process shares, and its last change leaves the variant at
 * "common" again.
 */
#include "resources/bundles/asset_bundle_path.h"
#include "resources/resources_manager.h"
#include "resources/resources_path.h"

#include <gtest/gtest.h>

#include <set>

namespace yondel {
namespace {

using P = ResourcesPath;

// Takes a path below the root. "none" stands for a path that no rule matches, so that such cases
// fit into the same table as the others.
std::string BundleOf(const std::string& path)
{
    return AssetBundlePath::GetAssetBundleNameFromAssetName("Assets/ExternalResources/" + path).value_or("none");
}

TEST(AssetBundlePath, TheFirstMatchingRuleNamesTheBundle)
{
    // Neighbouring cases differ in the detail that decides. In the same folder, CA_101_0001_9001
    // goes to an event bundle and CA_101_0001_052 to the field bundle; the icon 15_10201123 has a
    // bundle of its own, while 15_2 shares a pack. A new rule placed too early in the list would
    // show up here as a changed name.
    const std::pair<const char*, const char*> cases[] = {
        {"Chara/001/101/0001/anim/CA_101_0001_9001.anim", "chara/001/101_0001_9001_event"},
        {"Chara/001/101/0001/anim/CA_101_0001_052.anim", "chara/001/101_0001_field"},
        {"Masters/YondelData.bytes", "masters/yondeldata"},
        {"Masters/DramaData_3.bytes", "masters/dramadata_3"},
        {"UI/Parts_Common/Window/Drama.prefab", "ui/parts_prefab_all"},
        {"UI/Icon_Texture/15/15_10201123.png", "ui/icon_texture/15/15_10201123"},
        {"UI/Icon_Texture/15/15_2.png", "ui/icon_texture/15/15_pack"},
        {"EventScene/001234/1234567.txt", "eventscene/eventscene"},
        {"Prefabs/system/BattleCircularSectorMeshPrefab.prefab", "prefabs/system/battlecircularsectormeshprefab"},
        {"PreproDebug/Window.prefab", "none"},
        // Bundles that the field keeps open.
        {"Action/ACT_FIELD_CHARA_COMMON.txt", "action/action"},
        {"Camera/0101.anim", "camera/camera"},
        {"Chara/410/0001/prefab/CP_410_0001_00.prefab", "chara/common"},
        {"Draw/Cubemap/Cubemap.tga", "draw/cubemap"},
        {"UI/Font/Reference/NormalFont.prefab", "ui/font/reference"},
        {"UI/Parts_Common/Atlas/cmn_font01.prefab", "ui/parts_atlas_all"},
        {"UI/Parts_Common/Anim/DramaEffect/DramaExplosionShake.anim", "ui/parts_anim_all"},
        {"Sound/Se/10/sep10070.prefab", "sound/se/10"},
        {"Fx/ControllerFX/99/0001/prefab/EP_99_0001_00_0.prefab", "fx/controllerfx/99_0001"},
        {"Fx/TzemvoFX/36/0002/prefab/EP_36_0002_01_1.prefab", "fx/tzemvofx/36_0002"},
        {"Fx/Glimra/01/0103/prefab/EP_01_0103_11_0.prefab", "fx/glimra/01_0103"},
    };
    for (const auto& [path, bundle] : cases) EXPECT_EQ(BundleOf(path), bundle) << path;
}

TEST(AssetBundlePath, RegionalVariantsHaveFoldersOfTheirOwn)
{
    const std::string full = "Assets/ExternalResources/_lang-tw/UI/a.png";
    EXPECT_EQ(AssetBundlePath::ToRelativePath(full), "UI/a.png");
    // Shows two things at once: text before "Assets/" is skipped, and "Resources" is accepted as a
    // root as well as "ExternalResources".
    EXPECT_EQ(AssetBundlePath::ToRelativePath("x/Assets/Resources/UI/a.png"), "UI/a.png");
    EXPECT_EQ(AssetBundlePath::ToRelativePath("UI/a.png"), std::nullopt);
    // The root ends before the variant's folder, so "_lang-tw/" is not part of it.
    EXPECT_EQ(AssetBundlePath::ToRootPath(full), "Assets/ExternalResources/");
    EXPECT_EQ(AssetBundlePath::GetAssetBundleVariantFromAssetName(full), "tw");
    EXPECT_EQ(AssetBundlePath::GetAssetBundleVariantFromAssetName("Assets/ExternalResources/UI/a.png"), "common");
    EXPECT_EQ(AssetBundlePath::GetAdditiveVariantPath("UI/a.png", "tw"), "_lang-tw/UI/a.png");

    int told = 0;
    const Asset owner;
    // Counts calls only; the previous and the new variant are ignored.
    AssetBundleUtil::OnChangeCurrentVariant.Add(owner, [&](auto&, auto&) { ++told; });
    // First event: from "common" to "tw". The common variant stays in the search list as the
    // second choice.
    AssetBundleUtil::ChangeCurrentVariant(PlatformConfigs::ServiceRegionCode::Taiwan);
    EXPECT_EQ(AssetBundleUtil::ActiveVariants(), (std::vector<std::string>{"tw", "common"}));
    EXPECT_EQ(AssetBundlePath::CurrentRootPath(), "Assets/ExternalResources/_lang-tw/");
    // Second event. Codes other than Taiwan select "common", so a bare 7 does too, and the list
    // then has one entry instead of "common" twice.
    AssetBundleUtil::ChangeCurrentVariant(PlatformConfigs::ServiceRegionCode(7));
    EXPECT_EQ(AssetBundleUtil::ActiveVariants(), std::vector<std::string>{"common"});
    // Third event, though the variant is "common" before and after. It also leaves that value for
    // tests that run later.
    AssetBundleUtil::ChangeCurrentVariant(PlatformConfigs::ServiceRegionCode::Japan);
    EXPECT_EQ(told, 3) << "the event is also raised when nothing has changed";
}

TEST(ResourcesPath, BuildsPathsFromTheDigitsOfIds)
{
    // The digits of an id are cut into fields: weapon 12003401 gives 12, 0034 and 01, and effect
    // 123456789 gives 12, 3456, 78 and 9. The effect's first two digits also choose the folder, as
    // 99, 31 and 12 show. The sound effect 1234567 and the voice 123456789 lose their last digit.
    // Character 101 lies below "100" and 410 below "400", but 701 has a folder of its own. An
    // empty text is expected for the kinds 500 and 650.
    const std::pair<std::string, const char*> cases[] = {
        {P::PlayerBaseModelPath(101, 5), "Chara/100/101/0005/prefab/CP_101_0005.prefab"},
        {P::AvatarBaseModelPath(12), "Chara/000/012/0000/prefab/CP_012_0000.prefab"},
        {P::CapPath(1200305, 12), "Chara/000/012/0000/12/prefab/CP_012_0000_12_003_05.prefab"},
        {P::AvatarModelPartsPath(1001203, 12), "Chara/000/012/0000/01/prefab/CP_012_0000_01_012_03.prefab"},
        {P::FacePath(7, 12), "Chara/000/012/0000/10/prefab/CP_012_0000_10_007_00.prefab"},
        {P::EyeColorPath(2, 7, 12), "Chara/000/012/0000/10/tex/CT_012_0000_10_001_02_eye.tga"},
        {P::AllInOneModelPath(200, 15, 1), "Chara/200/0015/prefab/CP_200_0015_01.prefab"},
        {P::AllInOneModelPath(410, 1, 0), "Chara/400/0001/prefab/CP_410_0001_00.prefab"},
        {P::PartMobModelPath(701, 3, 1, 2), "Chara/701/0003/02/prefab/CP_701_0003_02_01.prefab"},
        {P::PartMobModelPath(701, 3, 1, 0), "Chara/701/0003/prefab/CP_701_0003.prefab"},
        {P::YondelModelPath(300, 1, 5, 2), "Chara/300/01/005/prefab/CP_300_01_005_02.prefab"},
        {P::WeaponPath(12003401), "Item/12/prefab/CP_12_0034_01.prefab"},
        {P::PlayerMotionPath(101, 5, 2, 700), "Chara/100/101/0005/anim/CA_101_0005_02700.anim"},
        {P::GetMotionPath(700, 12, 3, 2), "Chara/000/012/0003/anim/CA_012_0003_00700.anim"},
        {P::GetMotionPath(700, 410, 3, 2), "Chara/400/0003/anim/CA_410_0003_02700.anim"},
        {P::GetMotionPath(7, 300, 1, 2, 5), "Chara/300/01/005/anim/CA_300_01_005_00007.anim"},
        {P::GetMotionPath(7, 500), ""},
        {P::GetActionPath(12, 0, 1), "Action/000/012/ACT_012_01000"},
        {P::GetActionPath(101, 5, 2), "Action/100/101/ACT_101_02000500"},
        {P::GetActionPath(200, 15), "Action/200/ACT_200_001500"},
        {P::GetActionPath(300, 1, 0, 2, 0, 5), "Action/300/01/ACT_300_01052"},
        {P::GetActionPath(300, 2, 0, 2, 0, 5), "Action/300/02/ACT_300_02050"},
        {P::GetActionPath(300, 1, 0, 12, 0, 5), "Action/300/01/ACT_300_010512"},
        {P::GetActionPath(701, 3, 0, 0, 2), "Action/701/ACT_701_000302"},
        {P::GetActionPath(650), ""},
        {P::GetEffectPath(123456789), "Fx/Glimra/12/3456/prefab/EP_12_3456_78_9.prefab"},
        {P::GetEffectPath(995001234), "Fx/ControllerFX/99/5001/prefab/EP_99_5001_23_4.prefab"},
        {P::GetEffectPath(310000000), "Fx/TzemvoFX/31/0000/prefab/EP_31_0000_00_0.prefab"},
        {P::GetSEResourcePath(1234567), "Sound/Se/123/sep123456.prefab"},
        {P::GetVoiceResourcePath(123456789), "Sound/Voice/12345/12345678/vop_12345678.prefab"},
        {P::GetBGMResourcePath(12), "Sound/Bgm/0012/0012.prefab"},
        {P::GetEventSceneFilePath(1234567), "EventScene/001234/1234567"},
        {P::GetConditionMaterialPath("Poison"), "Condition/Poison/CH_Condition_Poison01.mat"},
        {P::GetIconTexPath(15, 7), "UI/Icon_Texture/15/15_7.png"},
        {P::GetTitleImagePrefabPath("7"), "UI/Parts_Title/Prefab/TitleImage_7.prefab"},
    };
    for (const auto& [path, expected] : cases) EXPECT_EQ(path, expected);
}

TEST(ResourcesManager, AlmostAllTemplatesOfWindowsAndSharedWidgetsAreInOneBundle)
{
    std::set<std::string> paths;
    int together = 0, without = 0;
    // Sorts one path into the counters. Both returns yield an int, as the lambda's deduced type
    // requires; the callers ignore it.
    const auto look = [&](const std::string& path) {
        if (path.empty()) return ++without;
        // Two ids with the same template fail here, with the path in the message. Without this
        // check, a duplicate would only show as a total that is too small.
        EXPECT_TRUE(paths.insert(path).second) << path;
        // The comparison is done first and adds 1 or 0.
        return together += BundleOf(path) == "ui/parts_prefab_all";
    };
    // Includes windowCount itself, so it looks at windowCount + 1 indices.
    for (int i = 0; i <= windowCount; ++i) look(ResourcesManager::PathOf(WindowIndex(i)));
    for (int i = 0; i <= 41; ++i) look(ResourcesManager::PathOf(ResourceID(i)));
    // 534 paths and 6 empty ones make 540 calls. 42 of them come from the resource ids 0 to 41,
    // which leaves 498 windows, 0 to 497. Adding a window changes these totals.
    EXPECT_EQ(paths.size(), 534u);
    // The remaining two of the 534 paths belong to other bundles or to none.
    EXPECT_EQ(together, 532);
    EXPECT_EQ(without, 6) << "four windows without a template, and two invalid ids";
}

} // namespace
} // namespace yondel
