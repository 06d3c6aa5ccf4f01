/*
 * Runs the developers' window: a row of tabs, one page shown at a time, and services that the
 * pages share. A tab click or the window's appearance leads to OpenPage, which closes the shown
 * page, makes the new one if needed, opens it and saves its name for the next session. Pages are
 * made on first use and kept, so they hold their state while others are shown. The rest gives
 * pages saved inputs and a way to run an action in the field scene.
 */
#include "tools/ui_prepro_debug.h"

#include "boot/game_main_object.h"
#include "core/object_helpers.h"
#include "core/player_prefs.h"
#include "field/field_scene.h"
#include "player/user_info_model.h"
#include "resources/resource_store.h"
#include "tools/debug/pages/debug_page_tab.h"
#include "ui/widgets.h"

namespace yondel {

namespace {

constexpr auto PrevDisplayPageNameKey = "UIPreproDebugPrevPage", DefaultInitPageName = "Area";

// Maps channels from 0 to 255 onto 0 to 1, with full opacity.
constexpr Color Tone(int r, int g, int b)
{
    return {static_cast<float>(r) / 255, static_cast<float>(g) / 255, static_cast<float>(b) / 255, 1};
}

// The order here is the order of the tabs, and the first entry is the fallback page. Entries are
// identified by their address, which serves as the key of the made pages, so the array must stay
// in place. The button name is also what gets saved: renaming a tab makes a saved choice of it
// unknown.
const UIPreproDebug::PageItem pageItems[] = {
    {"Area", "UI/PreproDebug/UIDebugMoveArea", Tone(246, 255, 216)},
    {"Default", "UI/PreproDebug/UIDebugDefault"},
    {"EventScene", "UI/PreproDebug/UIDebugEventScene", Tone(126, 255, 143)},
    {"Tutorial", "UI/PreproDebug/UIDebugTutorial"},
    {"Drama", "UI/PreproDebug/UIDebugDrama", Tone(255, 181, 134)},
    {"物語", "UI/PreproDebug/UIDebugCharacterStory", Tone(0, 255, 255)},
    {"Flag", "UI/PreproDebug/UIDebugUserFlagMonitor"},
    {"QuestList", "UI/PreproDebug/UIDebugQuestStatusList"},
    {"Effect", "UI/PreproDebug/UIDebugEffect"},
    {"Sound", "UI/PreproDebug/UIDebugSound"},
    {"Config", "UI/PreproDebug/UIDebugConfig"},
    {"AddStone", "UI/PreproDebug/UIDebugAddStone"},
    {"Evolution", "UI/PreproDebug/UIDebugEvolution"},
    {"Raid", "UI/PreproDebug/UIDebugRaid", Tone(239, 143, 255)},
    {"Cutscene", "UI/PreproDebug/UIDebugCutscene", Tone(118, 255, 210)},
    {"LimitBreak", "UI/PreproDebug/UIDebugLimitBreak"},
    {"ガチャ(Lottery)", "UI/PreproDebug/UIDebugLottery"},
    {"MoveSpeed", "UI/PreproDebug/UIDebugMoveSpeed"},
    {"AddItem", "UI/PreproDebug/UIDebugAddItem", Tone(255, 243, 143)},
    {"CharaItem", "UI/PreproDebug/UIDebugAddCharaItem"},
    {"NpcColosseum", "UI/PreproDebug/UIDebugNpcColosseum"},
    {"Chara(Passive)", "UI/PreproDebug/UIDebugAddCharaFromPassive"},
    {"DuelReplay", "UI/PreproDebug/UIDebugDuelReplay"},
    {"その他(Others)", "UI/PreproDebug/UIDebugOthers"},
};

TemplatePtr TemplateOf(const UIPreproDebug::PageItem& item)
{
    const auto find = [](const std::string& path) {
        return std::dynamic_pointer_cast<const ObjectTemplate>(ResourceStore::Instance().LoadBuiltIn(path));
    };
    if (auto shipped = find(std::string(item.PrefabPath))) return shipped;
    // Without a template at the full path, the last part of the path is looked up among the
    // layouts: "UI/PreproDebug/UIDebugRaid" becomes "Layouts/UIDebugRaid". A path without a slash
    // would be used whole, since npos + 1 is 0.
    return find("Layouts/" + std::string(item.PrefabPath.substr(item.PrefabPath.rfind('/') + 1)));
}

} // namespace

const UIPreproDebug::PageItem* UIPreproDebug::FindPage(std::string_view buttonName)
{
    const auto* found = std::ranges::find(pageItems, buttonName, &PageItem::ButtonName);
    return found == std::end(pageItems) ? nullptr : found;
}

void UIPreproDebug::OnCreate()
{
    // The click handler keeps a reference to the entry, not a copy, because OpenPage compares
    // addresses with the array.
    tabs.Fill(tabsTable, tabButtonBase, pageItems,
        [this](UIDebugPageTab& tab, const PageItem& item) { tab.Setup(item, [this, &item] { OpenPage(item); }); });
}

void UIPreproDebug::OnAppear()
{
    // The saved name is read only while no page has been chosen; later appearances reopen the
    // current one. An unknown saved name gives null, and the first entry is used.
    if (!currentPageItem)
        currentPageItem = FindPage(MyPlayerPrefs::GetString(PrevDisplayPageNameKey, DefaultInitPageName));
    OpenPage(currentPageItem ? *currentPageItem : pageItems[0]);
}

UIDebugPageBase* UIPreproDebug::PageOf(const PageItem& item)
{
    // This creates an empty entry on first use. If no template is found it stays empty, so the
    // next call tries again, and OpenPage has to test the value as well as the key.
    Ref<UIDebugPageBase>& page = pages[&item];
    if (page) return page.Get();
    const TemplatePtr from = TemplateOf(item);
    if (!from) {
        Log(LogKind::Warning, "no debug page " + std::string(item.PrefabPath));
        return nullptr;
    }
    page = &Template<UIDebugPageBase>(from).Make(&pageRoot->transform);
    return page.Get();
}

void UIPreproDebug::OpenPage(const PageItem& item)
{
    // The lookup uses find so that it adds no entry. On the first appearance the current item may
    // come from the saved name while its page has not been made yet, and then there is nothing to
    // close.
    if (const auto shown = currentPageItem ? pages.find(currentPageItem) : pages.end();
        shown != pages.end() && shown->second)
        shown->second->Close();
    UIDebugPageBase* page = PageOf(item);
    if (!page) return;
    currentPageItem = &item;
    // Tabs were filled from the same array, so index i means the same page in both.
    for (std::size_t i = 0; i < tabs.size(); ++i) tabs[i].ShowChosen(&pageItems[i] == &item);
    page->Open(*this);
    // Saved only after the page was made, so an entry without a template does not become the page
    // of the next start.
    MyPlayerPrefs::SetString(PrevDisplayPageNameKey, std::string(item.ButtonName));
    DelayNextFrame(*this, [this] { CenteringScrollView(); });
}

/// Scrolls the selected tab to the middle, as far as the ends of the list allow.
void UIPreproDebug::CenteringScrollView()
{
    const float whole = tabsScrollView->Bounds().Size().x, seen = tabsScrollView->Panel().ViewSize().x;
    // When everything fits there is nothing to scroll, and the division below would be by zero or
    // a negative width.
    if (whole <= seen) return;
    // Takes the tabs as equally wide and finds the centre of the chosen one. With 24 tabs, a width
    // of 2400 and a view of 600, index 11 has its centre at 1150, and (1150 - 300) / 1800 scrolls
    // to about 0.47. Index 0 gives a negative amount, which is clamped to 0.
    const float middle = (static_cast<float>(currentPageItem - pageItems) + 0.5f) / std::size(pageItems) * whole;
    tabsScrollView->SetDragAmount(std::clamp((middle - seen / 2) / (whole - seen), 0.0f, 1.0f), 0, true);
}

void UIPreproDebug::OnClickScrollLeft() { tabsScrollView->Scroll(-scrollAmount); }
void UIPreproDebug::OnClickScrollRight() { tabsScrollView->Scroll(scrollAmount); }

void UIDebugPageBase::Open(UIPreproDebug& window)
{
    // Set before OnOpen, so that a page can already close the window from there.
    parent = &window;
    object.SetActive(true);
    OnOpen();
}

void UIDebugPageBase::Close()
{
    // OnClose runs while the object is still active.
    OnClose();
    object.SetActive(false);
}

void UIDebugPageBase::CloseWindow() { WindowBase::CloseWnd(parent); }

namespace {

// The prefix is the same for all pages, so two pages that use the same key share one saved value.
std::string SaveKey(std::string_view key) { return "UIDebugPageBase" + std::string(key); }

template <class T> std::optional<T> ParseAndSave(std::string_view key, const UIInput& input)
{
    const auto number = Parse<T>(input.Value());
    // Saves the text as typed, which Load returns unchanged for the input field. Text that does
    // not parse is logged and leaves the earlier saved value alone.
    if (number)
        MyPlayerPrefs::SetString(SaveKey(key), input.Value());
    else
        Log(LogKind::Error, Format("[{0}:{1}]入力された値が不正です.数値を入力してください", key, input.Value()));
    return number;
}

/// Blocks of the area that developers use for starts without servers.
constexpr std::uint32_t offlineBlock = 2001001, offlineBattleBlock = 2001101;

Routine GoToFieldAndAction(std::function<void()> action)
{
    // The destination must be in place before GoToField starts the change of scene.
    UserInfoModel::Get().MasterAreaId = UserInfoModel::Get().MasterAreaCode = 0;
    UserInfoModel::Get().MasterAreaBlock = offlineBlock;
    if (const auto& game = GameMainObject::GetInstance()) {
        game->OfflineBattleBlock = offlineBattleBlock;
        game->OfflineInit = GameMainObject::OfflineInitMode::AreaBlock;
    }
    GameMainObject::GoToField();
    // The scene may exist before it is usable, so this waits until it is initialized and has
    // reached the area state. There is no time limit.
    co_await Until([] {
        const auto& field = FieldScene::GetInstance();
        return field && field->IsInitialized() && field->InternalState() == FieldScene::InternalStateType::AreaScene;
    });
    action();
}

} // namespace

std::string UIDebugPageBase::Load(std::string_view key, std::string defaultValue)
{
    return MyPlayerPrefs::GetString(SaveKey(key), std::move(defaultValue));
}

std::optional<std::int32_t> UIDebugPageBase::TryParseAndSave(std::string_view key, const UIInput& input)
{
    return ParseAndSave<std::int32_t>(key, input);
}

std::optional<std::uint64_t> UIDebugPageBase::TryParseUlongAndSave(std::string_view key, const UIInput& input)
{
    return ParseAndSave<std::uint64_t>(key, input);
}

void UIDebugPageBase::ActionInField(std::function<void()> action)
{
    // In the field the action runs at once, before this returns. Otherwise it runs some frames
    // later, so whatever it captures must live until then.
    if (FieldScene::GetInstance()) return action();
    GameMainObject::StartCoroutineFromOutside(GoToFieldAndAction(std::move(action)));
}

} // namespace yondel
