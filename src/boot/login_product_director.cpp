/*
 * Plays the productions that are due after a login, one after the other, and records each as seen
 * in a bit of the client settings. Play starts a routine that takes the rows valid now, checks
 * each just before its turn and waits for its end before it sets the bit. The first row that can't
 * be played ends the loop, and the callback follows in any case unless the routine is stopped.
 */
#include "boot/login_product_director.h"

#include "boot/yondel_scene_manager.h"
#include "core/game_time.h"
#include "field/field_scene.h"
#include "masterdata/helpers/season_table_helper.h"
#include "player/user_flag_model.h"
#include "story/ui_drama.h"
#include "ui/window/window_manager.h"

#include "engine/numbers.h"
#include "engine/text.h"

namespace yondel {
namespace {

enum PlayType { EventScene = 1, Drama = 2 };
enum ConditionType { AccountFlag = 1, AccountBitFlag = 2 };

const UserFlagCategory& Seen() { return UserFlagModel::GetCategory(UserFlagKey::CategoryClientSetting); }

/// `text` is "category$index$value$operator" or "category$index$bit". A missing or invalid number counts as 0.
bool Holds(std::uint32_t type, std::string_view text)
{
    const std::vector<std::string_view> words = Split(text, "$");
    // "7$1" therefore reads as category 7, index 1 and value 0.
    const auto number = [&](std::size_t place) {
        return place < words.size() ? Parse<std::int64_t>(words[place]).value_or(0) : 0;
    };
    const UserFlagCategory& flags = UserFlagModel::GetCategory(static_cast<std::uint64_t>(number(0)));
    const auto place = static_cast<std::uint64_t>(number(1));
    const std::int64_t value = number(2);
    // For "7$2$2" this tests bit 2 of the value at index 2, which is set in 0b100.
    if (type == AccountBitFlag) return flags.GetFlag(place, static_cast<std::uint32_t>(value));
    if (type != AccountFlag) return false;
    const std::int64_t flag = flags.GetValue(place);
    const std::string_view comparison = words.size() > 3 ? words[3] : "";
    // The written value stands on the left: "7$1$4$<" asks whether 4 is less than the flag, which
    // holds for a flag of 5. Without a known operator both must be equal.
    return comparison == "<" ? value < flag : comparison == ">" ? value > flag : value == flag;
}

} // namespace

bool LoginProductDirector::IsSatisfyAllCondition(std::uint32_t code)
{
    // All conditions must hold, but one matching text is enough for each. A condition without
    // texts fails.
    return std::ranges::all_of(
        ProductPlayConditionTableHelper::GetConditionList(code), [](const ProductPlayConditionData& condition) {
            return std::ranges::any_of(
                condition.paramList, [&](std::string_view text) { return Holds(condition.type, text); });
        });
}

bool LoginProductDirector::CanExecuteProduct(const PlayLoginProductData& product)
{
    return !Seen().GetFlag(product.flagIndex, product.flagBitPosition) &&
           IsSatisfyAllCondition(product.playConditionTableCode);
}

void LoginProductDirector::Play(std::function<void()> onComplete)
{
    // A run that is still going ends here without calling its onComplete.
    productCoroutine.Stop();
    productCoroutine = StartRoutine(PlayProduct(std::move(onComplete)));
}

Routine LoginProductDirector::PlayProduct(std::function<void()> onComplete)
{
    std::vector<PlayLoginProductData> products;
    // Copies the rows, because the routine is suspended for long stretches and shouldn't depend on
    // the table meanwhile.
    for (const auto& row : PlayLoginProductionTableHelper::GetPlayableProductList(GameTime::DateTimeNow()))
        products.push_back(*row);
    for (const PlayLoginProductData& product : products) {
        if (!CanExecuteProduct(product)) break;
        if (product.playType == EventScene) co_await PlayEventScene(product.playCode);
        if (product.playType == Drama)
            co_await PlayDrama(static_cast<std::int32_t>(product.playCode), product.playIndex);
        // Set after the playing, so a production that was interrupted comes again. A row with an
        // unknown type plays nothing and is marked as well.
        UserFlagModel::GetInstance().UpdateBit(UserFlagKey::CategoryClientSetting,
            static_cast<std::uint32_t>(product.flagIndex), product.flagBitPosition, true);
    }
    SafeInvoke(onComplete);
}

/// Without a field the scene is skipped, and still counts as seen.
Routine LoginProductDirector::PlayEventScene(std::uint64_t code)
{
    const auto& field = FieldScene::GetInstance();
    if (!field) co_return;
    // Shared with the callback, which may still come when this routine has been stopped and its
    // locals are gone.
    const auto isOver = std::make_shared<bool>(false);
    field->PlayEventScene(code, [isOver] { *isOver = true; }, true, true, true);
    co_await Until([isOver] { return *isOver; });
}

Routine LoginProductDirector::PlayDrama(std::int32_t code, std::int32_t index)
{
    const auto& scenes = YondelSceneManager::GetInstance();
    // the player couldn't tap the drama behind the loading screen
    if (scenes && scenes->IsLoading()) co_await scenes->FadeAndStopLoading();
    const auto isOver = std::make_shared<bool>(false);
    UIDrama::Play({.code = code, .index = index, .result = [isOver](const DramaEnd&) { *isOver = true; }});
    co_await Until([isOver] { return *isOver; });
    // Brings the loading screen back before the drama window closes, so that the change happens
    // behind it.
    if (scenes) co_await scenes->FadeAndPlayLoading(YondelSceneManager::GameSceneType::Field, true);
    WindowManager::Close(WindowIndex::Drama);
}

} // namespace yondel
