/*
 * Turns component and animation events into calls of the sound manager. A generator counts its
 * delay down in its updates and then starts its effect once per activation. The animation receiver
 * parses text parameters, remembers the players it gets back so that it can fade them out by id,
 * and saves the music to bring back when its model is deactivated.
 */
#include "input_sound/sound/sound_events.h"

#include "engine/physics/physics.h"
#include "input_sound/sound/se_controller.h"

#include <algorithm>

namespace yondel {

void SEGenerator::OnUpdate()
{
    // A negative workTime means that the effect has been started. A delay of 0 passes this test
    // and plays in the next update.
    if (workTime < 0) return;
    workTime -= object.GetScene().time.delta;
    if (workTime > 0) return;
    workTime = -1;
    Play();
}

void SEGenerator::Play()
{
    const int effect = SoundManager::SEID(id, variant);
    if (effect == 0) return;
    if (isLoop) {
        SoundManager::LoopSE(effect, object, volume, pitch, enableListener, soundKind, [](SEController* player) {
            if (player) player->IsLinkToHide = true;
        });
    } else {
        SoundManager::OneShotSE(effect, transform.Position(), object.name, volume, pitch, enableListener, soundKind);
    }
}

void SoundAnimationEventReceiver::PlaySE(std::string parameter)
{
    const auto parts = GetStringLine(parameter);
    if (parts.size() < 3) return;
    const auto id = Parse<int>(parts[0]);
    const auto volume = Parse<float>(parts[1]), pitch = Parse<float>(parts[2]);
    const auto& manager = SoundManager::GetInstance();
    if (!id || !volume || !pitch || !manager) return;
    // The result may come after loading. A player that is reused for another request is already
    // listed and isn't added twice.
    const auto remember = [this, id = *id](SEController* player) {
        if (player && std::ranges::find(seEventParamList, player, &SeEventParam::ctrl) == seEventParamList.end())
            seEventParamList.push_back({player, id});
    };
    manager->DirectSE(
        *id, *volume, *pitch, false, transform.Position(), SoundManager::SoundKind::None, WhileAlive(*this, remember));
}

void SoundAnimationEventReceiver::FadeOutSE(std::string parameter)
{
    const auto id = Parse<int>(GetStringLine(parameter).front());
    const auto found = std::ranges::find_if(
        seEventParamList, [&](const SeEventParam& playing) { return playing.id == id && playing.ctrl; });
    if (id && found != seEventParamList.end()) found->ctrl->FadeOut();
}

void SoundAnimationEventReceiver::HoldBGM()
{
    const auto& manager = SoundManager::GetInstance();
    // Only the first music is kept: if 3 plays and the events start 5 and then pause, 3 stays
    // saved.
    if (!saveBgm && manager && manager->PlayBGMID() != 0) saveBgm = manager->PlayBGMID();
}

void SoundAnimationEventReceiver::PauseBGM()
{
    HoldBGM();
    SoundManager::StopBGM(true);
}

void SoundAnimationEventReceiver::PlayBGM(int id)
{
    // Must come first, because PlayBGM changes the id that HoldBGM reads.
    HoldBGM();
    SoundManager::PlayBGM(id);
}

void SoundAnimationEventReceiver::OnDisable()
{
    seEventParamList.clear();
    // Emptying saveBgm lets the next activation save anew. A model that never touched the music
    // changes nothing here.
    if (const auto held = std::exchange(saveBgm, std::nullopt)) SoundManager::PlayBGM(*held);
}

void AudioMixerSnapshotControl::OnContactEnter(Collider& other)
{
    if (other.object.tag == onTriggerEnterGameObjTag) ChangeSnapshot();
}

} // namespace yondel
