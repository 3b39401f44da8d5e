// A screen or widget with sample data, to be opened alone by the viewer and by the test that opens them all.
// It stands beside what it shows, as <Name>Sample.cpp:
//     static const Sample sample("MsgBox", [](Scene& scene) { scene.add<MsgBox>(...); });
#pragma once

#include "engine/Stage.h"
#include "engine/Unique.h"

#include <functional>
#include <map>
#include <string>

class Sample {
public:
    using Open = std::function<void(Scene&)>;
    Sample(const std::string& name, Open open) { addUnique(all(), name, std::move(open), "samples called"); }
    static std::map<std::string, Open>& all()
    {
        static std::map<std::string, Open> s_all;
        return s_all;
    }
};
