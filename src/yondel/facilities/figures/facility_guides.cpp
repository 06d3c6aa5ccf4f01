/*
 * Runs the figure that advises the player in the facility editor: a guide with a speech balloon
 * until the adventurer guide is finished, and after that a figure with a recommendation panel.
 * ChangeRecommendationTarget chooses what to buy or evolve. While the recommendation is on, Update
 * works out the next step towards that target and announces it when it differs from the last one.
 * The spoken hints share one balloon window, and IsTalking keeps steps and hints from interrupting
 * each other.
 */
#include "yondel/facilities/figures/facility_guides.h"

#include "core/settings/game_settings_helper.h"
#include "field/objects/field_manager.h"
#include "items/inventory/item_inventory_model.h"
#include "masterdata/helpers/person_table_helper.h"
#include "menus/guide/adventurer_guide_model.h"
#include "menus/maps/warp/warp_point_model.h"
#include "player/user_flag_keys.h"
#include "player/user_flag_model.h"
#include "social/talk/ui_real_time_talk_balloon.h"
#include "story/ui_drama.h"
#include "ui/window/window_manager.h"
#include "yondel/facilities/figures/figure_overlays.h"
#include "yondel/facilities/floor/facility_camera.h"
#include "yondel/facilities/floor/facility_floor.h"
#include "yondel/facilities/ui_yondel_facility_edit.h"
#include "yondel/parts/yondel_inventory_info.h"

#include <set>

namespace yondel {

namespace {

constexpr float overTheGuide = 1.7f;

/// What the guide says about this step; none if the player has completed it.
std::optional<std::string> MessageOf(const AdventurerGuideNavigationData& data)
{
    if (data.condType == AdventurerGuideNavigationType::ReleasePost &&
        !WarpPointModel::Get().IsActiveWarpPoint(static_cast<std::uint32_t>(data.condParam)))
        return std::string(data.talk);
    const AdventurerGuideModel& guide = AdventurerGuideModel::Get();
    // Also ends the case of a ReleasePost step whose warp point is already active: it is not of
    // type CompleteGuide and so gives no message.
    if (data.condType != AdventurerGuideNavigationType::CompleteGuide || guide.IsRewardRecived(data.condParam))
        return std::nullopt;
    return guide.CanRewardRecived(data.condParam) ? TextOf("DIC_ADVENTURE_GUIDE_NAVIGATION_RECEIVABLE_REWARD")
                                                  : std::string(data.talk);
}

} // namespace

FacilityGuides::FacilityGuides(UIYondelFacilityEdit& owner)
    : editor(owner),
      RecommendationModelLoader(owner, 0x80000042,
          [this](std::uint32_t, SceneObject& model) {
              RecommendationObjectInfo.OnLoadModel(*editor.camera->View(), model);
              RecommendationObjectInfo.OnLoadUI(editor.MakeOverlay(editor.RecommendationTemplate), overTheGuide);
              // The target and the state may have been set before the panel existed, when
              // UpdatePanel had nothing to update, so the panel catches up here.
              UpdatePanel();
              NotifyEvolutionParts();
          }),
      AdventureGuideModelLoader(owner, 0x80000042, [this](std::uint32_t, SceneObject& model) {
          AdventureGuideObjectInfo.OnLoadModel(*editor.camera->View(), model);
          AdventureGuideObjectInfo.AddTapCollider();
          AdventureGuideObjectInfo.OnLoadUI(editor.MakeOverlay(editor.SpeechBalloonTemplate), overTheGuide);
          ShowAdvetureGuideMessage();
      })
{
}

bool FacilityGuides::IsAdventureGuideFinished()
{
    return UserFlagModel::GetCategory(UserFlagKey::CategoryMenuItem).GetFlag(UserFlagKey::IndexMenuAdventureGuide);
}

Row<PersonTableData> FacilityGuides::GetFacilityRazuzPersonData()
{
    const auto body = FieldManager::YondelBodyInfo();
    if (!body) return nullptr;
    // The speaker changes together with the figure: the same flag decides in NeedModel which of
    // the two is loaded.
    return IsAdventureGuideFinished()
               ? OrEmpty(body->Data()).personData
               : PersonTableHelper::GetPersonData(GameSettingsHelper::YondelFacilityScholerPersonID);
}

void FacilityGuides::OnOpen()
{
    constexpr std::uint32_t autoRecommendationLevel = 3;
    // Applies to levels below 3. The flag is not cleared here but in AutoRecommendation, once the
    // recommendation has been switched on.
    if (editor.floor->YondelLevelData->level < autoRecommendationLevel) EnableAutoRecommendation = true;
}

void FacilityGuides::NeedModel()
{
    // Just one of the two figures may exist, so the other is deleted first. A figure that has its
    // model is left alone, which allows repeated calls.
    const bool recommends = IsAdventureGuideFinished();
    (recommends ? AdventureGuideObjectInfo : RecommendationObjectInfo).Delete();
    if (recommends && !RecommendationObjectInfo.Model)
        RecommendationModelLoader.NeedFacility(0, OrEmpty(editor.floor->BodyData).recommendationModel);
    if (!recommends && !AdventureGuideObjectInfo.Model)
        AdventureGuideModelLoader.NeedFacility(0, GameSettingsHelper::YondelFacilityScholerModelID);
}

void FacilityGuides::Update()
{
    RecommendationObjectInfo.UpdateModelLocation();
    AdventureGuideObjectInfo.UpdateModelLocation();
    UpdateRecommendedNavigation();
}

UIYondelFacilityRecommendationInfo* FacilityGuides::Panel() const
{
    // The overlay is the one made from RecommendationTemplate when the model was loaded, hence the
    // cast. Before that the result is null, which callers have to expect.
    return static_cast<UIYondelFacilityRecommendationInfo*>(RecommendationObjectInfo.PartsUI.Get());
}

void FacilityGuides::UpdatePanel()
{
    if (!Panel()) return;
    Panel()->Show(bool(RecommendationTargetData));
    Panel()->SetState(isRecommended);
}

void FacilityGuides::SetRecommendation(bool on)
{
    isRecommended = on;
    UpdatePanel();
}

bool FacilityGuides::IsEvolution() { return ItemInventoryModel::Get().IsReinforceYondelParts(); }
// AutoRecommendation holds back under the same condition, so it does not switch on a
// recommendation while the panel is hidden for this reason.
void FacilityGuides::NotifyEvolutionParts() { UIUtility::SetActive(Panel(), !IsEvolution()); }

void FacilityGuides::ChangeRecommendationTarget()
{
    // A recommendation in progress keeps its target; otherwise the announced steps could change to
    // another facility halfway.
    if (isRecommended) return;
    // Facilities are compared by their line and not by their own code, so holding a higher level
    // of a line keeps its first level from being recommended as missing.
    std::set<std::uint64_t> heldLines;
    for (const auto& item : YondelFacilityInstallModel::GetFacilityInventory())
        if (const auto data = YondelFacilityInstallModel::GetFacilityData(item->ItemCode))
            heldLines.insert(data->baseFacilityCode);
    RecommendationChoice<YondelFacilityData> choice(Master().YondelFacilityTable,
        [&](const YondelFacilityData& data) { return heldLines.contains(data.baseFacilityCode); });
    RecommendationFacilityObject = nullptr;
    const auto& installed = editor.floor->ObjectInstallList;
    // Evolutions are offered only if all the installed facilities can be used; otherwise the
    // target remains a missing facility.
    if (std::ranges::all_of(installed, &FacilityObjectData::CanUseFacility)) {
        // OfferEvolution returns true when the offer becomes the new target, so the last facility
        // accepted is the one that choice.target describes.
        for (FacilityObjectData* facility : installed)
            if (facility->MasterData && choice.OfferEvolution(*facility->MasterData))
                RecommendationFacilityObject = facility;
    }
    RecommendationTargetData = choice.target;
    UpdatePanel();
}

void FacilityGuides::ClearRecommendationTarget()
{
    RecommendationTargetData = nullptr;
    RecommendationFacilityObject = nullptr;
    UpdatePanel();
}

void FacilityGuides::AutoRecommendation()
{
    // The hint about anima comes first: isPlayedNpcAnimaNavigation is set by
    // OnAcquiredDramaBonuses.
    if (IsEvolution() || !EnableAutoRecommendation || isRecommended || IsTalking() || !isPlayedNpcAnimaNavigation)
        return;
    EnableAutoRecommendation = false;
    SetRecommendation(true);
    isNewGachaMsgRazuz =
        UserFlagModel::GetCategory(UserFlagKey::CategoryTutorial).GetBitValue(UserFlagKey::IndexTutorialNewGacha) != 0;
}

std::optional<NavigationTalk> FacilityGuides::NextStep()
{
    if (!isRecommended || !RecommendationTargetData) return std::nullopt;
    const FacilityObjectData* selected = editor.SelectedFacilityObject();
    // The test for null matters: when the target is to be bought, RecommendationFacilityObject is
    // null too, and having nothing selected would otherwise pass for having selected the target.
    if (selected && selected == RecommendationFacilityObject.Get()) return NavigationTalk::ToBuildUp;
    if (selected) {
        // Selecting some other facility means that the player is not following the advice, so this
        // query also switches the recommendation off.
        SetRecommendation(false);
        return std::nullopt;
    }
    // Nothing is selected from here on. An evolution leads to the installed facility; a purchase
    // leads to the core and then to the shop, with no step while the shop is open.
    if (RecommendationFacilityObject) return NavigationTalk::ToEvolve;
    if (!editor.CoreObjectInfo->IsSelected)
        return editor.CoreObjectInfo->Model ? std::optional(NavigationTalk::ToCore) : std::nullopt;
    if (WindowManager::IsActiveWindow(WindowIndex::ShopWindow)) return std::nullopt;
    return NavigationTalk::ToShop;
}

void FacilityGuides::UpdateRecommendedNavigation()
{
    if (IsEditorTutorialOpen() || IsTalking()) return;
    // The exchange makes this message play once. Without a target NextStep returns nothing, so no
    // step follows the message until a new target is set.
    if (std::exchange(isNewGachaMsgRazuz, false)) {
        RecommendationTargetData = nullptr;
        RecommendedNavigationTarget.reset();
        return PlayRecommendedNavigationTalk(TextOf("DIC_YONDEL_FACILITY_NEW_GACHA_RAZUZ"));
    }
    const auto step = NextStep();
    // The new step is stored even if it is empty. ToCore twice in a row is spoken once, but
    // ToShop, then nothing while the shop is open, then ToShop again is spoken twice.
    if (std::exchange(RecommendedNavigationTarget, step) == step || !step) return;
    const std::string text = NavigationText(editor.floor->BodyData, *step);
    // This text is used as it stands; the others have the names of the target and of the place
    // filled in.
    if (*step == NavigationTalk::ToBuildUp) return PlayRecommendedNavigationTalk(text);
    const std::string place = RecommendationFacilityObject ? std::string(RecommendationFacilityObject->MasterData->name)
                                                           : TextOf("DIC_YONDEL_FACILITY_CORE");
    PlayRecommendedNavigationTalk(Format(text, RecommendationTargetData->name, place));
}

void FacilityGuides::PlayRecommendedNavigationTalk(const std::string& text)
{
    const auto icon = OrEmpty(GetFacilityRazuzPersonData()).realTimeTalkIcon;
    if (!icon || text.empty()) return;
    // Set before the request because the callback clears it. The callback uses this object, so it
    // is tied to the life of the editor.
    isRequestedNavigation = true;
    UIRealTimeTalkBalloon::Request(text, *icon, true, WhileAlive(editor, [this] { isRequestedNavigation = false; }));
}

bool FacilityGuides::IsTalking() const
{
    // The window alone is not enough, since other speakers use the same balloon. For the same
    // reason EndTalk closes it only for a talk requested here.
    return isRequestedNavigation && WindowManager::IsActiveWindow(WindowIndex::RealTimeTalkBalloon);
}

void FacilityGuides::EndTalk()
{
    if (IsTalking()) WindowManager::Close(WindowIndex::RealTimeTalkBalloon);
}

void FacilityGuides::OnAcquiredDramaBonuses(bool hasAny)
{
    if (IsTalking()) return;
    // A list with entries marks the hint about favourites as played, so it is skipped below.
    if (const auto& favourites = ItemInventoryModel::Get().HeroTapAvailableFavoriteBasecodes;
        favourites && !favourites->empty())
        isPlayedHeroTapFavoriteNavigation = true;
    // One call gives at most one hint. The first call that gets here marks the anima hint as
    // played, even if it stays silent because there are bonuses already; the favourites hint has
    // to wait for a later call.
    if (!std::exchange(isPlayedNpcAnimaNavigation, true)) {
        if (!hasAny) PlayRecommendedNavigationTalk(TextOf("DIC_YONDEL_FACILITY_GET_ANIMA_NAVIGATION"));
    } else if (!std::exchange(isPlayedHeroTapFavoriteNavigation, true)) {
        PlayRecommendedNavigationTalk(TextOf("DIC_CHARACTER_HERO_TAP_FAVORITE_NAVIGATION"));
    }
}

bool FacilityGuides::MayRemind() const
{
    // Looks at the window itself and not at IsTalking, so a balloon of another speaker holds the
    // reminder back as well.
    return isPlayedNpcAnimaNavigation && isPlayedHeroTapFavoriteNavigation && !isRecommended &&
           !UIDrama::IsDramaMode() && !WindowManager::IsActiveWindow(WindowIndex::RealTimeTalkBalloon);
}

std::vector<std::string> FacilityGuides::GetAdventureGuideNavigationMessages()
{
    // The map is ordered by group, and groups without an open step do not get into it. If group 1
    // is completed and 2 and 5 have open steps, the messages of group 2 are returned.
    std::map<std::uint32_t, std::vector<std::string>> byGroup;
    for (const auto& [group, rows] : OrEmpty(Master().PartialData).AdventurerGuideNavigationTable)
        for (const AdventurerGuideNavigationData& data : rows)
            if (auto message = MessageOf(data)) byGroup[group].push_back(std::move(*message));
    return byGroup.empty() ? std::vector<std::string>() : byGroup.begin()->second;
}

void FacilityGuides::ShowAdvetureGuideMessage()
{
    auto* balloon = static_cast<UIYondelFacilitySpeechBalloon*>(AdventureGuideObjectInfo.PartsUI.Get());
    // There is no balloon until the guide's model has loaded; the loader's callback then calls
    // this method itself.
    if (!balloon) return;
    balloon->SetMessage(GetAdventureGuideNavigationMessages());
    balloon->Show(true);
}

} // namespace yondel
