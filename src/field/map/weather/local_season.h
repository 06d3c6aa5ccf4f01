#pragma once
#include "core/yondel_behaviour.h"
#include "resources/resources_manager.h"

#include "engine/date_time.h"

namespace engine {
class UITexture;
}

// Objects that are only visible in a season of the real calendar.
namespace yondel {

/// Its object is only active in its season; with the name "None", only outside of all seasons.
class LocalSeason final : public YondelBehaviour {
public:
    static constexpr const char* NoneSeasonName = "None";
    Field<std::string> SeasonName{"SeasonName", NoneSeasonName};

    bool IsFallbackObject() const { return SeasonName == NoneSeasonName; }
    bool InSeason(DateTime time) const;

private:
    void OnCreate() override;
};

/// Activates its fallback objects if it has none for the current season.
class LocalSeasonGroup final : public Component {
private:
    void OnStart() override;

    Field<std::vector<Ref<LocalSeason>>> LocalSeasonObjects{"LocalSeasonObjects"};
};

/// Shows the season's picture on the loading screen.
class LocalSeasonLoading final : public Component {
public:
    /// Empty outside of all seasons.
    static std::string GetSeasonName(DateTime time);
    void OnPlayLoading();

private:
    void OnCreate() override;
    void DisplayLoadingBackground(bool isLoaded);

    Field<Ref<UITexture>> backgroundTexture{"backgroundTexture"};
    Field<Ref<SceneObject>> backgroundLoadWaiting{"backgroundLoadWaiting"};
    LoadNotification<Texture> loadNotification;
    std::optional<std::string> seasonName; // the season of the current picture
};

} // namespace yondel
