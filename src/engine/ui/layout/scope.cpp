/*
 * Resolves the field paths of a layout against one component's declared fields, and in the end
 * writes the objects bound to them into its part. Find only looks a path up, so an item counts as
 * taken after Bind. Close comes last and has ValueOf gather the bound values recursively.
 */
#include "engine/ui/layout/scope.h"

#include "engine/numbers.h"
#include "engine/text.h"
#include "engine/ui/layout/declared.h"

#include <algorithm>

namespace engine {
namespace {

using Shape = FieldType::Shape;
// ValueOf builds every item up to the highest bound index, so the limit on written indexes, 0 to
// 999, also bounds how long a list one of them can create.
constexpr int itemsOfAList = 3, mostItems = 1000;

std::string Item(const std::string& list, int index) { return list + "[" + std::to_string(index) + "]"; }

} // namespace

std::optional<Scope::Found> Scope::Find(std::string_view written) const
{
    constexpr std::string_view open = "[]";
    Found found;
    const std::vector<FieldInfo>* fields = &part.type->fields;
    for (const std::string_view step : Split(written, ".")) {
        if (!fields) return {};
        const auto pieces = Split(step, open);
        const auto field = std::ranges::find(*fields, pieces.front(), &FieldInfo::name);
        if (field == fields->end()) return {};
        found = {found.path + (found.path.empty() ? "" : ".") + field->name, field->type};
        if (found.type->shape == Shape::List) {
            const int index = pieces.size() > 1 ? Parse<int>(pieces[1]).value_or(-1) : 0;
            if (index < 0 || index >= mostItems) return {};
            found = {pieces.size() > 1 ? Item(found.path, index) : found.path + std::string(open), found.type->element};
        } else if (pieces.size() > 1) {
            return {};
        }
        fields = found.type->record ? found.type->record() : nullptr;
    }
    // With "rows[0].name" bound, "rows[].name" becomes "rows[1].name". The whole path is compared,
    // so "rows[].icon" still goes to row 0 if that row has no icon yet.
    for (int index = 0; found.path.find(open) != std::string::npos; ++index) {
        if (std::string path = Replace(found.path, open, Item("", index)); !IsBound(path)) found.path = std::move(path);
    }
    return found;
}

Json Scope::ValueOf(const Found& field, const Fill& fill)
{
    if (field.type->shape == Shape::List) {
        int count = 0;
        const std::string start = field.path + "[";
        // Paths are sorted as text, "tabs[10]" before "tabs[2]", so the last entry needn't have
        // the highest index.
        for (auto item = bound.lower_bound(start); item != bound.end() && item->first.starts_with(start); ++item)
            count = std::max(count, std::stoi(item->first.substr(start.size())) + 1);
        Json::Array items;
        for (int i = 0; i < (count > 0 ? count : itemsOfAList); ++i)
            items.push_back(ValueOf({Item(field.path, i), field.type->element}, fill));
        // Gaps stay as nulls so that later items keep their index: "tabs[2]" alone, without
        // `fill`, gives null, null, object.
        return std::ranges::all_of(items, &Json::IsNull) ? Json() : Json(std::move(items));
    }
    if (field.type->shape == Shape::Record) {
        Json record;
        for (const FieldInfo& member : *field.type->record())
            if (Json value = ValueOf({field.path + "." + member.name, member.type}, fill); !value.IsNull())
                record.Set(member.name, std::move(value));
        return record;
    }
    if (!IsBound(field.path) && RoleOf(*field.type) != Role::Value && fill) fill(field);
    return IsBound(field.path) ? bound[field.path] : Json();
}

void Scope::Close(const Fill& fill)
{
    for (const FieldInfo& field : part.type->fields) {
        if (part.values.Find(field.name)) continue;
        // Fields left out get an empty Fill instead of being skipped, so that objects bound to
        // them are still written.
        const bool fills = fillsRest && !PlainRules::Get().leftOut.contains(field.name);
        if (Json value = ValueOf({field.name, field.type}, fills ? fill : Fill()); !value.IsNull())
            part.values.Set(field.name, std::move(value));
    }
}

} // namespace engine
