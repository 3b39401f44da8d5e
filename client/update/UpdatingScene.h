// Fetches an update, installs it and goes back to the version check, whatever came of it.
#pragma once

#include "engine/Http.h"
#include "engine/Stage.h"

#include "layouts/public/loading.h"

class UpdatingScene final : public Scene {
public:
    UpdatingScene(std::string version, const std::string& url);

private:
    void showProgress(size_t received, size_t total);
    void install(std::string archive);
    void succeed();
    void fail(const std::string& why, std::string_view told = "@wangluocw1");
    void report();
    void leave();

    std::string m_version;
    size_t m_size = 0;  // Of the archive.
    PublicLoadingLayout m_layout{*this};
};
