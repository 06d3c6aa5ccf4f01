#pragma once
#include "yondel/facilities/figures/floor_figure.h"
#include "yondel/facilities/figures/recommendation.h"
#include "yondel/facilities/model_loads.h"

namespace yondel {

class UIYondelExteriorEdit;
class YondelPartsFieldData;

/// The guide on the core beside the yondel, who recommends a part to buy or to upgrade, and leads the player there.
class ExteriorGuide {
public:
    explicit ExteriorGuide(UIYondelExteriorEdit& editor);

    void OnOpen() { isWanted = true; }
    void Update();
    void DeleteAll();
    void SetRecommendation(bool on);
    bool IsRecommended() const { return isRecommended; }
    /// Does nothing while the player is being led.
    void ChangeRecommendationTarget();

    FloorFigure RecommendationObjectInfo{"Recommendation", "Pos"};
    Row<YondelPartsData> RecommendationTargetData;

private:
    void UpdateRequiredYondelData();
    void OnRecommendationModelLoadEnd(SceneObject& model);
    void UpdatePanel();
    /// The part to upgrade, if the yondel wears it.
    const YondelPartsFieldData* RecommendationPartsObject() const;
    std::optional<NavigationTalk> NextStep();
    void UpdateRecommendedNavigation();

    UIYondelExteriorEdit& editor;
    ModelLoads RecommendationModelLoader;
    std::optional<NavigationTalk> RecommendedNavigationTarget;
    bool isWanted = false, isRecommended = false, isTargetOwned = false;
};

} // namespace yondel
