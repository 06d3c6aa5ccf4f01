/*
 * Helpers for the fishing screens: they format sizes and weights, show the progress in fishing
 * experience, pose a character's model and open the help page or the shop. They keep no state of
 * their own. Experience comes from UserFlagModel and its levels from the fishing table.
 */
#include "modes/fishing/fishing_display.h"

#include "boot/avatar/ui_avatar_component.h"
#include "characters/menu_models/ui_model_view.h"
#include "characters/models/actions/motion_controller.h"
#include "masterdata/helpers/fishing_table_helper.h"
#include "menus/web_windows.h"
#include "player/user_flag_model.h"
#include "shop/ui_shop_window.h"
#include "ui/widgets.h"
#include "ui/window/once_closed.h"
#include "ui/window/window_manager.h"

namespace yondel {

std::string ConvertSizetoString(float centimetres) { return TextOf("DIC_FISHING_FORMAT_LENGTH_CM", centimetres); }
std::string ConvertWeighttoString(float kilograms) { return TextOf("DIC_FISHING_FORMAT_WEIGHT_KG", kilograms); }

const FishExpData& ShowFishExp(const Ref<UIProgressBar>& bar, const Ref<UILabel>& fraction)
{
    const std::uint64_t exp = UserFlagModel::GetInstance().GetCurrentFishExp();
    const FishExpData& current = OrEmpty(FishingTableHelper::GetFishExpData(exp));
    // The next level must need more in total, or the span would be zero or wrap around, being
    // unsigned. With levels at 100 and 250, an experience of 160 shows 60 of 150 and fills the bar
    // to 0.4.
    if (const auto next = FishingTableHelper::GetNextFishExpData(&current); next && next->totalExp > current.totalExp) {
        const std::uint64_t gained = exp - current.totalExp, span = next->totalExp - current.totalExp;
        SetTextKey(fraction, "DIC_CMN_FRACTION_FORMAT5", gained, span);
        bar->SetValue(static_cast<float>(gained) / static_cast<float>(span));
    } else {
        // At the last level the whole experience stands over a dash, and the bar is full.
        SetTextKey(fraction, "DIC_CMN_FRACTION_FORMAT5", exp, "-");
        bar->SetValue(1);
    }
    return current;
}

void PoseModel(UIAvatarComponent& loader, const PersonTableData& person, float radius)
{
    loader.View()->UsePostEffect(false);
    const auto& motion = loader.BuildedAvatarModel()->MotionController;
    // The motion is requested only if it could be registered. Without a controller the model is
    // still placed below.
    if (motion && motion->RegisterMotion(MOTION_ID::F_FISH_IDLE)) motion->RequestMotion(MOTION_ID::F_FISH_IDLE);
    Transform& root = loader.View()->ModelRootTransform();
    // A height other than 0 or a distance above 0 in the person's data sets the place. Otherwise
    // it is worked out from the scaled height and the radius.
    if (person.modelViewHeight != 0 || person.modelViewDistance > 0)
        root.SetLocalPosition({0, person.modelViewHeight, person.modelViewDistance});
    else
        loader.PutCharacterInCamera(root, person.height * person.modelScale, radius);
}

void OpenFishingHelp() { UIWebViewWindow::OpenWindow(UIWebView::GetUrl(UIWebView::UrlType::Fishing, {}, true)); }

void OpenFishingShop(std::uint32_t shopCode, std::function<void()> onClosed)
{
    // Captures by value, so the code and the callback outlast this call if the window opens later.
    WindowManager::CreateAndOpen<UIShopWindow>([=](UIShopWindow& shop) {
        OnceClosed(shop, onClosed);
        shop.SetUp(shopCode, static_cast<std::uint32_t>(SHOP_CATEGORY::FISHING), {}, {});
    });
}

} // namespace yondel
