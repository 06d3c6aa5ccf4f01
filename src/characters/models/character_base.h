#pragma once
#include "characters/models/actions/action_sets.h"
#include "characters/models/model_base.h"

#include "engine/math.h"

namespace yondel {

class EffectController;
class MotionController;
class SEController;
class YondelObjectData;

/// Body and weapons of a character, which decide its equipment effects.
struct CharacterOutfit {
    std::uint32_t personCode = 0, body = 0, weaponRight = 0, weaponLeft = 0;
};

/// Called with a character built for a menu. `motionCtrl` is none for an avatar or hero whose model can't be made.
using OnModelLoaded = std::function<void(SceneObject& character, MotionController* motionCtrl)>;

/// Builds the scene object of one character. The builder is only needed until its routines have ended. It is used like
/// this:
///     FieldServantCharacter builder(info, master);
///     co_await builder.PreloadAsync();
///     SceneObject& servant = builder.MakeServantCharacter(true);
class CharacterBase {
public:
    using OnEffect = std::function<void(EffectController*)>;
    virtual ~CharacterBase() = default;

    /// Makes the model with its animation components; none if that fails.
    virtual SceneObject* MakeCharacter();
    virtual std::shared_ptr<ModelBase> CreateCharacterModel() = 0;
    virtual std::shared_ptr<ActionBase> CreateCharacterAction() = 0;
    virtual SceneObject* CreateModel() { return CharacterModel->MakeModel(); }
    /// Gives the object its data and controllers.
    virtual void SetupObjectComponent(SceneObject&) {}
    /// Finds the files of this character's clips.
    virtual IMotionLoader CreateMotionLoader() const = 0;

    std::shared_ptr<ModelBase> CharacterModel;
    std::shared_ptr<ActionBase> CharacterAction;

    // Preparing a character's motions and actions.

    /// Adds the components that play the model's clips while it is visible.
    static MotionController& AttachAnimation(SceneObject& character);
    /// Like AttachAnimation, with this character's clips.
    MotionController& SetMotionLoader(SceneObject& character) const;
    /// Loads this character's action files into the controller.
    void SetupAction(ActionController& actionCtrl);
    /// Replaces the controller's actions by those for the variation that `modelData` names.
    void LoadPlayerAction(ActionController& actionCtrl, const PlayerModelData& modelData);
    /// Adds and connects the controllers for colours, motions and actions. Without `personCode` the variation comes
    /// from the object's data.
    void SetupActor(YondelObjectData& objectData, SceneObject& model, std::optional<std::uint32_t> personCode = {});

    // Connecting a new model with the controllers of its character.

    static void OnResetModel(YondelObjectData& objectData, MotionController* motionCtrl, const CharacterOutfit& outfit,
        bool waitLoad = false);
    static void OnModelSwitch(
        YondelObjectData& objectData, MotionController* motionCtrl, const CharacterOutfit& outfit);
    static void LinkCharacter(SceneObject* modelObject, SceneObject* parent);

    // The capsule for moving and touching the character. It becomes the data's CharacterCtrl.

    static void AddHitFieldCollider(SceneObject& character, YondelObjectData& objectData, bool usePersonTableOffset);
    static void AddHitBattleCollider(SceneObject& character, YondelObjectData& objectData);
    static SceneObject& CreatePartsHitColliderObject(SceneObject& character);

    // Effects, colours and sounds around some NPCs. An id of 0 means none.

    void SetUpFieldNpcEffect(YondelObjectData& targetObjectData, std::uint32_t fieldNpcEffectCode,
        OnEffect onCreateFieldNpcEffect = {}, bool isPreviewCharacter = false);
    static void CreateTransformEffectToController(YondelObjectData& targetObjectData, int effectID,
        Vec3 positionOffSet = Vec3(0), OnEffect onCreateFieldNpcEffect = {}, float scale = 1,
        bool isPreviewCharacter = false);
    static void UpdateMaterialColor(YondelObjectData& targetObjectData, int characterMaterialColorId);
    /// Each builder starts at most one looping sound.
    void CreateSeToCharacter(int seId, YondelObjectData& targetObjectData);

protected:
    /// An object that a routine is building. It is destroyed if the routine is cancelled before HandOver.
    class Unfinished {
    public:
        explicit Unfinished(SceneObject& object);
        Unfinished(const Unfinished&) = delete;
        ~Unfinished();
        /// None if the object was destroyed meanwhile.
        SceneObject* Get() const { return object.Get(); }
        SceneObject& HandOver() { return *std::exchange(object, nullptr); }

    private:
        Ref<SceneObject> object;
    };

    static SceneObject& MakeEmpty(std::string name);

private:
    std::shared_ptr<Ref<SEController>> effectSeController = std::make_shared<Ref<SEController>>();
};

} // namespace yondel
