/*
 * Leads from the first scene to the title, either directly with the production servers or through
 * a developer screen where server and region are chosen. Both ways set the access point first,
 * then activate the application object, and then start the move to the title. The developer screen
 * also applies the region before this, because it decides the variant of the asset bundles and the
 * default texts.
 */
#include "boot/start_scene.h"

#include "boot/title/to_title_scene.h"
#include "core/ui_utility.h"
#include "masterdata/helpers/string_table_helper.h"
#include "resources/bundles/asset_bundle_path.h"
#include "ui/dialog/common_dialog_manager.h"

namespace yondel {
namespace {

using Region = PlatformConfigs::ServiceRegionCode;
// These names must match the object names of the toggles, which are compared with them in both
// directions: to preset a toggle and to read the choice.
constexpr std::string_view NameOf(Region region) { return region == Region::Taiwan ? "Taiwan" : "Japan"; }

} // namespace

void StartScene::OnStart() { StartRoutine(Shipping()); }

Routine StartScene::Shipping()
{
    auto* application = gameMainObject ? gameMainObject->Get<GameMainObject>() : nullptr;
    if (!application) co_return;
    // Set while the object is still inactive, so that the application finds the right servers when
    // it wakes up.
    application->UpdateAccessPoint(GameMainObject::AccessPointType::Production);
    application->object.SetActive(true);
    co_await ToTitleScene();
}

GameMainObject* ConnectionStartScene::Application() const
{
    return gameMainObject ? gameMainObject->Get<GameMainObject>() : nullptr;
}

void ConnectionStartScene::OnCreate()
{
    SetInstance(*this);
    UIUtility::SetActive(connectionSelect, true);
    if (!languageSetting) return;
    for (UIToggle* toggle : languageSetting->Below<UIToggle>(true))
        toggle->SetValue(toggle->object.name == NameOf(PlatformConfigs::CurrentServiceRegionCode()), false);
}

void ConnectionStartScene::OnUpdate()
{
    // Refreshed with every update, so the two inputs display the address in use.
    if (hostInput) hostInput->SetValue(GameMainObject::ActionSvHost());
    if (portInput) portInput->SetValue(std::to_string(GameMainObject::ActionSvPort()));
}

void ConnectionStartScene::ShowDebugMenu(bool show) { UIUtility::SetActive(debugMenuRoot, show); }

void ConnectionStartScene::OnClickGoToTitleForProduction()
{
    const auto ask = [this](std::string_view key, std::function<void()> yes) {
        CommonDialogManager::Open_YesNo(StringTableHelper::Get(key), WhileAlive(*this, std::move(yes)));
    };
    // Production needs two confirmations in a row. The inner callback holds its own copy of ask,
    // because the local one is gone by the time the player answers.
    ask("DIC_TITLE_CONFIRM_CONNECT_PRODUCTION",
        [this, ask] { ask("DIC_TITLE_CONFIRM_TWICE", [this] { GoToTitleFor<AccessPointType::Production>(); }); });
}

void ConnectionStartScene::Btn_ConnectionSelected()
{
    GameMainObject* application = Application();
    if (!application) return;
    SetAssetBundleVariant();
    application->UpdateAccessPoint(AccessPoint);
    application->object.SetActive(true);
    StartRoutine(ToTitleScene());
}

void ConnectionStartScene::SetAssetBundleVariant()
{
    if (!languageSetting) return;
    // The first toggle that is on decides. If none is, the region stays as it was, and the variant
    // and texts are still reloaded for it below.
    for (const UIToggle* toggle : languageSetting->Below<UIToggle>()) {
        if (!toggle->Value()) continue;
        const bool isTaiwan = toggle->object.name == NameOf(Region::Taiwan);
        PlatformConfigs::SetCurrentServiceRegionCode(isTaiwan ? Region::Taiwan : Region::Japan);
        break;
    }
    AssetBundleUtil::ChangeCurrentVariant(PlatformConfigs::CurrentServiceRegionCode());
    StringTableHelper::LoadDefaultStringTable();
}

} // namespace yondel
