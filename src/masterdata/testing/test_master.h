#pragma once
#include "core/settings/game_settings_helper.h"
#include "masterdata/builder.h"
#include "masterdata/database_asset.h"

namespace yondel {

/// Replaces the master data for the duration of a test: all tables are empty but those that the test sets.
///     TestMaster master;
///     master.Set(&YondelDatabase::MobTable, {{5, {.code = 5, .name = "Wolf"}}});
class TestMaster : public MasterBuilder {
public:
    TestMaster() { Use(); }
    ~TestMaster() { Use(nullptr); }

    template <class R, class K, class V> void Set(
        Table<K, V> R::* table, std::initializer_list<Entry<std::type_identity_t<K>, std::type_identity_t<V>>> entries)
    {
        MasterBuilder::Set(table, entries);
        Use();
    }
    template <class R, class T> void Set(List<T> R::* list, std::initializer_list<std::type_identity_t<T>> rows)
    {
        MasterBuilder::Set(list, rows);
        Use();
    }

    /// Replaces all game settings, with one text for each: master.Settings({{"FRIEND_LIMIT_NUM", "20"}});
    void Settings(std::initializer_list<std::pair<std::string_view, std::string_view>> settings)
    {
        std::vector<Entry<std::string_view, List<std::string_view>>> rows;
        for (const auto& [key, text] : settings) rows.push_back({key, Rows({text})});
        Replace(&YondelDatabase::GameSettings, Entries(std::span(std::as_const(rows))));
        Use();
    }

private:
    void Use() { Use({std::shared_ptr<void>(), &Root()}); }
    void Use(std::shared_ptr<const YondelDatabase> database)
    {
        DatabaseAsset::GetInstance().Use(std::move(database));
        GameSettingRows::ClearCache();
    }
};

} // namespace yondel
