#pragma once
#include "ui/window/window_base.h"

namespace yondel {

/// Lets the player choose the quality of the graphics.
class UIGraphicsSetupWindow final : public WindowBase {
public:
    enum class GraphicsQuality { Low = 0, Normal = 10, High = 20, Lowest = 30 };
    static constexpr GraphicsQuality GetFirstRecommendationQuality() { return GraphicsQuality::Low; }
    /// Changes only the player's settings; ApplyConfig applies them.
    static void SetQualitySettings(GraphicsQuality quality);
    static void ApplyConfig();

    void SelectQuality(GraphicsQuality quality);
    /// `open`: whether the player may close the window without choosing a quality.
    void OpenCancelButton(bool open);
    void OnClickConfirm();
    WindowTag GetTags() const override { return WindowTag::Field; }
    void Open() override;
    void Close() override;

private:
    template <GraphicsQuality quality> void Select() { SelectQuality(quality); }
    void OnClickCancel() { Close(); }
    void OnBackKey();
    void OnAppear() override;

    struct QualityInfo : Record {
        Field<GraphicsQuality> quality{"quality", GraphicsQuality::Low};
        Field<Ref<SceneObject>> selectedObject{"selectedObject"};
    };
    Field<std::vector<QualityInfo>> infos{"infos"};
    Field<Ref<SceneObject>> okCancelBtnObj{"okCancelBtnObj"}, okBtnObj{"okBtnObj"};
    using Self = UIGraphicsSetupWindow;
    Handler<&Self::Select<GraphicsQuality::Lowest>> lowest{"OnClickLowest"};
    Handler<&Self::Select<GraphicsQuality::Low>> low{"OnClickLow"};
    Handler<&Self::Select<GraphicsQuality::Normal>> normal{"OnClickNormal"};
    Handler<&Self::Select<GraphicsQuality::High>> high{"OnClickHigh"};
    Handlers<&Self::OnClickConfirm, &Self::OnClickCancel> handlers;
    BackKey<&Self::OnBackKey> backKey;
    GraphicsQuality chosen{}; // used only once the player confirms
};
bool ReadName(std::string_view name, UIGraphicsSetupWindow::GraphicsQuality& quality);

} // namespace yondel
