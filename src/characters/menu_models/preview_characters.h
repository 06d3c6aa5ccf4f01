#pragma once
#include "characters/models/actions/action_controller.h"
#include "characters/models/mob_character.h"
#include "characters/models/player/player_character.h"

// Characters for menus: they play actions, but take no part in the field or in battles. If a monster or NPC can't be
// made, the callback isn't called.
namespace yondel {

class WindowBase;

constexpr const char* CharaPreviewActionPath = "Action/ACT_CHARA_PREVIEW";

/// How a menu shows an avatar or a hero.
struct PlayerPreview {
    std::string addActionPath;                       // a further action file
    ActionController::ActionIds additionalActionIds; // their motions are loaded as well
    bool isSilhouette = false;
    std::uint32_t addEffectCode = 0; // an effect for field NPCs
    Ref<WindowBase> detailWindow;    // set in the library's detail window, where random motions play
    bool isFromDrama = false;        // ignores the model's scale from the PersonTable, as dramas do
};

class PreviewPlayerCharacter final : public PlayerCharacter {
public:
    PreviewPlayerCharacter(PlayerModelData playerModelData, PlayerPreview preview)
        : PlayerCharacter(std::move(playerModelData)), preview(std::move(preview))
    {
    }
    std::shared_ptr<ActionBase> CreateCharacterAction() override;
    Routine MakePlayerCharacter(OnModelLoaded onLoadEnd);

private:
    void Finish(YondelObjectData& data, MotionController& motion);

    PlayerPreview preview;
};

/// An avatar in its battle pose.
class PreviewBattlePlayerCharacter final : public PlayerCharacter {
public:
    using PlayerCharacter::PlayerCharacter;
    std::shared_ptr<ActionBase> CreateCharacterAction() override;
    Routine MakePlayerCharacter(OnModelLoaded onLoadEnd);

private:
    void FinishingMakingPlayerCharacter(SceneObject& character, MotionController& motion);
};

class PreviewNpcCharacter : public NpcCharacter {
public:
    PreviewNpcCharacter(const BuildFieldNpcData& modelData, std::string addActionPath)
        : NpcCharacter(modelData), ActionPath(std::move(addActionPath))
    {
    }
    std::shared_ptr<ActionBase> CreateCharacterAction() override;
    Routine MakeNpcCharacter(OnModelLoaded onLoadEnd, bool isFromDrama);

protected:
    RoutineOf<YondelObjectData*> MakeAndGetYondelObjectData(bool isFromDrama);

private:
    std::string ActionPath;
};

class PreviewLibraryBossCharacter final : public PreviewNpcCharacter {
public:
    using PreviewNpcCharacter::PreviewNpcCharacter;
    Routine MakeBoss(OnModelLoaded onLoadEnd, Ref<WindowBase> detailWindow);
    /// Builds a part and binds it to the body's bones. One frame after the callback the part is moved below the body. A
    /// part that doesn't fit is destroyed.
    Routine MakeBossParts(OnModelLoaded onLoadEnd, Ref<SceneObject> rootObject);
};

/// Plays only shared actions, not the monster's own ones.
class PreviewMobCharacter final : public MobCharacter {
public:
    PreviewMobCharacter(const BuildBattleMobData& modelData, std::string addActionPath)
        : MobCharacter(modelData), ActionPath(std::move(addActionPath))
    {
    }
    std::shared_ptr<ActionBase> CreateCharacterAction() override;
    Routine MakeMobCharacter(OnModelLoaded onLoadEnd);

private:
    std::string ActionPath;
};

} // namespace yondel
