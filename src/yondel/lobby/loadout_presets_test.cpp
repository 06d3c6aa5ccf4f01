/*
 * Checks the loadout code from the server's messages to the requests sent back, and the recoil of
 * a part that fires. The preset tests call ReceivePresets first, which fills the model, and then
 * read its presets or edit a copy and save it. Requests are seen through Watch after an Exchange,
 * answers are fed in with Receive, and each dialog that an answer opens is closed with Answer.
 */
#include "yondel/battle/fighters/yondel_battle_parts_field_data.h"
#include "yondel/lobby/loadout/testing/loadout_stage.h"

namespace yondel {

namespace {

class LoadoutPresetsTest : public LoadoutStage {
protected:
    /// The serials of the parts that fit.
    static std::vector<std::uint32_t> Fitting(YondelBattleRole role, Slot slot)
    {
        std::vector<std::uint32_t> serials;
        for (const auto& part : Model().GetPartExtendInfoList(role, slot)) serials.push_back(part->Serial);
        return serials;
    }
};

TEST_F(LoadoutPresetsTest, PartsFitOnlyTheirRolesAndSlots)
{
    using enum YondelBattleRole;
    using Serials = std::vector<std::uint32_t>;
    ReceivePresets();
    EXPECT_EQ(Fitting(ShortRange, Slot::Main_Weapon), (Serials{11, 12}));
    // The role matches, but the weapons have no place in the top slot and the plates are no
    // weapons.
    EXPECT_EQ(Fitting(ShortRange, Slot::Top_Weapon), Serials());
    EXPECT_EQ(Fitting(ShortRange, Slot::Accessory_4), (Serials{13, 14}));
    // Accessories fit any free slot, yet the role is checked first and the plates list only
    // ShortRange.
    EXPECT_EQ(Fitting(LoneRange, Slot::Accessory_4), Serials());
}

TEST_F(LoadoutPresetsTest, PresetContainsOnlyOwnedPartsAndWeaponsKeepTheirMounts)
{
    ReceivePresets();
    const auto quick = Model().CurrentYondelPreset();
    EXPECT_EQ(quick->PresetName, "Quick");
    EXPECT_EQ(quick->RoleData->name, "Scout");
    const auto weapon = quick->FindEquipLoadDataBySlot(Slot::Main_Weapon);
    EXPECT_EQ(weapon->Serial, 11u);
    // The server sent (9, 9, 9), but a weapon keeps its mount's offset. The rotation of 45 degrees
    // is the server's.
    EXPECT_EQ(weapon->CurrentSlotPositionOffset, Vec3(1, 2, 3));
    EXPECT_EQ(weapon->CurrentSlotRotation, Vec3(0, 45, 0));
    const auto accessory = quick->FindEquipLoadDataBySlot(Slot::Accessory_0);
    EXPECT_EQ(accessory->BoneName, "Head");
    EXPECT_EQ(accessory->CurrentSlotPositionOffset, Vec3(0, 1, 0));
    EXPECT_TRUE(quick->FindEquipLoadDataBySlot(Slot::Accessory_1)->IsEmpty()); // no longer owned
    // Five parts were sent, two of them for slots that don't exist; the preset still has a record
    // for each of its eight slots.
    EXPECT_EQ(quick->EquipSetDataDict.size(), 8u);

    // This preset came with nothing but its number, so name, role and body are the defaults. The
    // body is the beetle, the first one in the inventory.
    const auto fresh = Model().YondelPresets.at(1);
    EXPECT_EQ(fresh->PresetName, TextOf("DIC_Qvx_PRESET_DEFAULT_NAME"));
    EXPECT_EQ(fresh->YondelBaseCode, scout);
    EXPECT_EQ(fresh->YondelBodyCode, beetle);
}

TEST_F(LoadoutPresetsTest, SavedPresetIsSentUnchangedAndTheAnswerIsStored)
{
    ReceivePresets();
    const auto& saved = Watch<C2A_request_yondelbattle_preset_save>();
    std::vector<bool> told;
    Model().onRecvPresetSaved.Add(Model(), [&](bool isSaved) { told.push_back(isSaved); });
    // Edits a copy, so the model's preset can show below that it changes only with a successful
    // answer.
    const auto changed = Model().CurrentYondelPreset()->DeepCopy(false);
    changed->PresetName.clear();
    changed->UpdateEquipLoadDataSlot(
        // moves the part of the main slot to the other side
        Slot::Sub_Weapon, changed->FindEquipLoadDataBySlot(Slot::Main_Weapon));
    // Comes after the move, because the main slot's record is its source and would already be
    // empty otherwise.
    changed->UpdateEquipLoadDataSlot(Slot::Main_Weapon, {});
    Model().RequestSavePreset(*changed);
    Exchange();
    // Stops the test here if nothing was sent, since the next line accesses the first element.
    ASSERT_EQ(saved.size(), 1u);
    const yondelbattle_equipment_preset_struct& preset = saved[0].preset;
    EXPECT_EQ(preset.description, " ");
    EXPECT_EQ(preset.rolecode, scout);
    EXPECT_EQ(preset.bodycode, crab);
    ASSERT_EQ(preset.parts.size(), 8u);
    const auto show = [&](std::size_t index) {
        const auto& part = preset.parts[index];
        return Format("{0}: {1} {2} {3}", part.slotid, part.serial, part.bone, part.position.y);
    };
    // Slots 1 and 2 are both empty but differ in their bones: the first was cleared and became
    // free, the second was never filled and keeps its mount.
    EXPECT_EQ(show(0), "1: 0 free 0");
    EXPECT_EQ(show(1), "2: 0 X_F_Weapon_U_F_F 0");
    EXPECT_EQ(show(2), "3: 11 X_S_Weapon_D_L_F 0");
    EXPECT_EQ(show(3), "4: 13 Head 1");

    // Result 1 counts as a failure, so the name must still be "Quick". The second answer leaves
    // the result at its default, which counts as success.
    Receive(A2C_response_yondelbattle_preset_save{.result = 1, .preset = preset});
    EXPECT_EQ(DialogKey(), "DIC_Qvx_MENU_ITEM_SAVE_PRESET_FAILED");
    Answer();
    EXPECT_EQ(Model().CurrentYondelPreset()->PresetName, "Quick");
    Receive(A2C_response_yondelbattle_preset_save{.preset = preset});
    Answer();
    EXPECT_EQ(Model().CurrentYondelPreset()->FindEquipLoadDataBySlot(Slot::Sub_Weapon)->Serial, 11u);
    EXPECT_EQ(told, (std::vector{false, true}));

    const auto bare = changed->DeepCopy(true);
    EXPECT_EQ(bare->YondelBodyCode, crab);
    for (const auto& [slot, set] : bare->EquipSetDataDict) EXPECT_TRUE(set->IsEmpty());
}

using YondelBattlePartsTest = LoadoutStage;

TEST_F(YondelBattlePartsTest, PartThatFiresRecoilsAndReturnsToItsPlace)
{
    auto& part = Root().GetScene().Create("part").Add<YondelBattlePartsFieldData>();
    part.transform.SetLocalPosition({0, 1, 0});
    part.InitializeFireRecoil();
    part.OnPartFired();
    part.OnPartFired(); // a second shot adds to the recoil, up to its maximum
    Frames();
    // The part has moved back along z and up from its height of 1.
    EXPECT_LT(part.transform.LocalPosition().z, -0.9f);
    EXPECT_GT(part.transform.LocalPosition().y, 1.27f);
    // The comparison is exact, so the recoil has to end at the starting place and not just come
    // close to it.
    Frames(35);
    EXPECT_EQ(part.transform.LocalPosition(), Vec3(0, 1, 0));
}

} // namespace

} // namespace yondel
