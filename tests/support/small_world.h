#pragma once

#include <filesystem>
#include <memory>
#include <string>

#include "engine/asset/assets.h"
#include "engine/asset/disk_catalog.h"
#include "tests/support/test_catalog.h"

namespace client {

/// The game's catalog, but for what lies in tests/catalog: small tables, texts and scenes that load fast, and that stay
/// as they are when the game's change.
struct SmallWorld {
    static void Install() {
        engine::Assets::Install(std::make_unique<engine::DiskCatalog>("."));
        engine::Assets::GetCatalog().RewritePaths(PlaceOf);
    }
    /// The same, where a test makes loads fail or last for ever.
    static engine::TestCatalog& InstallWithTroubles() {
        auto& catalog = engine::TestCatalog::Install();
        catalog.rest = std::make_unique<engine::DiskCatalog>(".");
        catalog.rest->RewritePaths(PlaceOf);
        return catalog;
    }
    static std::string PlaceOf(const std::string& address) {
        const std::string own = "tests/catalog/" + address;
        return std::filesystem::exists(own) ? own : "catalog/" + address;
    }
};

}  // namespace client
