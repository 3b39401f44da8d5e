// How a test is called that takes one sample: "look: bag, books" is tried by  ./test '*look_bag_books'
#pragma once

#include <gtest/gtest.h>

#include <string>

inline std::string testName(const testing::TestParamInfo<std::string>& sample)
{
    std::string name;
    for (const char c : sample.param)
        if (std::isalnum(static_cast<unsigned char>(c)))
            name += c;
        else if (!name.empty() && name.back() != '_')
            name += '_';
    return name;
}
