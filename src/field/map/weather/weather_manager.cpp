/*
 * Turns a map's key frames into the weather of the current game time, and passes it on to shaders,
 * fog, lights, rain, ambient sound and music. The ReloadWeatherData overloads choose the frames
 * and the music, and the one with a weather id fills the list. OnUpdate blends the frames when the
 * game minute changes or a reload asks for it: UpdateWeather computes nowWeatherData and drives
 * rain and sounds, then TellWeather hands out the visual values.
 */
#include "field/map/weather/weather_manager.h"

#include "core/game_time.h"
#include "field/camera/camera_util.h"
#include "field/field_scene.h"
#include "field/map/block_manager.h"
#include "field/map/weather/rainfall.h"
#include "input_sound/sound/se_controller.h"
#include "input_sound/sound/sound_manager.h"
#include "masterdata/dates.h"
#include "masterdata/lookup.h"
#include "menus/sound/sound_player_model.h"
#include "modes/raids/raid_manager.h"
#include "net/game_date_time_manager.h"
#include "net/network_manager.h"
#include "story/ui_drama.h"
#include "yondel/lobby/yondel_battle_model.h"

#include "engine/graphics/material.h"
#include "engine/world/light.h"

namespace yondel {

void ApplyFog(const WeatherData& weather)
{
    RenderSettings& settings = RenderSettings::Current();
    settings.fog = true;
    settings.fogMode = static_cast<int>(weather.fogMode);
    settings.fogColor = weather.FogColor();
    settings.fogDensity = weather.fogDensity;
    settings.fogStart = weather.fogNear;
    settings.fogEnd = weather.fogFar;
}

WeatherManager::WeatherManager() : rain(std::make_unique<Rainfall>()) {}
// Defined where Rainfall is a complete type, which its deletion needs.
WeatherManager::~WeatherManager() = default;

void WeatherManager::FinalizeManager()
{
    rain->DeleteCameraEffect();
    RenderSettings::Current().fog = false;
    RemoveInstance();
}

void WeatherManager::ActiveRainfallEffect() { rain->Activate(); }

void WeatherManager::ReloadWeatherData(int weatherId, int typeId)
{
    const DatabaseAsset& data = DatabaseAsset::GetInstance();
    auto rows = data.GetWeatherDataList(weatherId, typeId);
    // A type without frames of its own uses the normal ones, but the requested type is still the
    // one remembered.
    if (rows.empty()) rows = data.GetWeatherDataList(weatherId, NORMAL);
    WeatherDataList.clear();
    // UpdateWeather searches the list by halves, and so depends on this order.
    for (const Row<WeatherData> row : SortedBy(std::move(rows), &WeatherData::hour)) WeatherDataList.push_back(*row);
    WeatherId = weatherId;
    nowWeatherTypeId = typeId;
    // Without this, the new frames would wait for the next game minute.
    forceUpdate = true;
}

void WeatherManager::ReloadWeatherData(std::uint32_t mapcode, std::uint32_t bgmId, int typeId)
{
    // A music id other than 0 turns the weather's own music off.
    IsBGMEnable = bgmId == 0;
    const auto& scene = FieldScene::GetInstance();
    // Replayed dramas and the two special battle scenes neither change the remembered request nor
    // get the special weather.
    if (!UIDrama::IsDramaMemories && !(scene && (scene->IsColosseumScene() || scene->IsYondelBattleScene()))) {
        lastMapCode = mapcode;
        lastBgmId = bgmId;
        lastTypeId = typeId;
        if (specialWeatherData && specialWeatherData->mapCode == mapcode) return ReloadWeatherData(specialWeatherData);
    }
    rain->DeleteCameraEffect();
    const MapInfo& map = *DatabaseAsset::GetInstance().GetMapInfo(mapcode);
    if (typeId == RAID || typeId == RAIDNORMAL) { // the two types differ only in their music
        const auto& raids = RaidManager::GetInstance();
        // Without raid data, the previous music ids stay.
        if (const auto raid = raids ? raids->RaidTableData() : nullptr)
            bgmEvening = bgmNight = static_cast<int>(typeId == RAID ? raid->raidBgm : raid->raidNormalBgm);
        return ReloadWeatherData(map.weatherId, RAID);
    }
    bgmEvening = static_cast<int>(map.bgmEvening);
    bgmNight = static_cast<int>(map.bgmNight);
    ReloadWeatherData(map.weatherId, typeId);
}

void WeatherManager::ReloadWeatherData(Row<SpecialWeatherData> specialWeather)
{
    if (UIDrama::IsDramaMemories) { // applied when the replayed drama is over
        specialWeatherData = specialWeather;
        return;
    }
    const auto& blocks = BlockManager::GetInstance();
    // Special weather for another area than the current one is ignored and not remembered.
    if (!blocks || specialWeather->mapCode != blocks->NowAreaID) return;
    specialWeatherData = specialWeather;
    rain->DeleteCameraEffect();
    bgmEvening = specialWeather->bgmEvening;
    bgmNight = specialWeather->bgmNight;
    ReloadWeatherData(
        DatabaseAsset::GetInstance().GetMapInfo(specialWeather->mapCode)->weatherId, specialWeather->typeId);
}

int WeatherManager::GetSpecialWeatherTypeID(std::uint32_t mapId)
{
    if (!NetworkManager::GetInstance()) return 0;
    const DateTime now = GameTime::DateTimeNow();
    const auto isNow = [&](const SpecialWeatherData& row) {
        // Both ends of the period are included.
        return InstantOf(row.startTime) <= now && now <= InstantOf(row.endTime);
    };
    return OrEmpty(First(Master().PartialData->SpecialWeatherTable, Is(&SpecialWeatherData::mapCode, mapId), isNow))
        .typeId;
}

std::string WeatherManager::GetSpecialWeatherBlock(std::uint32_t mapId, int typeId)
{
    const auto row = First(Master().PartialData2->SpecialWeatherBlockTable, Is(&SpecialWeatherBlockData::mapId, mapId),
        Is(&SpecialWeatherBlockData::weatherTypeId, typeId));
    return std::string(OrEmpty(row).fieldPath);
}

void WeatherManager::OnUpdate()
{
    const auto& clock = GameDateTimeManager::GetInstance();
    if (clock && !WeatherDataList.empty()) {
        const int minutes = clock->NowHour() * 60 + clock->NowMinute();
        // The exchange stands first, so that the minute is also stored when an update is forced.
        if (std::exchange(lastUpdateMinutes, minutes) != minutes || forceUpdate) {
            forceUpdate = false;
            UpdateWeather(clock->NowHour(), clock->NowMinute());
            TellWeather();
        }
    }
    // Runs in each frame, not each game minute, because CheckRoof counts down by the frame time.
    if (nowWeatherData && nowWeatherData->rainEffectMapHitCheck) rain->CheckRoof();
}

void WeatherManager::UpdateWeather(int hour, int minute)
{
    // Key frames wrap around midnight: the day's last one applies before the first.
    const auto next = std::ranges::upper_bound(WeatherDataList, hour, {}, &WeatherData::hour);
    // With frames at 6, 12 and 18, hour 12 lies between 12 and 18, and both 3 and 20 lie between
    // 18 and 6. The list must not be empty, which OnUpdate ensures.
    const WeatherData& earlier = next == WeatherDataList.begin() ? WeatherDataList.back() : *std::prev(next);
    const WeatherData& later = next == WeatherDataList.end() ? WeatherDataList.front() : *next;
    WeatherData& now = nowWeatherData.emplace(earlier.Lerp(later, hour, minute));
    // Ids, the music type and the roof check cannot be blended, so they hold from the earlier
    // frame until the next one.
    now.bgmType = earlier.bgmType;
    now.bgmSilenceSecond = earlier.bgmSilenceSecond;
    now.rainOverallEffectId = earlier.rainOverallEffectId;
    now.rainCylinderEffectId = earlier.rainCylinderEffectId;
    now.environSeId = earlier.environSeId;
    now.rainEffectMapHitCheck = earlier.rainEffectMapHitCheck;

    UpdateEnvironSe(std::max(now.environSeId, 0));
    if (now.rainOverallEffectId > 0 || now.rainCylinderEffectId > 0)
        rain->PlayRainfallEffect(now.rainOverallEffectId, now.rainCylinderEffectId);
    else
        rain->PauseRainfallEffect();
    OnUpdateFxParameter(now.ambientFxIntensity, now.directionLightFxIntensity);
    // Needs the new nowWeatherData, whose music type decides between evening and night.
    UpdateBgm();
}

void WeatherManager::TellWeather()
{
    // A copy, so that all handlers below get the values of the same moment.
    const WeatherData now = *nowWeatherData;
    Material& shaders = Material::Global();
    shaders.Set(Property("_EmissiveColor"), now.emissiveColor());
    shaders.Set(Property("_BloomPower"), now.bloomPower);
    shaders.Set(Property("_AmbientIntensity"), now.ambientIntensity);
    ApplyFog(now);
    RenderSettings::Current().ambient = now.AmbientLightColor();
    // Fixed at 1; the weather's own intensity goes to the shaders as _AmbientIntensity.
    RenderSettings::Current().ambientIntensity = 1;

    OnUpdateLight(now.directionLightIntensity, now.DirectionLightColor());
    OnUpdateCharacterLight(now.characterLightIntensity, now.CharacterLightColor(), now.characterAmbientIntensity,
        now.CharacterAmbientColor());
    OnUpdateSkydomeParameter(
        now.SkydomeBaseColor(), now.skydomeBaseIntensity, now.SkydomeAmbientColor(), now.skydomeAmbientIntensity);
}

void WeatherManager::UpdateEnvironSe(int id)
{
    SceneObject* ear = CameraUtil::FindMainCameraRootObject();
    // Without a camera there is no place to play the sound, so a playing one is faded out.
    if (!ear) id = 0;
    // The sound ends when a scene deactivates the camera, and must restart after that scene.
    const bool hasEnded = environSEController.WasSet() &&
                          !(environSEController && environSEController->object.Active()) &&
                          !FieldScene::IsPlayingSpecialScene();
    // The same id is only started again if its sound has ended.
    if (std::exchange(environSeId, id) == id && !hasEnded) return;
    if (const auto playing = std::exchange(environSEController, nullptr)) playing->FadeOut();
    if (id == 0) return;
    SoundManager::LoopSE(
        id, *ear, 1, 1, true, SoundManager::SoundKind::None, WhileAlive(*this, [this, id](SEController* sound) {
            // If the id goes from 5 to 0 and back to 5 during loading, two sounds arrive for it.
            // The first is kept, the second fades out.
            if (id == environSeId && !environSEController)
                environSEController = sound;
            else if (sound)
                sound->FadeOut(); // the weather changed while the sound was loading
        }));
}

// Empty for a music type other than evening and night, which leaves the current music alone.
std::optional<int> WeatherManager::BgmOfTheHour() const
{
    if (nowWeatherData && nowWeatherData->bgmType == EVENING) return bgmEvening;
    if (nowWeatherData && nowWeatherData->bgmType == NIGHT) return bgmNight;
    return {};
}

void WeatherManager::UpdateBgm()
{
    const auto& scene = FieldScene::GetInstance();
    if (!scene) return;
    // Each battle makes the fade for its end available again.
    if (scene->IsBattleScene()) IsPlayBattleEndFade = false;
    if (scene->IsBattleScene() || scene->IsColosseumScene() || scene->IsYondelBattleScene()) return;
    if (!IsBGMEnable || YondelBattleModel::Get().StopWeatherBGM || FieldScene::IsPlayingSpecialScene()) return;

    const auto track = SoundPlayerModel::Get().PlayingSoundTrack();
    // The track chosen in the sound player goes before the weather's music, but only in normal
    // weather and in blocks that allow it.
    if (track && nowWeatherTypeId == NORMAL && OrEmpty(FieldScene::GetCurrentBlockData()).enableSoundplayer) {
        constexpr float fadeOutSeconds = 3;
        return SoundManager::PlayCrossFadeBGM(track->soundId, 1, fadeOutSeconds, 0, 0, 0.0f, true);
    }
    const auto fade = Find(Master().SoundFadeTable, ChooseFade());
    if (const auto music = BgmOfTheHour(); music && fade) SoundManager::PlayCrossFadeBGM(*music, 1, *fade);
}

/// Returns a key of SoundFadeTable.
std::string_view WeatherManager::ChooseFade()
{
    // The caller has checked that the scene exists.
    const FieldScene& scene = *FieldScene::GetInstance();
    // The exchange only runs when the first condition holds, so the flag is used up by the first
    // call after a battle, and later calls fall through to the other fades.
    if (scene.IsBackupInternalStateBattle() && !std::exchange(IsPlayBattleEndFade, true)) return "H";
    if (RaidManager::CurrentPhase() == enum_raid_phase_status::appearance) return "E";
    if (scene.IsBackupInternalStateTitle() && !std::exchange(IsPlayTitleFade, true)) return "A";
    return "F";
}

// Skips the checks of UpdateBgm, so it also plays in battle scenes or while the weather's music is
// turned off.
void WeatherManager::ForceUpdateBgm(float fadeOutTime, float delayTime, float fadeInTime, float startTime) const
{
    if (const auto music = BgmOfTheHour())
        SoundManager::PlayCrossFadeBGM(*music, 1, fadeOutTime, delayTime, fadeInTime, startTime);
}

OBJECT_APPEARANCE_TYPE WeatherManager::AppearanceType(Vec3 from, Vec3 to, float scale) const
{
    using enum OBJECT_APPEARANCE_TYPE;
    if (!nowWeatherData) return NEAR;
    const float distance = glm::distance(from, to);
    // The scale changes only this limit. With limits of 100 and 40 and a scale of 0.5, a distance
    // of 45 is FAR and 60 is INVISIBLE. This check comes first, so a small scale can hide objects
    // that are still nearer than 40.
    if (distance >= nowWeatherData->sightInvisibleDistance * scale) return INVISIBLE;
    return distance >= nowWeatherData->sightDistantDistance ? FAR : NEAR;
}

OBJECT_APPEARANCE_TYPE WeatherManager::GetAppearanceType(Vec3 from, Vec3 to, bool isEnemy, float scale)
{
    // Without a manager, everything counts as near.
    if (!GetInstance() || (isEnemy && IsForceVisiable)) return OBJECT_APPEARANCE_TYPE::NEAR;
    return GetInstance()->AppearanceType(from, to, scale);
}

} // namespace yondel
