// A folder for one test, empty at first, in which the client saves for as long as the test runs. Afterwards
// it is gone, and files are looked for where they were before.
#pragma once

#include "engine/Files.h"

#include <cstdlib>

class TestFolder : public Files::Path {
public:
    TestFolder()
        : Files::Path(made())
    {
        Files::setWritableFolder(*this);
    }
    ~TestFolder()
    {
        Files::clearSearchPaths();
        Files::setContentFolder(m_content);
        Files::setWritableFolder(m_writable);
        std::error_code error;
        std::filesystem::remove_all(*this, error);
    }
    TestFolder(const TestFolder&) = delete;
    TestFolder& operator=(const TestFolder&) = delete;

private:
    static std::string made()
    {
        std::string name = (std::filesystem::temp_directory_path() / "testXXXXXX").string();
        return mkdtemp(name.data());
    }

    const Files::Path m_content = Files::contentFolder(), m_writable = Files::writableFolder();
};
