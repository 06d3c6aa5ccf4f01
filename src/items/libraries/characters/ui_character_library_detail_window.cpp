/*
 * Shows one library entry with its model, its forms and a row of tabs. SetUp stores the entry,
 * finds its forms, decides which tabs and buttons are offered and selects the initial form.
 * SelectForm sets characterInfo, which the model, the tabs and the button for the character window
 * depend on. An NPC has no forms, so characterInfo stays null and just the attribute tab is
 * filled. The story, name and style windows report back through callbacks that are tied to this
 * window.
 */
#include "items/libraries/characters/ui_character_library_detail_window.h"

#include "characters/cells/character_cells.h"
#include "characters/cells/ui_character_cell.h"
#include "characters/character_display.h"
#include "characters/growth/ui_evolution_infomation.h"
#include "characters/menu/character_window.h"
#include "characters/menu/ui_character_change_name_window.h"
#include "characters/panels/character_attribute.h"
#include "characters/panels/character_stats.h"
#include "characters/pickers/ui_select_character_style.h"
#include "colosseum/battle/ui_character_colosseum_operation.h"
#include "items/icons/ui_item_data_icon.h"
#include "items/inventory/item_inventory_model.h"
#include "items/libraries/characters/library_model_preview.h"
#include "items/libraries/characters/ui_character_equipment_library.h"
#include "items/libraries/characters/ui_character_library_user_review_list.h"
#include "items/libraries/habitat_list.h"
#include "items/skills/ui_skill_info.h"
#include "masterdata/helpers/character_table_helper.h"
#include "masterdata/helpers/effect_table_helper.h"
#include "masterdata/helpers/voice_table_helper.h"
#include "menus/sound/play_voice_window.h"
#include "story/chapters/ui_story_window.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

#include "engine/log.h"

namespace yondel {

using UIUtility::SetActive;

namespace {

// No form counts as rarity 0, so callers may pass a null characterInfo.
std::int32_t RarityOf(const Shared<CharacterInventoryInfo>& form) { return form ? OrEmpty(form->Data()).rarity : 0; }

/// Of a hero with several styles the character window lists only the current one.
bool IsListedInCharacterWindow(const Shared<CharacterInventoryInfo>& hero)
{
    const ItemInventoryModel& inventory = ItemInventoryModel::Get();
    // Null gives false. If HaveNotOriginalCharacter holds for the hero's original code, the serial
    // must also be that of the current style, so another style of the same hero gives false.
    return hero && (!inventory.HaveNotOriginalCharacter(hero->OriginalBaseCode()) ||
                       inventory.GetCurrentStyleCharacterSerial(hero->OriginalBaseCode()) == hero->Serial);
}

/// The player's own character: for heroes at any rarity, for others only at this rarity.
Shared<CharacterInventoryInfo> OwnedOf(const CharacterLibraryData& entry, std::int32_t rarity)
{
    // Returns the first match, or null if there is none. Example: with a monster owned at rarities
    // 3 and 4, asking for 4 skips the one at 3. A hero owned at rarity 5 is returned even when 3
    // is asked for.
    for (const auto& owned : ItemInventoryModel::Get().GetCharactersFromBase(entry.Code()))
        if (entry.IsHero() || RarityOf(owned) == rarity) return owned;
    return nullptr;
}

} // namespace

UICharacterLibraryDetailWindow::UICharacterLibraryDetailWindow() = default;

void UICharacterLibraryDetailWindow::Show(const CharacterLibraryData& data)
{
    // The entry is captured by value, so the callback doesn't depend on the caller's object when
    // it runs.
    WindowManager::CreateAndOpen<Self>([data](Self& window) {
        window.SetUp(data);
        // SetUp ends on the tab that is already current, so the first tab has to be chosen after
        // it.
        window.ToggleToAttributeTab();
    });
}

void UICharacterLibraryDetailWindow::OnCreate()
{
    tabs.Connect(*this, tabToggles, [this](Tab tab) { ShowTab(tab); });
    attributeView->onTapStory = [this] { OnClickStory(); };
    attributeView->onTapCrossStory = [this] { OnClickCrossStory(); };
    // ToggleToTab falls back to the attribute tab if the entry doesn't offer Habitat.
    attributeView->onTapGetItem = [this] { ToggleToTab(Tab::Habitat); };
    attributeView->onTapEvolutionInfo = [this] { ShowEvolutionInfoView(); };
    attributeView->onTapReview = [this] { OnClickReview(); };
}

void UICharacterLibraryDetailWindow::OnAppear()
{
    using enum WindowIndex;
    using Menu = FieldMenuTemporarilyHideInfo;
    BlurWhileOpen();
    // FieldMenu is listed twice because each item carries one way of hiding it.
    HideWhileOpen({{FieldMenu, Menu::HideFieldUIElements}, {FieldMenu, Menu::ForceCloseFieldMenuBar}, GameMenu,
        WindowIndex::CharacterWindow, DailyBossMenu, TowerMenu, CharacterLibraryWindow, LotteryWindow, LotterInfoDialog,
        LotteryResult});
    Hear(ItemInventoryModel::Get().OnUpdateCharacterInventoryInfo,
        [this](const auto&, const auto& updated, const auto&) { OnCharactersUpdated(updated); });
}

void UICharacterLibraryDetailWindow::OnDisappear()
{
    // Preview mode has the field menu and the chat window hidden. Leaving it here ends that, so
    // they don't depend on the player leaving the mode first.
    if (preview && preview->IsPreviewMode()) SwitchPreviewMode(false);
    if (WindowManager::IsActiveWindow(WindowIndex::CharacterLibraryUserReviewList))
        WindowManager::Close(WindowIndex::CharacterLibraryUserReviewList);
}

// Can run again while the window is open, as it does after the choice of a style, so it replaces
// all that belongs to the earlier entry. characterInfo has to be null before SelectForm, which
// takes null as the sign that this is the first form of the entry.
void UICharacterLibraryDetailWindow::SetUp(const CharacterLibraryData& data, std::int32_t targetRarity)
{
    entry = data;
    characterInfo = nullptr;
    const auto npc = entry.Data.As<FieldNpcData>();
    forms = npc ? LibraryForms() : LibraryForms::Of(entry, targetRarity);
    // An entry that isn't an NPC needs an initial form, since the code below dereferences it.
    // Without one the window logs the code and closes.
    if (!npc && !forms.initial) {
        Log(LogKind::Error, Format("the library has no character {0}", entry.Code()));
        return Close();
    }
    SwitchPreviewMode(false);
    // Must come before a form or an NPC is handed to the preview, because Reset removes the model.
    preview->Reset();
    // Sets which toggles are active. ToggleToTab reads this at the end of SetUp, so the order
    // matters.
    OfferTabsAndButtons();
    ListForms();
    if (npc) {
        ShowStars(rarityStars, rarityStarsTable, 0);
        ShowPerson(std::string(npc->name), npc->personData);
        preview->SetUpNpcCharacter(*npc);
        previewButton->SetEnabled(preview->HasModel());
    } else {
        const auto form = forms.initial->Data();
        // The player can rename an avatar, so its name is taken from the player's own character.
        // If the player has none, the name of the library's form is used.
        const auto avatar = CharacterTableHelper::IsAvatar(form)
                                ? ItemInventoryModel::Get().GetCharacterFromBase(entry.Code())
                                : nullptr;
        ShowPerson(avatar ? avatar->Name : forms.initial->Name, OrEmpty(form).personData);
        SelectForm(forms.initial);
    }
    // Reads characterInfo, so it has to follow SelectForm.
    RefreshStoryStatus();
    // For the first form SelectForm leaves the tab alone, so the view gets its data here. A tab
    // that the new entry doesn't offer is replaced by the attribute tab.
    ToggleToTab(tabs.Current());
}

void UICharacterLibraryDetailWindow::SetUpWithSwitchCharacterWindow(
    const CharacterLibraryData& data, std::int32_t targetRarity)
{
    SetUp(data, targetRarity);
    // SetUp hides this button through OfferTabsAndButtons, so it can be shown only afterwards.
    SetActive(switchButton, true);
    EnableSwitchButton();
}

void UICharacterLibraryDetailWindow::OfferTabsAndButtons()
{
    const bool canJoin = entry.IsHero() || entry.IsMonster();
    const bool isObtainable = canJoin && CharacterTableHelper::IsGetCharacter(entry.Code());
    for (std::size_t place = 0; place < tabToggles.size(); ++place) {
        const auto tab = static_cast<Tab>(place);
        // Example: an obtainable hero gets every tab but Habitat, and a monster that can't be
        // obtained gets Attribute and Habitat. An entry that is neither hero nor monster gets
        // Attribute alone.
        SetActive(tabToggles[place], tab == Tab::Attribute || (tab == Tab::Habitat ? entry.IsMonster() : isObtainable));
    }
    const auto form = forms.initial ? forms.initial->Data() : nullptr;
    evolutionChartButton->SetEnabled(isObtainable);
    reviewButton->SetEnabled(canJoin);
    SetActive(styleButton, canJoin && CharacterTableHelper::IsShowStyleIcon(OrEmpty(form).originalBaseCode));
    SetActive(changeNameButton, CharacterTableHelper::IsAvatar(form) && forms.initial->Serial != 0);
    SetActive(switchButton, false);
}

void UICharacterLibraryDetailWindow::ListForms()
{
    constexpr int toggleGroup = 58;
    const bool isBoss = entry.Category() == Category::Boss;
    // An NPC has no listed forms, so its list is hidden as a whole.
    SetActive(rarityListView, !forms.listed.empty());
    smallCells.Fill(
        thumbnailTable, smallCharacterCellBase, forms.listed, [&](UICharacterCellSmall& cell, const Character& form) {
            if (UIItemDataIcon* icon = cell.ItemDataIcon()) {
                icon->ShowLevel(false);
                icon->ShowRarity(true);
                icon->IsBackgroundRarityInfluenced = true;
            }
            if (isBoss) cell.PreparationShowBossCharacter();
            cell.IsCollectByLibrary = entry.IsHero();
            // The tap comes after this method has returned. Its callback therefore keeps its own
            // copy of the form instead of the reference that the outer lambda works with.
            cell.Setup(form, {.selected = form == forms.initial,
                                 .toggleGroup = toggleGroup,
                                 .onTap = [this, form](UICharacterCellBase&) { SelectForm(form); },
                                 .isReplay = true});
            cell.UpdateIconShowStatus(InventoryFilterModel::eIconDisp::Off);
            cell.SetTrainingIcon(false);
            cell.SetHoldButtonActive(false);
            // A tap on the form that is already selected shows its model again and resets the
            // camera. For a boss the camera flag has no effect, as SetDisplayBoss doesn't take
            // one.
            if (UIToggle* toggle = cell.GetToggle()) toggle->onTapAgain.SetOnly(*this, [this] { ShowModel(true); });
        });
}

void UICharacterLibraryDetailWindow::SelectForm(const Character& form)
{
    // std::exchange returns the earlier form. If that is null, the call comes from SetUp: the
    // camera is reset, and SetUp fills the tab itself at its end. A later tap on another form
    // keeps the camera and refreshes the tab at once, since the tabs show data of the chosen form.
    const bool isFirst = !std::exchange(characterInfo, form);
    ShowStars(rarityStars, rarityStarsTable, entry.Category() == Category::Boss ? 0 : RarityOf(form));
    ShowModel(isFirst);
    EnableSwitchButton();
    if (!isFirst) ShowTab(tabs.Current());
}

void UICharacterLibraryDetailWindow::ShowModel(bool resetCam)
{
    if (entry.Category() == Category::Boss)
        preview->SetDisplayBoss(characterInfo);
    else
        preview->SetDisplayCharacter(characterInfo, resetCam);
    // HasModel depends on the person of the form that was handed over above, so it is asked last.
    previewButton->SetEnabled(preview->HasModel());
}

void UICharacterLibraryDetailWindow::ShowPerson(const std::string& name, Row<PersonTableData> person)
{
    const std::string_view artist = OrEmpty(person).cvName;
    // Kept for OnClickTestVoice, which opens the voice window with it. Both the table lookup for
    // the voice button and that window thus use the same code.
    personCode = OrEmpty(person).code;
    characterNameLabel->SetText(name);
    // An empty cvName gets a fixed text, because the other text is a format that needs a name.
    cvLabel->SetText(
        artist.empty() ? TextOf("DIC_LIBRARY_CHARACTER_MENU_VOICE_LISTEN") : TextOf("DIC_CMN_CV_FORMAT", artist));
    voiceButton->SetEnabled(person && PlayVoiceTableHelper::HasPlayVoiceData(personCode));
}

void UICharacterLibraryDetailWindow::ToggleToTab(Tab tab)
{
    // The toggle's active state is the one record of which tabs are offered. at() throws if
    // tabToggles has no toggle for the tab, where operator[] would read outside the vector.
    const bool isOffered = tabToggles.at(static_cast<std::size_t>(tab))->object.ActiveSelf();
    tabs.Select(isOffered ? tab : Tab::Attribute);
}

void UICharacterLibraryDetailWindow::ShowTab(Tab tab)
{
    // Must be in the order of Tab, because the loop casts the position to a Tab. Example:
    // Tab::Habitat is 3, and habitatView is at index 3. A new tab needs a place here, a toggle at
    // the same position in tabToggles and a case in the switch below.
    const Ref<Component> views[] = {
        attributeView, abilityView, skillInfoView, habitatView, colosseumOperationView, equipmentView};
    for (std::size_t place = 0; place < std::size(views); ++place)
        SetActive(views[place], static_cast<Tab>(place) == tab);
    const auto rarityOf = [](const Character& form) { return static_cast<std::uint32_t>(RarityOf(form)); };
    // In the habitat tab, forms without a warp point at their rarity are grayed out. In the other
    // tabs the condition is false before the lookup, which removes the filter again.
    for (const auto& cell : smallCells)
        cell->ShowGrayOutFilter(
            tab == Tab::Habitat &&
            HabitatTableHelper::GetWarpPointList(entry.Code(), rarityOf(cell->CharacterInfo())).empty());
    // The attribute view is filled from the entry alone. The ability case dereferences
    // characterInfo, so an NPC must not get that far.
    if (tab != Tab::Attribute && !characterInfo) return;
    switch (tab) {
    case Tab::Attribute:
        // The window is used for one entry after another, so the story text is emptied if this
        // entry has no introduction.
        if (!Find(Master().IntroductionTable, entry.Code())) attributeView->SetStoryText("");
        return attributeView->SetUp(entry);
    case Tab::Ability:
        abilityView->SetUp(*characterInfo, CharacterStats::AbilityCharacterType::LibraryCharacter, true, forms.all);
        return abilityView->SetStaminaEnabled(false);
    case Tab::Skill:
        return skillInfoView->SetUp(characterInfo, false, true, true);
    case Tab::Habitat:
        return habitatView->Set(entry.Code(), rarityOf(characterInfo));
    case Tab::ColosseumOperation:
        return colosseumOperationView->SetDescription(
            OrEmpty(Find(Master().IntroductionTable, entry.Code())).colosseumOperation);
    case Tab::Equipments:
        return equipmentView->Initialize(entry.Code());
    }
}

void UICharacterLibraryDetailWindow::OnCharactersUpdated(const std::vector<CharacterInventoryInfo*>& updated)
{
    // Compares base codes, so the rarity of the updated character doesn't matter. The first match
    // supplies the avatars for the listed forms.
    const auto changed = std::ranges::find(updated, entry.Code(), &CharacterInventoryInfo::BaseCharacterCode);
    if (!characterInfo || changed == updated.end()) return;
    // CloneAvatars is called once per form, so the forms don't share the result of a single call.
    for (const Character& form : forms.listed) form->SetAvatars((*changed)->CloneAvatars());
    ShowModel(false);
}

void UICharacterLibraryDetailWindow::RefreshStoryStatus()
{
    // Null stands for an entry without stories of its own, which here is whatever isn't a hero.
    ShowStoryButtons(entry.IsHero() ? characterInfo.get() : nullptr,
        {storyButton, crossStoryButton, storyNotification, crossStoryNotification});
}

void UICharacterLibraryDetailWindow::OpenStory(bool isCross)
{
    if (!characterInfo) return;
    // The buttons are refreshed when the story window reports back. WhileAlive is needed because
    // this window may be gone by then.
    UIStoryWindow::OpenStoryWindow(OrEmpty(characterInfo->Data()),
        isCross ? UIStoryWindow::TabType::ClossStory : UIStoryWindow::TabType::MainStory,
        WhileAlive(*this, [this] { RefreshStoryStatus(); }));
}

void UICharacterLibraryDetailWindow::OnClickTestVoice()
{
    WindowManager::CreateAndOpen<&UIPlayVoiceWindow::Setup>(personCode);
}

void UICharacterLibraryDetailWindow::OnClickReview()
{
    WindowManager::CreateAndOpen<&UICharacterLibraryUserReviewList::SetUp>(entry.Code());
}

void UICharacterLibraryDetailWindow::ShowEvolutionInfoView()
{
    WindowManager::CreateAndOpen<&UIEvolutionInfomation::SetUp>(entry.Code());
}

void UICharacterLibraryDetailWindow::OnClickChangeName()
{
    WindowManager::CreateAndOpen<&UICharacterChangeNameWindow::SetUp>(
        *characterInfo, characterNameLabel->Text(), WhileAlive(*this, [this](const std::optional<std::string>& name) {
            // An empty optional leaves the label as it is.
            if (name) characterNameLabel->SetText(*name);
        }));
}

void UICharacterLibraryDetailWindow::OnClickStyleButton()
{
    // WhileOpen ties the callback to the time this window is open, which is stricter than the
    // *this used for the other callbacks, because a chosen style sets up the whole window again.
    WindowManager::CreateAndOpen<&UISelectCharacterStyle::SetupLibraryMode>(characterInfo->OriginalBaseCode(),
        WhileAlive(WhileOpen(), [this](const std::optional<CharacterLibraryData>& style) {
            if (!style) return;
            // A style is a library entry of its own, so it goes through the full setup with its
            // own forms, tabs and buttons.
            SetUpWithSwitchCharacterWindow(*style, 0);
            ToggleToAttributeTab();
        }));
}

void UICharacterLibraryDetailWindow::EnableSwitchButton()
{
    const auto owned = OwnedOf(entry, RarityOf(characterInfo));
    // Example: a monster owned only at rarity 4 enables the button for its form of rarity 4 and
    // disables it for the one of rarity 3. That is why SelectForm calls this for each form. An
    // entry that is neither hero nor monster leaves the button enabled.
    switchButton->SetEnabled(entry.IsHero() ? IsListedInCharacterWindow(owned) : !entry.IsMonster() || owned);
}

void UICharacterLibraryDetailWindow::SwitchCharacterWindow()
{
    // This window stays open until HandOverTo has read its form and tab, and is closed there.
    WindowManager::CreateAndOpen<CharacterWindow>(
        WhileAlive(*this, [this](CharacterWindow& characters) { HandOverTo(characters); }),
        WindowIndex::CharacterLibraryDetailWindow);
}

void UICharacterLibraryDetailWindow::HandOverTo(CharacterWindow& characters)
{
    // Filter and cells are reset before the selection, since a filter that is still set could
    // leave out the character to be selected.
    InventoryFilterModel::Get().Character.ClearFilter();
    characters.ResetCells();
    if (const auto owned = OwnedOf(entry, RarityOf(characterInfo))) characters.ReSetActiveCharacter(owned->Serial);
    characters.EnableLibrarySwitchButton(true);
    // Equipments and Skill have a counterpart in the character window. The other tabs, such as
    // Habitat, lead to the stats.
    if (tabs.Current() == Tab::Equipments)
        characters.ToggleToEquipmentInfoTab(false);
    else if (tabs.Current() == Tab::Skill)
        characters.ToggleToSkillInfoTab();
    else
        characters.ToggleToStatsTab();
    Close();
}

void UICharacterLibraryDetailWindow::SwitchPreviewMode(bool on)
{
    preview->SwitchPreviewMode(on);
    SetActive(frontUIRoot, !on);
    // Entering and leaving go through the same list, so a window hidden on the way in is released
    // on the way out.
    for (const WindowIndex window : {WindowIndex::FieldMenu, WindowIndex::ChatWindow})
        WindowManager::SetTemporarilyHideWindow(*this, window, on);
}

void UICharacterLibraryDetailWindow::OnClickClose()
{
    // In preview mode the first click only leads back to the details, and a second one closes the
    // window.
    if (preview->IsPreviewMode()) return SwitchPreviewMode(false);
    // Raised here and not in Close, which also runs after the switch to the character window and
    // for an unknown entry. It has to come first, since Close ends with ClearAction.
    OnClickCloseAction();
    Close();
}

void UICharacterLibraryDetailWindow::Close()
{
    FieldWindow::Close();
    ClearAction();
}

} // namespace yondel
