// Commands that play something else while the scene's clock waits.
#include "field/field_scene.h"
#include "story/cutscenes/cutscene_player.h"
#include "story/event_scenes/commands/commands.h"
#include "story/event_scenes/event_scene_system.h"
#include "story/staging.h"
#include "story/ui_drama.h"
#include "ui/window/window_manager.h"

namespace yondel::EventScene {
namespace {

/// Also ends when the drama is closed or replaced, or when a skip jumps past this command's end.
class PlayDrama final : public EventSceneCommandBase {
    void Parameters(CommandParameters& list) override
    {
        list(DramaCode);
        list.Trailing(DramaIndex);
    }
    // Without a pending skip, value_or makes the time comparison true, so only the drama's end
    // stops the loop. With an EndTime of 12, a skip to 20 stops it, while a skip to 8 lets the
    // drama go on.
    Routine TimeStopProcess() override
    {
        Start();
        while (IsOwnDramaOn() && EndTime >= CurrentSystem().SkipCommandTime.value_or(EndTime)) co_await NextFrame();
        co_await FinalizeCommand();
    }
    Routine FinalizeCommand() override
    {
        // The check keeps this from closing a drama that something else has opened in the
        // meantime.
        if (IsOwnDramaOn()) WindowManager::Close(WindowIndex::Drama);
        ownDrama.reset();
        co_return;
    }

    void Start()
    {
        // Only the token's lifetime matters, not its value. The member is a weak pointer and this
        // local one ends with Start, so afterwards the callback alone keeps the token alive.
        const auto token = std::make_shared<bool>();
        ownDrama = token;
        UIDrama::Play({.code = DramaCode,
            .index = DramaIndex,
            .analysis = [token](std::string_view, UIDrama&) { return false; },
            .stopMove = false});
    }
    /// The drama holds the callback, and with it the token, until it has closed or another drama has replaced it.
    bool IsOwnDramaOn() const { return !ownDrama.expired(); }

    std::int32_t DramaCode = 0, DramaIndex = 0;
    std::weak_ptr<bool> ownDrama;
};

class PlayEventScene final : public EventSceneCommandBase {
    void Parameters(CommandParameters& list) override { list(EventId); }
    Routine TimeStopProcess() override
    {
        if (NestsTooDeep()) co_return Log(LogKind::Warning, Format("scene {0} is nested too deep", EventId));
        SubEventScene = &EventSceneSystem::Create();
        co_await SubEventScene->SceneStart(EventId, &CurrentSystem());
        // The nested scene is advanced from here, once per frame, while this scene's clock stands
        // still.
        for (; IsSubPlaying(); co_await NextFrame()) SubEventScene->Advance();
        co_await FinalizeCommand();
    }
    // Also called at the end of TimeStopProcess. A later call finds SubEventScene null and does
    // nothing.
    Routine FinalizeCommand() override
    {
        if (SubEventScene) SubEventScene->End();
        // The object may be deleted only when the scene has stopped playing, which can take
        // further frames after End.
        co_await Until([this] { return !IsSubPlaying(); });
        if (SubEventScene) std::exchange(SubEventScene, nullptr)->DeleteThisObject();
    }

    bool IsSubPlaying() const { return SubEventScene && SubEventScene->IsPlaying(); }
    /// Stops scripts that play each other endlessly.
    bool NestsTooDeep() const
    {
        // The count includes the current scene: a scene at depth 15 can still start a sixteenth,
        // but that one can't start another.
        constexpr int deepest = 16;
        int depth = 0;
        for (const EventSceneSystem* scene = &CurrentSystem(); scene; scene = scene->ParentEvent.Get()) ++depth;
        return depth >= deepest;
    }

    std::uint64_t EventId = 0;
    Ref<EventSceneSystem> SubEventScene;
};

/// Leaves the loading screen open.
class PlayCutscene final : public EventSceneCommandBase {
    void Parameters(CommandParameters& list) override { list(CutCode); }
    Routine TimeStopProcess() override
    {
        const auto& field = FieldScene::GetInstance();
        // Has to come before the characters are hidden, since nothing would show them again after
        // this return.
        if (!field) co_return;
        CurrentSystem().SetActiveAllCharacter(false);
        Answer<bool> finished;
        // Without stopping the field's routines, since one of them is waiting for this scene.
        field->PlayCutscene(
            CutscenePlayer::ConvCutsceneCodeToChapter(CutCode), CutscenePlayer::OwnRaceFor(CutCode), true, true,
            [tell = finished.Callback()] { tell(true); }, true);
        co_await finished;
        CurrentSystem().SetActiveAllCharacter(true);
    }

    std::int32_t CutCode = 0;
};

class PlayMovie final : public EventSceneCommandBase {
    void Parameters(CommandParameters& list) override { list(MovieFileName); }
    Routine TimeStopProcess() override
    {
        // True only while the movie is awaited, so FinalizeCommand deletes the player only if the
        // movie was interrupted.
        isPlaying = true;
        co_await Staging::ShowMovie(MovieFileName);
        isPlaying = false;
    }
    Routine FinalizeCommand() override
    {
        if (std::exchange(isPlaying, false)) WindowManager::Delete(WindowIndex::FullscreenMoviePlayer);
        co_return;
    }

    std::string MovieFileName;
    bool isPlaying = false;
};

// All four hold the clock by doing their work in TimeStopProcess.
constexpr CommandKind kinds[] = {
    Key<PlayDrama>("PlayDrama"),
    Key<PlayEventScene>("PlayEventScene"),
    Key<PlayCutscene>("PlayCutscene"),
    Key<PlayMovie>("PlayMovie"),
};

} // namespace

CommandKinds PlaybackCommands() { return kinds; }

} // namespace yondel::EventScene
