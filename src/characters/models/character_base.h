#pragma once
#include "characters/models/actions/action_sets.h"
#include "characters/models/model_base.h"

#include "engine/math.h"

namespace yondel {

class EffectController;
class MotionController;
class SEController;
class YondelObjectData;

/// What a character is dressed in, for the effects of its equipment.
struct CharacterOutfit {
    std::uint32_t personCode = 0, body = 0, weaponRight = 0, weaponLeft = 0;
};

/// Told a character that a menu has asked for. An avatar or hero whose model can't be made comes without motions.
using OnModelLoaded = std::function<void(SceneObject& character, MotionController* motionCtrl)>;

/// Builds the scene object of one character, and is dropped afterwards; it has to outlive only its own routines. A
/// builder is a short list of the steps here:
///     FieldServantCharacter builder(info, master);
///     co_await builder.PreloadAsync();
///     SceneObject& servant = builder.MakeServantCharacter(true);
class CharacterBase {
public:
    using OnEffect = std::function<void(EffectController*)>;
    virtual ~CharacterBase() = default;

    /// The model with its animation; none when it can't be made.
    virtual SceneObject* MakeCharacter();
    virtual std::shared_ptr<ModelBase> CreateCharacterModel() = 0;
    virtual std::shared_ptr<ActionBase> CreateCharacterAction() = 0;
    virtual SceneObject* CreateModel() { return CharacterModel->MakeModel(); }
    /// Gives the object its data and controllers.
    virtual void SetupObjectComponent(SceneObject&) {}
    /// Where the clips of this character lie.
    virtual IMotionLoader CreateMotionLoader() const = 0;

    std::shared_ptr<ModelBase> CharacterModel;
    std::shared_ptr<ActionBase> CharacterAction;

    // Motions and actions.

    /// Gives a model what plays its clips while it is seen.
    static MotionController& AttachAnimation(SceneObject& character);
    /// The same, with this character's clips.
    MotionController& SetMotionLoader(SceneObject& character) const;
    /// Loads this character's action files into the controller.
    void SetupAction(ActionController& actionCtrl);
    /// The same in the place of those that it had, for another person.
    void LoadPlayerAction(ActionController& actionCtrl, const PlayerModelData& modelData);
    /// What everything that stands somewhere needs: colours, the model's motions and the actions, bound to each other.
    /// Without a person the variation is that of the object's data.
    void SetupActor(YondelObjectData& objectData, SceneObject& model, std::optional<std::uint32_t> personCode = {});

    // A model has come.

    static void OnResetModel(YondelObjectData& objectData, MotionController* motionCtrl, const CharacterOutfit& outfit,
        bool waitLoad = false);
    static void OnModelSwitch(
        YondelObjectData& objectData, MotionController* motionCtrl, const CharacterOutfit& outfit);
    static void LinkCharacter(SceneObject* modelObject, SceneObject* parent);

    // The capsule that moves it and is touched; it becomes the data's CharacterCtrl.

    static void AddHitFieldCollider(SceneObject& character, YondelObjectData& objectData, bool usePersonTableOffset);
    static void AddHitBattleCollider(SceneObject& character, YondelObjectData& objectData);
    static SceneObject& CreatePartsHitColliderObject(SceneObject& character);

    // What shines and hums around some NPCs. An id of 0 is nothing.

    void SetUpFieldNpcEffect(YondelObjectData& targetObjectData, std::uint32_t fieldNpcEffectCode,
        OnEffect onCreateFieldNpcEffect = {}, bool isPreviewCharacter = false);
    static void CreateTransformEffectToController(YondelObjectData& targetObjectData, int effectID,
        Vec3 positionOffSet = Vec3(0), OnEffect onCreateFieldNpcEffect = {}, float scale = 1,
        bool isPreviewCharacter = false);
    static void UpdateMaterialColor(YondelObjectData& targetObjectData, int characterMaterialColorId);
    /// One builder starts one loop at most.
    void CreateSeToCharacter(int seId, YondelObjectData& targetObjectData);

protected:
    /// An object that a routine is building: it is destroyed when the routine is given up before it is handed over.
    class Unfinished {
    public:
        explicit Unfinished(SceneObject& object);
        Unfinished(const Unfinished&) = delete;
        ~Unfinished();
        /// None when somebody has destroyed it meanwhile.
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
