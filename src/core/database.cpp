/*
 * Holds the game's models by key and controls when they end. Lookups go through Find; every
 * removal goes through Drop, which ends a model's life at once but leaves its destruction to the
 * main queue. DeleteModelAll and ResetModelAll walk over copies of the map, whose shared pointers
 * keep each model alive during the walk.
 */
#include "core/common.h"

#include "engine/log.h"
#include "engine/main_queue.h"

#include <map>
#include <vector>

namespace yondel {

struct Database::Models : std::map<std::string, std::shared_ptr<Model>, std::less<>> {};

Database::Database() : models(*new Models) {}

Model* Database::Find(std::string_view key) const
{
    const auto found = models.find(key);
    return found == models.end() ? nullptr : found->second.get();
}

Model& Database::Add(std::string_view key, std::unique_ptr<Model> model)
{
    // When the key is taken, the model already there is returned and the new one is destroyed with
    // the parameter.
    return *models.try_emplace(std::string(key), std::move(model)).first->second;
}

Model& Database::GetModel(std::string_view key)
{
    if (Model* model = Find(key)) return *model;
    throw Error(ErrorKind::MissingKey, "no model " + std::string(key));
}

void Database::DeleteModel(std::string_view key)
{
    if (Model* model = Find(key)) {
        model->Dispose();
        Drop(key);
    }
}

void Database::DeleteModelAll()
{
    for (const auto& [key, model] : Models(models)) DeleteModel(key);
}

void Database::ResetModelAll()
{
    std::vector<std::string> dropped;
    // A copy, since the models may create others meanwhile. When one fails, the rest are reset all the same.
    for (const auto& [key, model] : Models(models)) {
        try {
            if (model->IsResetOnDelete()) {
                // Noted before Dispose, so that a model whose Dispose throws is dropped too.
                // Dropping waits until after the loop, so models can still find each other
                // meanwhile.
                dropped.push_back(key);
                model->Dispose();
            } else {
                model->Reset();
            }
        } catch (...) {
            LogCurrentError("reset of " + key);
        }
    }
    for (const std::string& key : dropped) Drop(key);
}

void Database::Drop(std::string_view key)
{
    const auto found = models.find(key);
    if (found == models.end()) return;
    found->second->EndLife();
    found->second->OnDropped();
    PostToMain([model = std::move(found->second)] {}); // destroyed later, since code of the model may still be running
    models.erase(found);
}

} // namespace yondel
