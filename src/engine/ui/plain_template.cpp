/*
 * Builds object templates for component classes, from a handwritten look if there is one,
 * otherwise from the composed layout. PlainTemplate keeps its results in a cache, while
 * SampleTemplate builds anew on each call. The setters change the shared PlainRules, which later
 * builds read.
 */
#include "engine/ui/plain_template.h"

#include "engine/ui/layout/layout_helpers.h"
#include "engine/ui/layout/thing.h"

namespace engine {
namespace {

std::map<const ComponentType*, std::shared_ptr<const ObjectTemplate>>& Made()
{
    static auto& made = *new std::map<const ComponentType*, std::shared_ptr<const ObjectTemplate>>;
    static std::tuple madeFor(0, 0.0f, 0u);
    const std::tuple now(
        LayoutsVersion(), theme::RoomAcross(), UICaption::textsVersion ? UICaption::textsVersion() : 0);
    // The new state is stored and compared with the old one in one step. Templates already handed
    // out survive the clearing, because their holders share ownership.
    if (std::exchange(madeFor, now) != now) made.clear();
    return made;
}

std::shared_ptr<const ObjectTemplate> Make(const ComponentType& type, bool asSample)
{
    const auto& looks = PlainRules::Get().looks;
    if (const auto look = looks.find(&type); look != looks.end())
        return ObjectTemplate::Parse(look->second, type.name + ".prefab");
    return std::make_shared<ObjectTemplate>(Place(Compose(type, asSample), asSample), type.name + ".prefab");
}

} // namespace

std::shared_ptr<const ObjectTemplate> PlainTemplate(const ComponentType& type)
{
    auto& made = Made()[&type];
    // If Make throws, the entry stays null and the next call tries again.
    if (!made) made = Make(type, false);
    return made;
}
std::shared_ptr<const ObjectTemplate> SampleTemplate(const ComponentType& type) { return Make(type, true); }

void PlainLook(const ComponentType& type, std::string_view text)
{
    // Templates of other classes go too, since they may have reserved room by this look's size.
    if (std::exchange(PlainRules::Get().looks[&type], text) != text) Made().clear();
}
void PlainCellsHave(std::string_view down, std::string_view across)
{
    PlainRules::Get().cellParts[0].emplace(across);
    if (PlainRules::Get().cellParts[1].emplace(down).second) Made().clear();
}
void PlainWithout(std::initializer_list<std::string_view> fields)
{
    for (const std::string_view field : fields)
        if (PlainRules::Get().leftOut.emplace(field).second) Made().clear();
}

} // namespace engine
