/*
 * Opens the guide, switches between its tabs and keeps their badges current. Choosing a tab leads
 * through the callback set in OnCreate to ShowPage, which settles the page being left, refreshes
 * the model and fills the new page. The hero page and the two plain pages share one list, which is
 * connected to the hero page in OnCreate. Events of the model redraw the badges without changing
 * the page.
 */
#include "menus/guide/ui_adventurer_guide_window.h"

#include "core/names.h"
#include "core/object_helpers.h"
#include "player/user_flag_model.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

namespace yondel {

namespace {

AdventurerGuideModel::Goals GoalsOf(AdventurerGuideInfo::TabType tab)
{
    return AdventurerGuideModel::Get().Where([tab](const auto& goal) { return goal.GetTabType() == tab; });
}

} // namespace

void UIAdventurerGuideWindow::OpenAdventureGuideWindow()
{
    WindowManager::CreateAndOpen<&UIAdventurerGuideWindow::SetUp>();
}

void UIAdventurerGuideWindow::OpenAdventureGuideWindowForTutorial()
{
    WindowManager::CreateAndOpen<UIAdventurerGuideWindow>([](UIAdventurerGuideWindow& window) {
        window.SetUp();
        // SetUp selects the Character tab, whose page starts with Human. Choosing the species
        // before it would be overwritten.
        window.SetFirstSpeciesTab();
    });
}

void UIAdventurerGuideWindow::OnCreate()
{
    FieldWindow::OnCreate();
    characterRoot->Connect(*adventureGuideList);
    tabs.Connect(*this, {OtherPageTab, topPageTab, TravelPageTab}, [this](TabType tab) { ShowPage(tab); });
    tabs.Animate(tabCommonTweenScale, storyWindowTabTweenScaleList);
}

void UIAdventurerGuideWindow::OnAppear()
{
    AdventurerGuideModel& model = AdventurerGuideModel::Get();
    Hear<&UIAdventurerGuideWindow::UpdateTabBadgeStatus>(model.OnRefreshAdventureGuideInfoList);
    Hear<&UIAdventurerGuideWindow::UpdateTabBadgeStatus>(model.OnUpdateAdventurerInfo);
    Hear<&UIAdventurerGuideWindow::OnRewardWindowClose>(model.OnRewardWindowClose);
}

void UIAdventurerGuideWindow::SetUp() { CharacterTab(); }

void UIAdventurerGuideWindow::ShowPage(TabType tab)
{
    // Goals reserved on the page being left are marked first, before the model is refreshed and
    // before the new page can reserve its own.
    adventureGuideList->UpdateAllReserveLookedInfoList();
    AdventurerGuideModel::Get().RefreshAdventurerGuideInfos();
    const bool ofHeroes = tab == TabType::Character;
    auto goals = GoalsOf(tab);
    UIUtility::SetActive(characterRoot, ofHeroes);
    UIUtility::SetActive(headerRoot, !ofHeroes);
    UIUtility::SetActive(allClearLabelObject, !ofHeroes && goals.empty());
    if (ofHeroes) return characterRoot->ShowSpecies(CharacterLibraryModel::Species::Human);
    // False sorts before true, so claimable goals lead, and each group follows `sort`. Claimable
    // goals with sort 9 and 5 and an unclaimable one with 2 come out as 5, 9, 2. Equal keys keep
    // the model's order.
    std::ranges::stable_sort(
        goals, {}, [](const auto& goal) { return std::pair(!goal->CanRewardRecived(), goal->Data->sort); });
    adventureGuideList->SetUp(std::move(goals));
}

void UIAdventurerGuideWindow::UpdateTabBadgeStatus()
{
    // The call updates the badges within the hero page and also returns the goals that this tab's
    // badge sums up.
    characterMarks->Show(characterRoot->UpdateAllCharacterTabBadgeStatuses(), GuideMarks::First::New);
    travelMarks->Show(GoalsOf(TabType::Travel), GuideMarks::First::Ready);
    otherMarks->Show(GoalsOf(TabType::Other), GuideMarks::First::Ready);
}

void UIAdventurerGuideWindow::OnRewardWindowClose()
{
    if (tabs.Current() != TabType::Other) return;
    adventureGuideList->HideReceived();
    UIUtility::SetActive(allClearLabelObject, std::ranges::all_of(AdventurerGuideModel::Get().Infos(),
                                                  [](const auto& goal) { return goal->IsRewardRecived(); }));
}

void UIAdventurerGuideWindow::SetFirstSpeciesTab()
{
    using enum CharacterLibraryModel::Species;
    // The order of this list decides if there are several avatars. With none, the page that SetUp
    // chose stays.
    for (const auto species : {Human, Elf, Dwarf, Ork})
        if (UserSenarioModel::AlreadyCreatedAvatar(static_cast<int>(species)))
            return characterRoot->ShowSpecies(species);
}

} // namespace yondel
