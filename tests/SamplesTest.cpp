#include "engine/Sample.h"
#include "engine/StageTest.h"

namespace {

class Samples : public StageTest, public testing::WithParamInterface<std::string> { };

// Whatever can be opened can be closed again, at once or after a while, and while its requests are under way.
TEST_P(Samples, OpenAndCloseAtAnyTime)
{
    for (const Seconds time : {0ms, 300ms}) {
        Sample::all().at(GetParam())(scene());
        EXPECT_FALSE(scene().children().empty());
        pass(int(time / 16ms) + 1, 16ms);
        stage.paint();
        stage.replace(std::make_unique<Scene>());
        pass(2, 16ms);
    }
}

std::vector<std::string> names()
{
    std::vector<std::string> all;
    for (const auto& [name, open] : Sample::all())
        all.push_back(name);
    return all;
}

// "look: bag, books" is tried by  ./test '*look_bag_books'
std::string testName(const testing::TestParamInfo<std::string>& sample)
{
    std::string name;
    for (const char c : sample.param)
        if (std::isalnum(static_cast<unsigned char>(c)))
            name += c;
        else if (!name.empty() && name.back() != '_')
            name += '_';
    return name;
}

INSTANTIATE_TEST_SUITE_P(All, Samples, testing::ValuesIn(names()), testName);

}
