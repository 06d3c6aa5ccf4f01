#pragma once
#include "yondel/facilities/figures/floor_figure.h"
#include "yondel/facilities/figures/recommendation.h"
#include "yondel/facilities/model_loads.h"

namespace yondel {

class FacilityObjectData;
class UIYondelFacilityEdit;
class UIYondelFacilityRecommendationInfo;

/// The guide on the floor. At first the guide explains the next step of the adventure guide; when that is finished,
/// another guide recommends a facility to buy or to upgrade, and leads the player there.
class FacilityGuides {
public:
    explicit FacilityGuides(UIYondelFacilityEdit& editor);

    static bool IsAdventureGuideFinished();
    static Row<PersonTableData> GetFacilityRazuzPersonData();
    FloorFigure RecommendationObjectInfo{"Recommendation", "Pos"}, AdventureGuideObjectInfo{"Recommendation", "Pos"};
    void OnOpen();
    /// Loads the guide that is needed now, unless it is there already.
    void NeedModel();
    void Update();

    void SetRecommendation(bool on);
    bool IsRecommended() const { return isRecommended; }
    Row<YondelFacilityData> RecommendationTargetData;
    Ref<FacilityObjectData> RecommendationFacilityObject; // none when the recommended facility has yet to be bought
    /// Does nothing while the player is being led.
    void ChangeRecommendationTarget();
    void ClearRecommendationTarget();
    /// Switches the recommendation on once for each opening of the editor, while the yondel has a low level.
    void AutoRecommendation();
    /// Recommendations pause while something is being upgraded.
    void NotifyEvolutionParts();
    static bool IsEvolution();

    static std::vector<std::string> GetAdventureGuideNavigationMessages();
    void ShowAdvetureGuideMessage();

    // What the guide says without being tapped.
    void PlayRecommendedNavigationTalk(const std::string& text);
    bool IsTalking() const;
    void EndTalk();
    /// The first call since the start of the app explains the heroes' anima, a later one the favourites, unless the
    /// player has used them already.
    void OnAcquiredDramaBonuses(bool hasAny);
    /// Whether the guide is free to show the weekly reminder.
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
