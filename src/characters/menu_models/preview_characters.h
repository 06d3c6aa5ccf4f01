#pragma once
#include "characters/models/actions/action_controller.h"
#include "characters/models/mob_character.h"
#include "characters/models/player/player_character.h"

// Characters that only stand in a menu and play motions. What can't be made is logged, and nobody is called back.
namespace yondel {

class WindowBase;

constexpr const char* CharaPreviewActionPath = "Action/ACT_CHARA_PREVIEW";

/// How a menu shows an avatar or a hero.
struct PlayerPreview {
    std::string addActionPath;                       // a further action file
    ActionController::ActionIds additionalActionIds; // that it is going to play
    bool isSilhouette = false;
    std::uint32_t addEffectCode = 0; // one of the effects of the field's NPCs
    Ref<WindowBase> detailWindow;    // of the library, for which it goes through its motions
    bool isFromDrama = false;        // there all are of their models' own size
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

/// An avatar as he stands in a battle.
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
    /// A part moves with the bones of its body, and goes below that a frame after the callback. One that doesn't fit is
    /// destroyed.
    Routine MakeBossParts(OnModelLoaded onLoadEnd, Ref<SceneObject> rootObject);
};

/// Without the monster's own actions.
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
