// Commands that create the scene's own characters, and hide those of the field.
#include "battle/battle_manager.h"
#include "battle/battle_object_data.h"
#include "boot/game_main_object.h"
#include "characters/character_inventory_info.h"
#include "characters/models/events/event_characters.h"
#include "field/field_scene.h"
#include "field/objects/field_manager.h"
#include "field/objects/field_object_data.h"
#include "field/objects/ground.h"
#include "field/objects/start_positions.h"
#include "field/objects/states/object_state_controller.h"
#include "items/inventory/item_inventory_model.h"
#include "masterdata/helpers/character_table_helper.h"
#include "masterdata/helpers/person_table_helper.h"
#include "masterdata/helpers/yondel_table_helper.h"
#include "story/event_scenes/commands/commands.h"
#include "story/event_scenes/event_character_data.h"
#include "story/event_scenes/event_scene_system.h"

namespace yondel::EventScene {
namespace {

/// The scene's clock waits until the model is loaded. With a span, the character disappears at its end; without one it
/// stays.
class CreationCommand : public EventSceneCommandBase {
protected:
    // Reads the id first, then whatever Who adds, then the placement, so each derived class lists
    // only the arguments that stand between the id and the position.
    void Parameters(CommandParameters& list) override
    {
        list(ObjectId);
        Who(list);
        list(CreatePos, CreateRotY, IsGround);
    }
    virtual void Who(CommandParameters& list) = 0;

    // The returned callback keeps a plain pointer to this command, so the command has to stay
    // alive until the builder has called it. The creating classes all pass it to their builder,
    // which makes Place the common last step.
    OnEventCharacter OnLoadEnd()
    {
        return [this](EventCharacterData& character) { Place(character); };
    }
    /// Logs a warning if the row is missing.
    template <class T> bool Exists(const Row<T>& row, std::uint64_t code) const
    {
        if (!row) Log(LogKind::Warning, Format("{0}: there is no {1}", GetCommand(), code));
        return static_cast<bool>(row);
    }

    // Filled by InitializeCommand and handed to the builders in TimeStopProcess, so initialization
    // has to come first; otherwise the model is built with an empty list of actions.
    ActionController::ActionIds LoadMotionList;

private:
    Routine InitializeCommand() override
    {
        LoadMotionList = GetActionListForTarget(CurrentSystem(), ObjectId);
        co_return;
    }
    void Place(EventCharacterData& character)
    {
        constexpr float lift = 10;
        ObjectData = &character;
        // The search starts from CreatePos with a lift of 10. If it finds nothing, or IsGround is
        // false, CreatePos is used unchanged: for (3, 0, 5) and ground at height 1.5, the
        // character stands on the point that was hit, otherwise at (3, 0, 5).
        const auto ground = IsGround ? GroundUnder(CreatePos, lift) : std::nullopt;
        character.transform.SetLocalPosition(ground ? ground->point : CreatePos);
        if (character.StateCtrl) character.StateCtrl->DirectRotate(CreateRotY);
        character.transform.SetLocalScale(Vec3(1));
        CurrentSystem().AddCharacterList(ObjectId, character);
    }
    void OnDisable() override
    {
        // Only flattens the character to nothing; it stays in the scene's list until
        // FinalizeCommand removes it. ObjectData is null if no model was ever placed.
        if (ObjectData) ObjectData->transform.SetLocalScale({0, 0, 1});
    }
    // Goes by the id and not by ObjectData, so it makes the call even if this command created
    // nothing.
    Routine FinalizeCommand() override { co_return CurrentSystem().DestoryCharacter(ObjectId); }

    std::uint32_t ObjectId = 0;
    Vec3 CreatePos{0};
    float CreateRotY = 0;
    bool IsGround = false;
    Ref<EventCharacterData> ObjectData;
};

/// An avatar or a hero.
class CreatePlayer : public CreationCommand {
protected:
    /// `look` is the owned character whose clothes are used, if any.
    Routine Make(Row<CharacterData> row, Shared<CharacterInventoryInfo> look)
    {
        // With a look, the model comes from the owned character's row and avatars; without one,
        // from the plain row and an empty list of codes. The builder below still gets the original
        // row in both cases.
        const PlayerModelData model(
            look ? look->Data() : row, look ? look->Avatars : PlayerModelData::Codes(), {.isBattle = IsBattleModel});
        EventPlayerCharacter builder(row, model, LoadMotionList, "Action/ACT_CHARA_PREVIEW_DRAMA");
        co_await builder.MakePlayerCharacter(OnLoadEnd());
    }

    // Read after all other arguments, because Parameters appends it behind those of
    // CreationCommand.
    bool IsBattleModel = false;

private:
    void Parameters(CommandParameters& list) override
    {
        CreationCommand::Parameters(list);
        list.Trailing(IsBattleModel);
    }
};

class CreateAvatar final : public CreatePlayer {
    void Who(CommandParameters& list) override { list(Species); }
    Routine TimeStopProcess() override
    {
        // Goes into the dummy record that replaces a missing avatar, which happens in offline mode
        // only.
        constexpr std::uint64_t standIn = 60003000000;
        auto avatar = ItemInventoryModel::Get().GetAvatar(Species);
        if (!avatar && GameMainObject::IsOfflineMode())
            avatar = Shared<CharacterInventoryInfo>::Make(DummyRecords::MakeDummyCharacter(standIn, 1));
        // The avatar is passed twice: its row says who is created, and the avatar itself is the
        // look, so it wears its own clothes. If there is no avatar or no row, nothing is created
        // and the command ends at once.
        if (avatar && avatar->Data()) co_await Make(avatar->Data(), avatar);
    }

    std::int32_t Species = 0;
};

class CreateCharacter final : public CreatePlayer {
    // Scripts give these as the numbers 0 to 2. None ignores the inventory, ClothingCheck uses the
    // owned character's clothes but creates the character in any case, and NotCreateItUnlessHave
    // creates it only if it is owned.
    enum CreateCharacterCheckType { None, ClothingCheck, NotCreateItUnlessHave };

    void Who(CommandParameters& list) override { list(CharacterTableCode, CheckType); }
    Routine TimeStopProcess() override
    {
        const auto row = CharacterTableHelper::GetCharacterData(CharacterTableCode);
        // A CheckType outside 0 to 2, such as 3, ends the command without a character and without
        // a warning; only a missing row is logged.
        if (!Exists(row, CharacterTableCode) || CheckType < None || CheckType > NotCreateItUnlessHave) co_return;
        Shared<CharacterInventoryInfo> owned;
        // Searches by the base code, so the owned character may have another row than the one in
        // the script. It then only supplies the look.
        if (CheckType != None) owned = ItemInventoryModel::Get().GetCharacterFromBase(row->baseCharacterCode);
        // Overrides the script's value, so this mode never uses the battle model.
        if (CheckType == NotCreateItUnlessHave) IsBattleModel = false;
        // If the character isn't owned, a CheckType of 1 still gets here with a null look and
        // creates it from the plain row, while 2 creates nothing.
        if (owned || CheckType != NotCreateItUnlessHave) co_await Make(row, owned);
    }

    std::uint64_t CharacterTableCode = 0;
    int CheckType = None;
};

class CreateYondel final : public CreationCommand {
    // CheckType has to stay in the list although nothing uses it: without it, the position and all
    // later arguments would be read one place too early.
    void Who(CommandParameters& list) override { list(YondelTableCode, CheckType); }
    Routine TimeStopProcess() override
    {
        const auto row = YondelTableHelper::GetYondelTableData(YondelTableCode);
        if (!Exists(row, YondelTableCode)) co_return;
        EventYondelCharacter builder(row, LoadMotionList);
        co_await builder.MakeYondelCharacter(OnLoadEnd());
    }

    std::uint64_t YondelTableCode = 0;
    int CheckType = 0; // exists in scripts, but has no effect
};

/// An NPC or a monster.
template <class Builder, class From> class CreateFigure final : public CreationCommand {
    void Who(CommandParameters& list) override { list(NpcTableCode); }
    Routine TimeStopProcess() override
    {
        const auto row = FieldNpcTableHelper::GetFieldNpcData(NpcTableCode);
        if (!Exists(row, NpcTableCode)) co_return;
        // NPCs and monsters share one table. From turns the row into what the builder takes: a
        // BuildFieldNpcData for CreateNpc, the row itself for CreateMob.
        Builder builder(From(row), LoadMotionList);
        co_await builder.MakeNpcCharacter(OnLoadEnd());
    }

    std::uint32_t NpcTableCode = 0;
};

/// Hides the field's characters by flattening them and moving them far below the map, onto a floor that stops their
/// fall.
class HideFieldCharacter final : public EventSceneCommandBase {
    int Priority() const override { return 80; }

    // Changes only the common roots, so the characters keep their own local positions, and a call
    // with scale 1 and position 0 undoes the hiding.
    static void PlaceRoots(Vec3 scale, Vec3 position)
    {
        const auto place = [&](const auto& manager) {
            if (!manager) return;
            manager->SetCharacterRootScale(scale);
            manager->SetCharacterRootLocalPosition(position);
        };
        if (FieldScene::IsInArea()) place(FieldManager::GetInstance());
        if (FieldScene::IsInBattle()) place(BattleManager::GetInstance());
    }
    void OnEnable() override
    {
        if (!FieldScene::GetInstance()) return;
        TemporaryGround = &Scene::Current().Create("HideFieldCharacterCommand_Field", &CurrentSystem().transform);
        TemporaryGround->layer = LayerUtility::MapHit.Layer;
        // The box is 1 high, so its top lies at -101.5 if it is centred on its object. That is 1.5
        // below the roots, which go to -100.
        TemporaryGround->transform.SetLocalPosition({0, -102, 0});
        auto& floor = TemporaryGround->Add<BoxCollider>();
        floor.size = Vec3(1000, 1, 1000);
        floor.Changed();
        PlaceRoots({1, 0, 1}, {0, -100, 0});
    }
    void OnDisable() override
    {
        // While IsRunningInParent() is true, the roots stay hidden. This command's own floor is
        // deleted either way.
        if (!IsRunningInParent()) PlaceRoots(Vec3(1), Vec3(0));
        UIUtility::DeleteObject(TemporaryGround);
    }
    Routine FinalizeCommand() override
    {
        Disable(); // moves the characters back up first: from below the map they wouldn't find the ground
        // In this case Disable has left the roots below the map, so there is no ground yet on
        // which to place anyone.
        if (IsRunningInParent()) co_return;
        if (const auto& field = FieldManager::GetInstance(); field && FieldScene::IsInArea()) {
            for (const auto& [id, character] : field->CharacterList) {
                if (!character) continue;
                // Raid monsters need their own placement function; all other field characters
                // share the general one.
                if (character->BaseInfo().type == enum_baseobject_type::raid)
                    StartPositions::SetUpRaidMobPartsStartPosition(*character);
                else
                    StartPositions::SetUpStartPosition(*character);
            }
        }
        if (const auto& battle = BattleManager::GetInstance(); battle && FieldScene::IsInBattle())
            for (const auto& [id, character] : battle->CharacterList)
                if (character) StartPositions::SetUpStartPosition(*character);
    }

    Ref<SceneObject> TemporaryGround;
};

// Connects the keys in scripts with the classes above. A new command can't be created from a
// script until it has a line here.
constexpr CommandKind kinds[] = {
    Key<CreateAvatar>("CreateAvatar"),
    Key<CreateCharacter>("CreateCharacter"),
    Key<CreateYondel>("CreateYondel"),
    Key<CreateFigure<EventNpcCharacter, BuildFieldNpcData>>("CreateNpc"),
    Key<CreateFigure<EventMobCharacter, Row<FieldNpcData>>>("CreateMob"),
    Key<HideFieldCharacter>("HideFieldCharacter"),
};

} // namespace

// The array has static storage, so the returned span stays valid for the whole run.
CommandKinds CreationCommands() { return kinds; }

} // namespace yondel::EventScene
