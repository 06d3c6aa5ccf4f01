#pragma once
#include "characters/models/player/player_character.h"
#include "characters/models/player/player_model_loader.h"
#include "protocol/structs.h"

namespace yondel {

class FieldObjectData;

/// Base of the builders of avatars and heroes in the field. The object exists at once, with a placeholder; the model is
/// loaded later, without the builder. To change the look, a new builder remakes the model on the same object.
class FieldPlayerCharacter : public PlayerCharacter {
public:
    using PlayerCharacter::PlayerCharacter;
    std::shared_ptr<ActionBase> CreateCharacterAction() override;

protected:
    using MakeType = PlayerModelLoader::MakeType;
    struct ModelRequest {
        MakeType makeType = MakeType::Full;
        std::uint64_t shownCode = 0; // the shown character; a monster appears with a magic circle
        bool waitLoad = false, holdsAction = false;
        std::function<void()> onSwappedFormalModel;
    };

    template <class Data> Data& MakeRoot(std::string name);
    /// Sets up actions, capsule and states. The data must be initialised before.
    void SetupBody(FieldObjectData& fieldData, bool usePersonTableOffset);
    void RequestModel(FieldObjectData& fieldData, ModelRequest request) const;
    Routine Preload(LOAD_TYPE loadType);
    static void AddControllers(FieldObjectData& fieldData);
    static MakeType AnotherPlayersMakeType();
};

class FieldSelfPlayerCharacter final : public FieldPlayerCharacter {
public:
    explicit FieldSelfPlayerCharacter(const field_self_playerinformation_struct& info)
        : FieldPlayerCharacter(PlayerModelData(info)), Info(info)
    {
    }
    void SetupObjectComponent(SceneObject& character) override;

    /// `onSwappedFormalModel` is called when the model has replaced the placeholder, `OnEndLoadingModels` when the
    /// equipment effects have been requested (with `waitLoad`: when they are loaded). Both are also called if no model
    /// can be made.
    SceneObject& MakePlayerCharacter(std::function<void()> onSwappedFormalModel = {},
        std::function<void()> OnEndLoadingModels = {}, bool waitLoad = false);
    void RemakePlayerCharacter(FieldObjectData& fieldData, std::function<void()> onSwappedFormalModel = {},
        std::function<void()> OnEndLoadingModels = {}, bool waitLoad = false);

private:
    void RequestOwnModel(FieldObjectData& fieldData, ModelRequest request, std::function<void()> OnEndLoadingModels);

    field_self_playerinformation_struct Info;
};

/// The companion that follows a player: one of their characters.
class FieldServantCharacter final : public FieldPlayerCharacter {
public:
    FieldServantCharacter(const characterinformation_struct& info, Ref<FieldObjectData> master)
        : FieldPlayerCharacter(PlayerModelData(info)), Info(info), MasterObj(std::move(master))
    {
    }
    void SetupObjectComponent(SceneObject& character) override;

    Routine PreloadAsync() { return Preload(LOAD_TYPE::FIELD_PLAYER); }
    SceneObject& MakeServantCharacter(bool isMyServant);
    void RemakePlayerCharacter(FieldObjectData& fieldData);

private:
    static MakeType GetMakeType(bool isMyServant) { return isMyServant ? MakeType::Full : AnotherPlayersMakeType(); }

    characterinformation_struct Info;
    Ref<FieldObjectData> MasterObj;
};

class FieldAnotherPlayerCharacter final : public FieldPlayerCharacter {
public:
    explicit FieldAnotherPlayerCharacter(const field_another_playerinformation_struct& info)
        : FieldPlayerCharacter(PlayerModelData(info)), Info(info)
    {
    }
    void SetupObjectComponent(SceneObject& character) override;

    Routine PreloadAsync() { return Preload(LOAD_TYPE::FIELD); }
    SceneObject& MakePlayerCharacter();
    void RemakePlayerCharacter(FieldObjectData& fieldData);

private:
    ModelRequest Request() const;

    field_another_playerinformation_struct Info;
};

/// An NPC that looks like a player's avatar.
class FieldAvatarNpcCharacter final : public FieldPlayerCharacter {
public:
    explicit FieldAvatarNpcCharacter(const block_avatar_object_struct& info)
        : FieldPlayerCharacter(PlayerModelData(info)), Info(info)
    {
    }
    void SetupObjectComponent(SceneObject& character) override;

    Routine PreloadAsync() { return Preload(LOAD_TYPE::FIELD); }
    SceneObject& MakePlayerCharacter();
    void RemakePlayerCharacter(FieldObjectData& fieldData);

private:
    block_avatar_object_struct Info;
};

} // namespace yondel
