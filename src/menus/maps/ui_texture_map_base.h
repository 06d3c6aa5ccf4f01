#pragma once
#include "ui/forward.h"
#include "ui/ui_view.h"

#include "engine/math.h"
#include "engine/ui/ui_texture.h"

namespace engine {
class TweenAlpha;
}

namespace yondel {

/// A map that is one picture with markers on it. It zooms, fades, and can show where the player's yondel is.
class UITextureMapBase : public UIView {
public:
    enum class MapType { Field, Area, World, EliteDungeon, EventMap };
    static constexpr float fadeTime = 0.5f;
    /// The least scale at which the large map shows any of its maps.
    static constexpr Vec3 MinScale{1.3f, 1.3f, 1};

    MapType Type() const { return mapType; }
    UITexture& GetMapTexture() const;
    Vec3 Scale() const { return scale; }
    void SetScale(Vec3 newScale);
    /// The scale at which the minimap shows the markers of walls in their original width.
    Vec3 defaultScale{1};

    void Show() { object.SetActive(true); }
    void Hide() { object.SetActive(false); }
    // Fades don't show or hide the map. On a hidden map they finish at once.
    void StartFadeIn(float durationTime);
    void StartFadeOut(float durationTime);
    bool IsTransitioning() const { return isTransitioning; }
    Event<UITextureMapBase&> OnFadeInFinish, OnFadeOutFinish;

    void OnDisable() override;

protected:
    explicit UITextureMapBase(MapType type) : mapType(type) {}
    /// The icon appears as soon as that of the yondel's current body has loaded.
    void ShowYondelIcon(Transform& parent, float size);
    void HideYondelIcon();
    /// Adds a marker that the map's template lacks, at a place where it covers no other.
    SceneObject& AddMarker(const std::string& layout);

private:
    void Fade(float alpha, float durationTime, Event<UITextureMapBase&>& finish);
    bool StopFade();
    void IfNeededInstantiateYondelIcon();
    void PlaceYondelIcon();

    Field<Ref<UITexture>> mapTexture{"mapTexture"};
    Field<Ref<UIWidget>> rootWidget{"rootWidget"};
    const MapType mapType;
    Vec3 scale{1};
    Ref<TweenAlpha> commonAlphaTween;
    bool isTransitioning = false;

    Ref<SceneObject> yondelIcon;
    std::optional<std::pair<std::uint32_t, std::uint32_t>> yondelIconBody; // model and variation, as last requested
    Ref<Transform> yondelIconPlace;                                        // none while the icon is hidden
    float yondelIconSize = 1;
};

} // namespace yondel
