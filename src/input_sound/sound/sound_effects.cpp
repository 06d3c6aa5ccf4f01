/*
 * Plays sound effects on players that are kept per id in seCacheList and reused while their object
 * is inactive. One-shots wait in seStacker until PlayStacks runs; DirectSE and the loops go
 * straight to StartSe, which takes an idle player or loads and makes one. Loops are also listed in
 * loopSeControllers, from which SelectLoops enables those nearest to the listener. TrimSeCache and
 * ClearSeCache destroy idle players and leave active ones alone.
 */
#include "core/settings/game_config.h"
#include "engine/scene.h"
#include "engine/sound/audio_system.h"
#include "input_sound/sound/se_controller.h"
#include "resources/resources_manager.h"

#include <algorithm>

namespace yondel {
namespace {
constexpr std::size_t SeSufferNum = 2; // requests of one id kept per frame
constexpr std::size_t heardLoops = 6;
constexpr int lowestPriority = 256;
constexpr double SeCacheAdjustmentTime = 10; // seconds
constexpr float softestSe = 0.005f;

bool Idle(const Ref<SEController>& player) { return player && !player->object.Active(); }
} // namespace

void SoundManager::OneShotSE(
    int id, Vec3 point, std::string_view, float volume, float pitch, bool enableListener, SoundKind kind)
{
    const auto& manager = GetInstance();
    if (!manager || !manager->ShouldPlayConfigVolume(SoundSourceType::SE) ||
        manager->IsInvalidSe(volume, point, enableListener))
        return;
    auto& stacks = manager->seStacker;
    auto stack = std::ranges::find(stacks, id, &SEStack::id);
    if (stack == stacks.end()) stack = stacks.insert(stacks.end(), SEStack{.id = id});
    // Further requests are dropped, not delayed: of five for one id before the next PlayStacks,
    // the first two are kept.
    if (stack->list.size() < SeSufferNum) stack->list.push_back({point, volume, pitch, kind});
}

void SoundManager::LoopSE(
    int id, SceneObject& linkObject, float volume, float pitch, bool, SoundKind kind, const SeResult& OnResult)
{
    // Loops skip the volume and distance tests of one-shots, since they can become audible later,
    // when effects are switched on or the listener comes nearer.
    if (const auto& manager = GetInstance())
        manager->RegisterLoopSE(id, linkObject, volume, pitch, false, kind, OnResult);
}

bool SoundManager::IsInvalidSe(float volume, Vec3 point, bool enableListener)
{
    // The speakers stand still while the game is in the background. The effects of that time would be heard all at once
    // when the player returns.
    if (object.GetScene().Service<AudioSystem>().Output().Suspended()) return true;
    // A rate of 0.5 and a volume of 0.009 give 0.0045, which is too soft to start.
    if (SeVolumeRate() * volume < softestSe) return true;
    const AudioListener* ears = Listener();
    if (IsDisabledSeCulling || !enableListener || !ears) return false;
    return glm::distance(point, ears->transform.Position()) > Config::GetGameConfig().SoundInvalidDistance;
}

// OnResult receives the started player, or null when the sound can't be loaded or has no source.
// If `needed` was given and is destroyed during the load, nothing is made and OnResult isn't
// called.
void SoundManager::StartSe(int id, SePlay play, SeResult OnResult, Ref<SceneObject> needed)
{
    const auto start = [this, id, play = std::move(play), OnResult = std::move(OnResult)](SEController* player) {
        if (player) play(*player, ReflectionSourceTable(*player->Source(), id, SoundSourceType::SE));
        SafeInvoke(OnResult, player);
    };
    auto& players = seCacheList[id];
    // Searching from the newest end leaves the older players unused, so that their delete time can
    // pass.
    if (const auto idle = std::find_if(players.rbegin(), players.rend(), Idle); idle != players.rend())
        return start(idle->Get());
    const auto arrived = [this, id, start, needed](const TemplatePtr& loaded) {
        if (needed.WasSet() && !needed) return;
        if (!loaded) return start(nullptr);
        SceneObject& made = object.GetScene().Make(*loaded, &SeRoot());
        made.name = loaded->Name();
        auto* source = made.Get<AudioSource>();
        if (!source) {
            object.GetScene().Destroy(&made);
            return start(nullptr);
        }
        auto& player = made.Add<SEController>();
        player.SetSource(*source);
        // The answer may come after StartSe has returned, so the list is found by id again and not
        // through `players`.
        seCacheList[id].emplace_back(&player);
        start(&player);
    };
    ResourcesManager::GetInstance().LoadSE(id, WhileAlive(*this, arrived));
}

void SoundManager::PlayStacks()
{
    // The queue is emptied before anything starts, so requests made meanwhile go into the next
    // round. Each lambda copies its request, because a load may answer after this list is gone.
    for (const SEStack& stack : std::exchange(seStacker, {})) {
        for (const SoundParam& asked : stack.list) {
            StartSe(stack.id, [asked](SEController& player, TableRates rates) {
                player.OneShot(asked.volume * rates.volume, asked.pitch * rates.pitch, asked.point, asked.kind);
            });
        }
    }
}

void SoundManager::DirectSE(
    int id, float volume, float pitch, bool enableListener, Vec3 point, SoundKind kind, const SeResult& OnResult)
{
    // A request refused here doesn't call OnResult.
    if (!ShouldPlayConfigVolume(SoundSourceType::SE) || IsInvalidSe(volume, point, enableListener)) return;
    StartSe(
        id,
        [=](SEController& player, TableRates rates) {
            player.OneShot(volume * rates.volume, pitch * rates.pitch, point, kind);
        },
        OnResult);
}

void SoundManager::RegisterLoopSE(
    int id, SceneObject& linkObject, float volume, float pitch, bool, SoundKind kind, const SeResult& OnResult)
{
    const Ref<SceneObject> followed = &linkObject;
    StartSe(
        id,
        [=, this](SEController& player, TableRates rates) {
            if (followed) player.Loop(*followed, volume * rates.volume, pitch * rates.pitch, kind);
            AddLoop(&player);
        },
        OnResult, followed);
}

void SoundManager::RegisterCustomerLoopSE(
    int id, float volume, float pitch, bool, SoundKind kind, const SeResult& OnResult)
{
    StartSe(
        id,
        [=, this](SEController& player, TableRates rates) {
            player.CustomerLoop(volume * rates.volume, pitch * rates.pitch, kind);
            AddLoop(&player);
        },
        OnResult);
}

void SoundManager::AddLoop(SEController* player)
{
    // A reused player can still be listed from its last use, as ended loops stay in the list until
    // SelectLoops removes them.
    if (std::ranges::find(loopSeControllers, player, &Ref<SEController>::Get) == loopSeControllers.end())
        loopSeControllers.emplace_back(player);
    // Forces a new selection, since the count alone wouldn't show that a listed player was reused.
    prevUpdateListenerPosition.reset();
}

void SoundManager::SelectLoops()
{
    const AudioListener* ears = Listener();
    if (!ears || loopSeControllers.empty()) return;
    const Vec3 here = ears->transform.Position();
    // The selection stands until the listener has moved more than 2 units or the number of loops
    // differs.
    if (prevUpdateListenerPosition && loopSeControllers.size() == prevLoopSeControllerCount &&
        glm::distance(here, *prevUpdateListenerPosition) <= 2)
        return;
    prevUpdateListenerPosition = here;
    // Destroyed players have to go before the sort, which dereferences them. Loops of another
    // priority leave the list too, so their distance doesn't disable them.
    std::erase_if(loopSeControllers, [](const Ref<SEController>& player) {
        return !player || !player->object.Active() || player->GetPriority() != lowestPriority;
    });
    prevLoopSeControllerCount = loopSeControllers.size();
    std::ranges::stable_sort(
        loopSeControllers, {}, [&](const Ref<SEController>& player) { return player->SqrDistance(here); });
    // Of eight loops, the six nearest are enabled and the other two disabled.
    for (std::size_t i = 0; i < loopSeControllers.size(); ++i)
        loopSeControllers[i]->Source()->SetEnabled(i < heardLoops);
}

void SoundManager::TrimSeCache()
{
    const double now = object.GetScene().time.realNow;
    if (now < timeCanBeAdjustmentCache) return;
    timeCanBeAdjustmentCache = now + SeCacheAdjustmentTime;
    for (auto& [id, players] : seCacheList) {
        std::erase_if(players, [&](const Ref<SEController>& player) {
            // An effect started at 100 has the delete time 130: a pass at 125 keeps its idle
            // player, one at 135 destroys it.
            if (player && (!Idle(player) || player->DeleteTime() > now)) return false;
            if (player) object.GetScene().Destroy(&player->object);
            return true;
        });
    }
}

void SoundManager::ClearCache()
{
    if (const auto& manager = GetInstance()) manager->ClearSeCache();
}

void SoundManager::ClearSeCache()
{
    for (auto& [id, players] : seCacheList) {
        std::erase_if(players, [&](const Ref<SEController>& player) {
            if (player && !Idle(player)) return false;
            if (player) object.GetScene().Destroy(&player->object);
            return true;
        });
    }
}

std::vector<Ref<Transform>> SoundManager::GetAllActiveSe(bool loopSeOnly)
{
    std::vector<Ref<Transform>> active;
    for (Transform* child : SeRoot().Children()) {
        const auto* source = child->object.Get<AudioSource>();
        if (child->object.ActiveSelf() && (!loopSeOnly || (source && source->loop))) active.emplace_back(child);
    }
    return active;
}

void SoundManager::StopAllSe(const std::vector<Ref<Transform>>& except)
{
    for (const auto& sounding : GetAllActiveSe()) {
        // Deactivation leads to SEController::OnDisable, which stops the source without a fade.
        // Effects that are still queued or loading aren't affected.
        if (std::ranges::find(except, sounding) == except.end()) sounding->object.SetActive(false);
    }
}

} // namespace yondel
