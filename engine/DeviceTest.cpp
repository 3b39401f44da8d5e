/*
 * Puts a recorder in place of the browser and checks which addresses reach it.
 */
#include "engine/Device.h"

#include <gtest/gtest.h>

TEST(Device, OpensOnlyWebAddresses)
{
    std::vector<std::string> opened;
    Device::setOpener([&](const std::string& address) { return opened.push_back(address), true; });

    EXPECT_TRUE(Device::open("https://example.com/a?b=c&d=1"));
    EXPECT_TRUE(Device::open("itms-apps://example.com/app", Device::Link::Store));
    // The store address is refused here because the link is Link::Web by default.
    for (const char* refused : {"itms-apps://example.com/app", "file:///etc/passwd", "javascript:alert(1)",
             "-h", "", "http://a b", "http://a\nfile:///b"})
        EXPECT_FALSE(Device::open(refused)) << refused;

    EXPECT_EQ(
        opened, (std::vector<std::string>{"https://example.com/a?b=c&d=1", "itms-apps://example.com/app"}));
    // The opener refers to a local variable, so it must not outlive the test.
    Device::setOpener({});
}
