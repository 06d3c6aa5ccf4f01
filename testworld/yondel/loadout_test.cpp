/*
 * Plays one long visit to the loadout window: a weapon, an accessory and a body are changed and
 * saved, then another set is chosen and taken into a battle. The helpers read the parts from the
 * yondel's model, so the checks follow what the player sees and not just the stored data. The
 * steps build on each other, and each expected list of parts includes the changes made before it.
 * The sets and serials come from the world's loadouts, such as 4901 for the first weapon.
 */
#include "characters/menu_models/ui_model_view.h"
#include "protocol/yondel_battle.h"
#include "testworld/modes/playing_mode.h"
#include "testworld/yondel/battle_world.h"
#include "yondel/battle/fighters/yondel_battle_field_characters.h"
#include "yondel/battle/yondel_battle_manager.h"
#include "yondel/lobby/loadout/body_and_base_view.h"
#include "yondel/lobby/loadout/loadout_window.h"
#include "yondel/lobby/loadout/parts_inventory_view.h"
#include "yondel/lobby/yondel_battle_model.h"
#include "yondel/parts/yondel_parts_field_data.h"

namespace yondel {

namespace {

using enum WindowIndex;

class PlayingLoadout : public PlayingMode {
protected:
    /// The parts that the yondel's model shows: "Main_Weapon_4901, ...", by slot.
    static std::string Mounted()
    {
        std::set<std::string> names;
        const auto* window = WindowManager::GetWindow<UIYondelBattleEquipLoadWindow>();
        if (window && window->YondelView)
            for (const auto* part : window->YondelView->object.Below<YondelPartsFieldData>())
                names.insert(part->object.name);
        std::string all;
        for (const std::string& name : names) all += (all.empty() ? "" : ", ") + Replace(name, "YondelParts_", "");
        return all;
    }
    // A mismatch is recorded as a failure here, with the parts that were found. A caller may
    // therefore ignore the result if the test can go on.
    bool Wears(const std::string& parts)
    {
        const bool wears = Until([&] { return Mounted() == parts; }, 15);
        if (!wears) ADD_FAILURE() << "the yondel wears " << Mounted();
        return wears;
    }
    /// Taps a place on the yondel's model.
    void TapYondel(Vec3 local)
    {
        const UIModelView& view = *WindowManager::GetWindow<UIYondelBattleEquipLoadWindow>()->YondelView;
        // The point is given in the model's own coordinates, then turned into a world position and
        // at last into pixels of the view that shows the model.
        const Vec2 pixels(view.ViewCamera()->ToScreen(view.ModelRootTransform().WorldPoint(local)));
        stage->Down(pixels);
        // Down and up at the same pixel make a tap. A movement in between could be taken for a
        // drag.
        stage->Up(pixels);
        Wait(0.5f);
    }
    void PressPart(const std::string& name)
    {
        stage->Tap(
            Seek<UIYondelBattleEqiupLoadInventoryCell>([&](const auto& cell) { return cell.Name() == name; }).object);
        Wait(0.8f);
    }
};

TEST_F(PlayingLoadout, ThePlayerChangesAWeaponPlacesAnAccessoryAndSavesThem)
{
    const auto& asked = Watch<C2A_request_yondelbattle_preset>();
    const auto& saved = Watch<C2A_request_yondelbattle_preset_save>();
    YondelBattleModel::Get().OpenYondelBattleTopMenu();
    ASSERT_TRUE(Opens(YondelBattleTopMenu));
    Press(YondelBattleTopMenu, "OnClickTopLoadWindow");
    ASSERT_TRUE(Opens(YondelBattleEquipLoadWindow));
    // Opening the menu and then the loadout window asks for the sets once, not once for each
    // window.
    EXPECT_EQ(asked.size(), 1u);
    ASSERT_TRUE(Wears("Accessory_0_4905, Main_Weapon_4901, Top_Weapon_4902"));
    Picture("loadout");

    Press(YondelBattleEquipLoadWindow, "yondelWeaponSlotCells");
    PressPart("Twin Acorn Gun");
    Press(YondelBattleEquipLoadWindow, "OnClickOpenParamDetail");
    Picture("loadout_comparison");
    Press(YondelBattleEquipLoadWindow, "OnClickInventoryConfirm");
    // The twin gun has the serial 4904 and replaces 4901 in the main slot, while the other two
    // parts stay.
    Wears("Accessory_0_4905, Main_Weapon_4904, Top_Weapon_4902");

    Press(YondelBattleEquipLoadWindow, "accessoryPartTab");
    // Index 1 is the second accessory slot, which is still empty. Its part appears as Accessory_1
    // beside the fender in Accessory_0.
    Press(YondelBattleEquipLoadWindow, "yondelAccessorySlotCells", 1);
    PressPart("Weathercock");
    Press(YondelBattleEquipLoadWindow, "OnClickPrevDefaultPoint");
    Press(YondelBattleEquipLoadWindow, "OnClickViewRotationYRight");
    Picture("loadout_placing");
    Press(YondelBattleEquipLoadWindow, "OnClickManualEdit");
    // The tap in manual mode replaces the default point that was chosen above.
    TapYondel({0.7f, 2.4f, 0});
    Picture("loadout_tapped");
    Press(YondelBattleEquipLoadWindow, "OnClickInventoryConfirm");
    Wears("Accessory_0_4905, Accessory_1_4907, Main_Weapon_4904, Top_Weapon_4902");

    Press(YondelBattleEquipLoadWindow, "basePartTab");
    Press(YondelBattleEquipLoadWindow, "yondelBodySlotCell");
    stage->Tap(SeekText<UIYondelBattleEqiupLoadExtendInventoryCell>("Walking Mill").object);
    Wait(0.8f);
    Picture("loadout_bodies");
    Press(YondelBattleEquipLoadWindow, "OnClickInventoryConfirm");
    Press(YondelBattleEquipLoadWindow, "yondelBaseSlotCell");
    Press(YondelBattleEquipLoadWindow, "OnClickCell", 2);
    Picture("loadout_bases");
    // The base is tried on but not confirmed, while the body before it was.
    Press(YondelBattleEquipLoadWindow, "OnClickSelectInventoryCancel");
    Picture("loadout_changed");

    Press(YondelBattleEquipLoadWindow, "OnClickSave");
    EXPECT_EQ(Read(), "The set has been saved.");
    ASSERT_EQ(saved.size(), 1u);
    // The code of the Walking Mill, which the world keeps as millBody.
    EXPECT_EQ(saved[0].preset.bodycode, 20'000'491'301u);
    const auto& parts = saved[0].preset.parts;
    EXPECT_EQ(parts.at(0).serial, 4904u);
    // Four parts are worn, yet the weathercock is expected at index 4. The saved list thus keeps
    // an entry for the slot that is empty.
    EXPECT_EQ(parts.at(4).serial, 4907u);
    EXPECT_EQ(parts.at(4).bone, "X_F_Weapon_U_R");

    Press(YondelBattleEquipLoadWindow, "OnClickOpenPresetSelection");
    ASSERT_TRUE(Opens(YondelBattlePresetListWindoww));
    Picture("loadout_presets");
    Press(YondelBattlePresetListWindoww, "OnClickCell", 1);
    Press(YondelBattlePresetListWindoww, "OnClickConfim");
    // The second set holds only the twin gun in its main slot, so the accessories and the top
    // weapon disappear.
    Wears("Main_Weapon_4904");
    // The label shows the position in the list, counted from 1, and then the set's own
    // description.
    EXPECT_EQ(Texts(YondelBattleEquipLoadWindow, "renamePresetButtonLabel"), "2.\nSet 2");
    Press(YondelBattleEquipLoadWindow, "OnClickClose");
    EXPECT_TRUE(Opens(YondelBattleTopMenu));

    world.Piece<YondelBattleWorld>().Begin();
    const auto& battle = *YondelBattleManager::GetInstance();
    ASSERT_TRUE(Until([&] { return battle.IsRoundStart(); }, 60));
    // The second set has this body from the start, so the battle must have taken it from the sets
    // and not from the cottage that the other sets begin with.
    EXPECT_EQ(battle.SelfBattleCharacter->TableData->name, "Walking Mill");
    Wait(2);
    Picture("loadout_driven");
}

} // namespace

} // namespace yondel
