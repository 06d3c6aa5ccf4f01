/*
 * Switches objects and the loading picture by the season of the local time. Each LocalSeason
 * decides for itself when it is created; a LocalSeasonGroup then looks at the results and turns on
 * its fallbacks if nothing is active. LocalSeasonLoading asks again at each loading screen, and
 * loads a picture only when the season has changed.
 */
#include "field/map/weather/local_season.h"

#include "boot/yondel_scene_manager.h"
#include "core/game_time.h"
#include "core/ui_utility.h"
#include "masterdata/helpers/season_table_helper.h"

#include "engine/ui/ui_texture.h"

namespace yondel {

bool LocalSeason::InSeason(DateTime time) const
{
    const auto season = LocalSeasonTableHelper::GetSeasonData(time);
    return season ? SeasonName == season->seasonName : IsFallbackObject();
}

void LocalSeason::OnCreate() { object.SetActive(InSeason(LocalTime::Now())); }

void LocalSeasonGroup::OnStart()
{
    // A list set in the template is taken as it is; only an empty one is filled from the objects
    // below.
    if (LocalSeasonObjects.empty())
        for (LocalSeason* season : object.Below<LocalSeason>(true)) LocalSeasonObjects.emplace_back(season);
    if (std::ranges::any_of(LocalSeasonObjects, [](const auto& one) { return one && one->object.ActiveSelf(); }))
        return;
    for (const auto& season : LocalSeasonObjects)
        if (season && season->IsFallbackObject()) season->object.SetActive(true);
}

std::string LocalSeasonLoading::GetSeasonName(DateTime time)
{
    return std::string(OrEmpty(LocalSeasonLoadingTableHelper::GetSeasonData(time)).seasonName);
}

void LocalSeasonLoading::OnCreate()
{
    if (const auto& scenes = YondelSceneManager::GetInstance())
        scenes->OnPlayLoading.Add<&LocalSeasonLoading::OnPlayLoading>(*this);
}

void LocalSeasonLoading::OnPlayLoading()
{
    const std::string name = GetSeasonName(LocalTime::Now());
    // The first call never counts as shown, not even with an empty name, because an unset optional
    // differs from each string.
    const bool isShown = std::exchange(seasonName, name) == name;
    DisplayLoadingBackground(isShown);
    if (isShown) return;
    loadNotification.Drop();
    loadNotification = LoadNotification<Texture>(WhileAlive(*this, [this](const std::shared_ptr<Texture>& texture) {
        if (texture && backgroundTexture) backgroundTexture->SetTexture(texture);
        // Also ends the waiting display if no texture arrived.
        DisplayLoadingBackground(true);
    }));
    ResourcesManager::GetInstance().LoadLoadingImage(name, loadNotification);
}

void LocalSeasonLoading::DisplayLoadingBackground(bool isLoaded)
{
    UIUtility::SetActive(backgroundTexture, isLoaded);
    UIUtility::SetActive(backgroundLoadWaiting, !isLoaded);
}

} // namespace yondel
