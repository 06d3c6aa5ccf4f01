/*
 * Controls fades, the loading screen, music, sounds, voices and mixer snapshots. The screen
 * commands work in TimeStopProcess, so the scene's clock waits for them. The sound commands act
 * once in OnEnable and wait for nothing. They undo nothing when their span ends, so a script needs
 * a separate command to resume paused music or to change the mixer back.
 */
#include "input_sound/sound/sound_manager.h"
#include "story/event_scenes/commands/commands.h"
#include "story/event_scenes/event_scene_system.h"
#include "story/event_scenes/menu/ui_event_scene_menu.h"
#include "story/staging.h"
#include "ui/window/if_open.h"

namespace yondel::EventScene {
namespace {

/// Only works while the scene's menu is open.
template <bool isOut> class Fade final : public EventSceneCommandBase {
    Routine TimeStopProcess() override
    {
        // Without the menu the routine ends at once, and the scene goes on without a fade.
        if (auto* menu = IfOpen<UIEventSceneMenu>(WindowIndex::EventSceneMenu))
            co_await menu->PlayFlash(isOut ? "DramaBlackOut" : "DramaBlackIn");
    }
};

class PlayLoading final : public EventSceneCommandBase {
    Routine TimeStopProcess() override { return Staging::ShowLoading(); }
};

class EndLoading final : public EventSceneCommandBase {
    void Parameters(CommandParameters& list) override { list.Trailing(isLast); }
    Routine TimeStopProcess() override
    {
        // An empty routine means that there is nothing to wait for. Only a nested scene with
        // isLast set gets it; a scene without a parent ends the loading screen whatever isLast
        // says.
        return isLast && CurrentSystem().ParentEvent ? Routine() : Staging::EndLoading();
    }

    bool isLast = false; // if true, a nested scene leaves the loading screen to the enclosing scene
};

class PlayBgm final : public EventSceneCommandBase {
    void Parameters(CommandParameters& list) override { list(Id, Volume, IsCrossFade); }
    void OnEnable() override
    {
        if (IsCrossFade)
            SoundManager::PlayCrossFadeBGM(Id, Volume, 0, 0, 0);
        else
            SoundManager::PlayBGM(Id, Volume);
    }

    int Id = 0;
    float Volume = 1;
    bool IsCrossFade = true;
};

class PauseBGM final : public EventSceneCommandBase {
    void Parameters(CommandParameters& list) override { list(FadeTime); }
    void OnEnable() override
    {
        // Does nothing if no music is playing, so a pause can't affect music that starts later.
        if (const auto& sound = SoundManager::GetInstance(); sound && sound->_IsPlayingBGM())
            SoundManager::PauseBGM(true, FadeTime);
    }

    float FadeTime = 0.1f;
};

class UnPauseBGM final : public EventSceneCommandBase {
    void Parameters(CommandParameters& list) override { list(isFade); }
    void OnEnable() override { SoundManager::UnPauseBGM(isFade); }

    bool isFade = true;
};

/// A sound at the position (0, 0, 0) is heard everywhere.
class PlaySe final : public EventSceneCommandBase {
    void Parameters(CommandParameters& list) override { list(Id, Volume, Pitch, Point); }
    // The last argument is false only for exactly (0, 0, 0). A sound that should come from the
    // origin therefore needs a small offset, such as (0, 0.01, 0).
    void OnEnable() override { SoundManager::OneShotSE(Id, Point, "EventSe", Volume, Pitch, Point != Vec3(0)); }

    int Id = 0;
    float Volume = 1, Pitch = 1;
    Vec3 Point{0};
};

class PlayVoice final : public EventSceneCommandBase {
    void Parameters(CommandParameters& list) override { list(Id, Volume); }
    void OnEnable() override
    {
        // Unlike the static calls in the other commands, this one needs the instance, so without
        // it the voice is left out.
        if (const auto& sound = SoundManager::GetInstance()) sound->PlayVoice(Id, Volume);
    }

    int Id = 0;
    float Volume = 1;
};

class ChangeAudioMixerSnapshot final : public EventSceneCommandBase {
    void Parameters(CommandParameters& list) override { list(snapshotName); }
    void OnEnable() override { SoundManager::ChangeMixerSnapshot(snapshotName); }

    std::string snapshotName;
};

class ChangeBackAudioMixerSnapshot final : public EventSceneCommandBase {
    void OnEnable() override { SoundManager::ChangeBackMixerSnapshot(); }
};

// Scripts must use the spelling of these keys, which differs from the class name for PauseBgm and
// UnPauseBgm.
constexpr CommandKind kinds[] = {
    Key<Fade<false>>("FadeIn"),
    Key<Fade<true>>("FadeOut"),
    Key<PlayLoading>("PlayLoading"),
    Key<EndLoading>("EndLoading"),
    Key<PlayBgm>("PlayBgm"),
    Key<PauseBGM>("PauseBgm"),
    Key<UnPauseBGM>("UnPauseBgm"),
    Key<PlaySe>("PlaySe"),
    Key<PlayVoice>("PlayVoice"),
    Key<ChangeAudioMixerSnapshot>("ChangeAudioMixerSnapshot"),
    Key<ChangeBackAudioMixerSnapshot>("ChangeBackAudioMixerSnapshot"),
};

} // namespace

CommandKinds ScreenAndSoundCommands() { return kinds; }

} // namespace yondel::EventScene
