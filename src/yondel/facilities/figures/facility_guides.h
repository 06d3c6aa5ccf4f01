#pragma once
#include "yondel/facilities/figures/floor_figure.h"
#include "yondel/facilities/figures/recommendation.h"
#include "yondel/facilities/model_loads.h"

namespace yondel {

class FacilityObjectData;
class UIYondelFacilityEdit;
class UIYondelFacilityRecommendationInfo;

/// The guide on the floor. At first he tells what to do next in the adventure guide; when that is finished, another
/// recommends a facility to buy or to build up, and leads there.
class FacilityGuides {
public:
    explicit FacilityGuides(UIYondelFacilityEdit& editor);

    static bool IsAdventureGuideFinished();
    static Row<PersonTableData> GetFacilityRazuzPersonData();
    FloorFigure RecommendationObjectInfo{"Recommendation", "Pos"}, AdventureGuideObjectInfo{"Recommendation", "Pos"};
    void OnOpen();
    /// The one of the two that is wanted, unless he is there.
    void NeedModel();
    void Update();

    void SetRecommendation(bool on);
    bool IsRecommended() const { return isRecommended; }
    Row<YondelFacilityData> RecommendationTargetData;
    Ref<FacilityObjectData> RecommendationFacilityObject; // none for one that is to be bought
    /// Not while the player is being led.
    void ChangeRecommendationTarget();
    void ClearRecommendationTarget();
    /// Once in each opening, at low levels.
    void AutoRecommendation();
    /// Nothing is recommended while something evolves.
    void NotifyEvolutionParts();
    static bool IsEvolution();

    static std::vector<std::string> GetAdventureGuideNavigationMessages();
    void ShowAdvetureGuideMessage();

    // What the guide says by himself.
    void PlayRecommendedNavigationTalk(const std::string& text);
    bool IsTalking() const;
    /// The first answers of a run explain the heroes' anima, later ones the favourites.
    void OnAcquiredDramaBonuses(bool hasAny);
    /// Whether he is free for the reminder of the week.
    bool MayRemind() const;

private:
    UIYondelFacilityRecommendationInfo* Panel() const;
    void UpdatePanel();
    void UpdateRecommendedNavigation();
    std::optional<NavigationTalk> NextStep();

    UIYondelFacilityEdit& editor;
    ModelLoads RecommendationModelLoader, AdventureGuideModelLoader;
    std::optional<NavigationTalk> RecommendedNavigationTarget;
    bool isRecommended = false, EnableAutoRecommendation = false, isNewGachaMsgRazuz = false;
    bool isRequestedNavigation = false, isPlayedHeroTapFavoriteNavigation = false;
    static inline bool isPlayedNpcAnimaNavigation = false;
};

} // namespace yondel
